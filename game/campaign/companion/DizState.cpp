/*
 * Gives the dog's ordinary states their shared ways out. Between OnEnter and OnExit a state
 * listens for the sub-map's time running out, the master's death and whistles, and answers each
 * with a change of state; a derived state that overrides either method has to call the base one
 * too.
 */
#include "game/campaign/companion/DizState.h"

#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

void DizState::OnEnter()
{
    isActive = true;
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnMapTimeAboutToEndEventArgs>(this);
    events.Subscribe<OnDazuDeathEventArgs>(this);
    events.Subscribe<OnWhistleEventArgs>(this);
}

void DizState::OnExit()
{
    isActive = false;
    auto& events = Service<IEventAggregator>();
    events.Unsubscribe<OnMapTimeAboutToEndEventArgs>(this);
    events.Unsubscribe<OnDazuDeathEventArgs>(this);
    events.Unsubscribe<OnWhistleEventArgs>(this);
}

void DizState::Handler(const void*, const OnMapTimeAboutToEndEventArgs&)
{
    if (isActive)
        stateMachine.ChangeState(DizStateType::WALK_TO_FINISH);
}

void DizState::Handler(const void*, const OnDazuDeathEventArgs&)
{
    if (isActive)
        stateMachine.ChangeState(DizStateType::RUN_TO_FINISH);
}

void DizState::Handler(const void*, const OnWhistleEventArgs&)
{
    // DizRunToDazuState refuses, so more whistles do not restart its timer.
    if (isActive && HearsWhistles())
        stateMachine.ChangeState(DizStateType::RUN_TO_WHISTLE_POINT);
}

} // namespace Tovak
