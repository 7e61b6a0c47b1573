/*
 * Turns scattered input into one snapshot per update. Attack and dash events and the button calls
 * write into `latched` as they come; `OnUpdate` copies that into `input`, adds the movement axes
 * and rearms the one-shot fields. While `isActive` is false, input is dropped and no snapshot is
 * made.
 */
#include "game/core/input/PlayerInputManager.h"

#include "game/core/ServiceProvider.h"
#include "game/core/input/IInputService.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<PlayerInputManager> registration("PlayerInputManager");
}

void PlayerInputManager::OnEnabled()
{
    input = InputData::None;
    auto& service = Service<IInputService>();
    service.OnAttackInput().Add(this, &PlayerInputManager::OnAttackInput);
    service.OnDashInput().Add(this, &PlayerInputManager::OnDashInput);
}

void PlayerInputManager::OnUpdate()
{
    if (!isActive)
        return;
    const auto& service = Service<IInputService>();
    // The copy must come before the axes are set, as it overwrites the whole snapshot,
    // `MoveVector` included.
    input = latched;
    input.MoveVector = {service.GetHorizontalAxis(), service.GetVerticalAxis()};
    latched.IsAttack = latched.IsDash = false; // the directions stay
    latched.WeaponButton = latched.SkillButton = -1;
}

void PlayerInputManager::OnDisabled()
{
    // Unlike in `OnEnabled`, the service may already be gone, and then there is nothing to
    // unsubscribe from.
    if (auto* service = ServiceProvider::FindService<IInputService>()) {
        service->OnAttackInput().Remove(this, &PlayerInputManager::OnAttackInput);
        service->OnDashInput().Remove(this, &PlayerInputManager::OnDashInput);
    }
}

void PlayerInputManager::Activate(bool active)
{
    latched = input = InputData::None;
    isActive = active;
}

void PlayerInputManager::OnWeaponButton(int index)
{
    if (isActive)
        latched.WeaponButton = index;
}

void PlayerInputManager::OnSkillButton(int index)
{
    if (!isActive)
        return;
    // The last press before an update wins: skills 0 and 2 leave 2.
    latched.SkillButton = index;
    latched.SkillAim = Service<IInputService>().Pointed();
}

void PlayerInputManager::OnAttackInput(const AttackInputArgs& aim)
{
    if (!isActive)
        return;
    latched.IsAttack = true;
    latched.AttackInput = aim;
}

void PlayerInputManager::OnDashInput(Engine::Vec3 direction)
{
    if (!isActive)
        return;
    latched.IsDash = true;
    latched.DashDirection = direction;
}

} // namespace Tovak
