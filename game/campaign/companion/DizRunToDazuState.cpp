/*
 * Sends the dog after his master for whistleDuration seconds, then off to a random point. A new
 * order goes out on arrival or once the 0.2 s steps of updateTimer are used up, so he follows a
 * master who moves on.
 */
#include "game/campaign/companion/DizRunToDazuState.h"

#include "engine/scene/World.h"
#include "game/campaign/companion/DizMovementController.h"
#include "game/combat/targets/DazuAttackable.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

DizRunToDazuState::DizRunToDazuState(bool run, float whistleDuration,
                                     StateMachine<DizStateType>& stateMachine, DizMovementController& mover)
    : DizState(stateMachine), run(run), whistleDuration(whistleDuration), mover(mover)
{
}

void DizRunToDazuState::OnEnter()
{
    DizState::OnEnter();
    // Counts as reached at first, so the first update gives an order at once.
    hasReached = true;
    timer = updateTimer = 0;
}

void DizRunToDazuState::OnUpdate()
{
    timer += Engine::World::Get().GetTime().Delta();
    if (timer > whistleDuration)
        return stateMachine.ChangeState(DizStateType::WALK_TO_RANDOM_POINT);
    if (!hasReached && timer < updateTimer)
        return;
    hasReached = false;
    updateTimer += 0.2f;
    if (const DazuAttackable* const master = Service<ITracker<DazuAttackable>>().GetRandom())
        mover->GoToPoint(
            master->GetWorldPosition(), [this] { hasReached = true; }, Engine::Vec3(0), run);
}

} // namespace Tovak
