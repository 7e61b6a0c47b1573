#pragma once

#include "engine/net/EndReason.h"
#include "engine/scene/Trackable.h"
#include "game/core/IState.h"
#include "game/core/ServiceProvider.h"
#include "game/multiplayer/session/IMatchScreens.h"
#include "game/multiplayer/session/MultiplayerManager.h"

namespace Tovak {

// What the states of the match flow share. Each runs on every peer, the server included.
class MultiplayerState : public IState, public Engine::Trackable
{
public:
    MultiplayerState(MultiplayerManager& manager, MultiplayerStateMachine& stateMachine)
        : stateMachine(stateMachine), multiplayerManager(manager)
    {
    }

protected:
    void Announce(MultiplayerStateType type) const; // that it was entered
    static IMatchScreens& Screens() { return Service<IMatchScreens>(); }
    std::shared_ptr<GameModeConfig> Mode() const
    {
        return stateMachine.GetBlackboardValue<std::shared_ptr<GameModeConfig>>(Constants::GAME_MODE_CONFIG);
    }
    void IgnoreRunner() const; // whatever this state heard of it
    // Out of the match, after telling the player why unless he wanted it so.
    void ReturnToHub(Engine::EndReason reason = Engine::EndReason::Ok) const;
    static void TellWhyItEnded(Engine::EndReason reason);

    MultiplayerStateMachine& stateMachine;
    MultiplayerManager& multiplayerManager;
};

} // namespace Tovak
