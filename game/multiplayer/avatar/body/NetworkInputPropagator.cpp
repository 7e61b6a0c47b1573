#include "game/multiplayer/avatar/body/NetworkInputPropagator.h"

#include "engine/net/Runner.h"
#include "engine/scene/PerWorld.h"
#include "game/core/ServiceProvider.h"
#include "game/core/input/IInputService.h"
#include "game/multiplayer/avatar/body/NetworkPlayerController.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<NetworkInputPropagator> registration("NetworkInputPropagator");
} // namespace

NetworkInputPropagator* NetworkInputPropagator::Instance()
{
    return instanceOf<NetworkInputPropagator>.Get().Get();
}

void NetworkInputPropagator::OnCreated()
{
    instanceOf<NetworkInputPropagator>.Set(this);
}

void NetworkInputPropagator::SetNetworkRunner(Runner& newRunner)
{
    runner = newRunner;
    runner->AddBehaviour(*this);
}

void NetworkInputPropagator::Init(const NetworkPlayerController* avatar)
{
    Stop();
    steered = avatar;
    isActive = true;
    if (runner)
        runner->InputWanted.Add(this, &NetworkInputPropagator::OnInput);
    auto& input = Service<IInputService>();
    input.OnAttackInput().Add(this, &NetworkInputPropagator::OnAttack);
    input.OnDashInput().Add(this, &NetworkInputPropagator::OnDash);
}

void NetworkInputPropagator::Stop()
{
    isActive = false;
    Clear();
    if (runner)
        runner->InputWanted.RemoveAllOf(this);
    if (auto* input = ServiceProvider::FindService<IInputService>()) {
        input->OnAttackInput().RemoveAllOf(this);
        input->OnDashInput().RemoveAllOf(this);
    }
}

void NetworkInputPropagator::Clear()
{
    renderInput = fixedInput = cachedInput = {};
    cachedInputSize = 0;
    cachedInputMoveDirection = Vec2(0);
    resetCachedInput = false;
    isAttack = isDash = false; // what still waits is not for the next life
    skillButtonClicked = -1;
    couldStrike = true;
}

void NetworkInputPropagator::OnAttack(const AttackInputArgs& aim)
{
    isAttack = true;
    attackVector = {aim.Horizontal, aim.Vertical};
}

void NetworkInputPropagator::OnDash(Vec3 direction)
{
    isDash = true;
    dashVector = {direction.x, direction.z};
}

void NetworkInputPropagator::OnSkillButton(int index)
{
    const AttackInputArgs aim = Service<IInputService>().Pointed();
    skillButtonClicked = index;
    skillVector = {aim.Horizontal, aim.Vertical};
}

void NetworkInputPropagator::BeforeFrame()
{
    if (!isActive)
        return;
    if (std::exchange(resetCachedInput, false)) {
        cachedInputSize = 0;
        cachedInputMoveDirection = Vec2(0);
        cachedInput = {};
    }
    const auto& service = Service<IInputService>();
    const Vec2 stick(service.GetHorizontalAxis(), service.GetVerticalAxis());
    renderInput = {};
    renderInput.moveVector = stick;
    renderInput.SetAttack(isAttack);
    renderInput.SetDash(isDash);

    const float seconds = GetWorld().GetTime().UnscaledDelta();
    cachedInputSize += seconds;
    if (isDash) // it has the stick to itself, and its time counts all the same
        return;
    cachedInputMoveDirection += stick * seconds;
    if (cachedInputSize > 0)
        cachedInput.moveVector = cachedInputMoveDirection / cachedInputSize;
}

void NetworkInputPropagator::BeforeTick()
{
    if (isActive)
        fixedInput = cachedInput;
}

// Asked for several ticks in one frame it gives the same stick, and no press twice. An attack and a dash
// go one after the other, as they share a direction.
void NetworkInputPropagator::OnInput(NetworkInput& input)
{
    resetCachedInput = true;
    cachedInput.SetWeaponButton(std::exchange(weaponButtonClicked, -1));
    const int skill = !steered || steered->CanUseSkills() ? std::exchange(skillButtonClicked, -1) : -1;
    if (skill != -1)
        cachedInput.attackVector = skillVector;
    cachedInput.SetSkillButton(skill);
    // The first free tick is for the weapon or the skill that he chose meanwhile.
    const bool canStrike = !steered || steered->CanStrike();
    const bool attacks = std::exchange(couldStrike, canStrike) && canStrike && std::exchange(isAttack, false);
    const bool dashes = !attacks && std::exchange(isDash, false);
    cachedInput.SetAttack(attacks);
    cachedInput.SetDash(dashes);
    if (attacks || dashes)
        cachedInput.attackVector = attacks ? attackVector : dashVector;
    input.Set(cachedInput);
}

} // namespace Tovak
