/*
 * Draws a waiting time on entry, adds up frame time in OnUpdate until it is reached, and then
 * draws again for where to go next.
 */
#include "game/campaign/companion/DizStayPutState.h"

#include "engine/scene/World.h"

namespace Tovak {

void DizStayPutState::OnEnter()
{
    DizState::OnEnter();
    timer = 0;
    stayPutDuration = Engine::World::Get().GetRandom().Float(stayPutDurationRange.x, stayPutDurationRange.y);
}

void DizStayPutState::OnUpdate()
{
    Engine::World& world = Engine::World::Get();
    timer += world.GetTime().Delta();
    // With a chance of 30, a draw of 30 or less out of 100 sends him to a bench.
    if (timer >= stayPutDuration)
        stateMachine.ChangeState(world.GetRandom().Float(0, 100) <= goToBenchChance
                                     ? DizStateType::WALK_TO_BENCH
                                     : DizStateType::WALK_TO_RANDOM_POINT);
}

} // namespace Tovak
