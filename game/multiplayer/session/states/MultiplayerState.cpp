/*
 * Lets a state publish that it was entered, drop its runner subscriptions and lead the player back
 * to the hub, with a failure message unless the reason is Ok.
 */
#include "game/multiplayer/session/states/MultiplayerState.h"

#include "game/core/IEventAggregator.h"
#include "game/core/events/MultiplayerEvents.h"
#include "game/multiplayer/session/NetworkEventsDispatcher.h"

namespace Tovak {

void MultiplayerState::Announce(MultiplayerStateType type) const
{
    Service<IEventAggregator>().Invoke(
        this, OnMultiplayerStateChangedEventArgs{MultiplayerManager::Instance(), type});
}

void MultiplayerState::IgnoreRunner() const
{
    // Without a dispatcher there is nothing to unsubscribe from.
    if (auto* events = NetworkEventsDispatcher::Instance()) {
        events->OnPlayerLeftEvent.RemoveAllOf(this);
        events->OnShutDownEvent.RemoveAllOf(this);
    }
}

void MultiplayerState::TellWhyItEnded(Engine::EndReason reason)
{
    if (reason != Engine::EndReason::Ok)
        Screens().TellFailure(IMatchScreens::Failure::IN_ROOM);
}

void MultiplayerState::ReturnToHub(Engine::EndReason reason) const
{
    TellWhyItEnded(reason);
    // The way out is a function kept on the blackboard. Calling an empty std::function throws,
    // hence the check.
    const auto leave =
        stateMachine.GetBlackboardValue<std::function<void()>>(Constants::RETURN_TO_HUB_ACTION);
    if (leave)
        leave();
}

} // namespace Tovak
