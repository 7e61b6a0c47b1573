#include "game/campaign/companion/DizAtHomeState.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/World.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr Vec3 Side{1.25f, 0, -0.35f};          // his place beside his master, where both can be seen
constexpr float SitsAt = 0.5f, GetsUpAt = 2.2f; // metres from it: where he sits down, and when he gets up
constexpr float Patience = 1.2f;                // seconds on the way without a step ahead: this place will do

} // namespace

DizAtHomeState::DizAtHomeState(Component& dog, AudioSource& voice, std::shared_ptr<Sound> pant)
    : dog(dog.Object()), agent(dog.Find<NavAgent>()), animator(dog.FindInChildren<Animator>()), voice(voice),
      pant(std::move(pant))
{
}

void DizAtHomeState::OnEnter()
{
    agent->SetEnabled(true);
    walks = false;
    stuck = 0;
}

void DizAtHomeState::OnUpdate()
{
    const SceneObject* const master = Service<IMasterManagerService>().Dazu();
    if (!master || !agent->IsOnMesh())
        return;
    const float seconds = dog->GetWorld().GetTime().Delta();
    const Vec3 place = master->Position() + Side;
    const float distance = Distance(place, dog->Position());
    const float pace = Length(agent->Velocity());
    stuck = pace > 0.2f ? 0 : stuck + seconds;
    if (distance > GetsUpAt && !walks) {
        walks = true;
        stuck = 0;
    } else if (distance < SitsAt || stuck > Patience)
        walks = false;

    animator->SetBool("Sit", !walks);
    const bool isUp = animator->IsInState("Locomotion");
    agent->SetStopped(!walks || !isUp);
    if (walks)
        agent->SetDestination(place);
    else if (isUp || pace < 0.1f) {
        LookAtThePlayer(seconds);
        BeHappyNowAndThen(seconds);
    }
    animator->SetFloat("Vertical_Axis", pace);
}

void DizAtHomeState::LookAtThePlayer(float seconds)
{
    dog->SetRotation(RotateTowards(dog->Rotation(), FromEuler({0, 196, 0}), 240 * seconds));
}

void DizAtHomeState::BeHappyNowAndThen(float seconds)
{
    untilHappy -= seconds;
    if (untilHappy > 0)
        return;
    untilHappy = dog->GetWorld().GetRandom().Float(5, 12);
    animator->SetTrigger("Excited");
    voice->PlayOneShot(pant);
}

void DizAtHomeState::OnExit()
{
    agent->ResetPath();
    animator->SetBool("Sit", false);
    animator->ResetTrigger("Excited");
    animator->SetFloat("Vertical_Axis", 0);
}

} // namespace Tovak
