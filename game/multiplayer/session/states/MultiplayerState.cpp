#include "game/multiplayer/session/states/MultiplayerState.h"

#include "game/core/IEventAggregator.h"
#include "game/core/events/MultiplayerEvents.h"

namespace Tovak {

void MultiplayerState::Announce(MultiplayerStateType type) const
{
    Service<IEventAggregator>().Invoke(
        this, OnMultiplayerStateChangedEventArgs{MultiplayerManager::Instance(), type});
}

void MultiplayerState::TellWhyItEnded(Engine::EndReason reason)
{
    if (reason != Engine::EndReason::Ok)
        Screens().TellFailure(IMatchScreens::Failure::IN_ROOM);
}

void MultiplayerState::ReturnToHub(Engine::EndReason reason) const
{
    TellWhyItEnded(reason);
    const auto leave =
        stateMachine.GetBlackboardValue<std::function<void()>>(Constants::RETURN_TO_HUB_ACTION);
    if (leave)
        leave();
}

} // namespace Tovak
