/*
 * Runs the online match as one state of the game, while a machine of its own goes through the
 * match's states. Entering hands the chosen mode from the outer blackboard to the inner one and to
 * the manager; leaving takes the match down and goes back to single player.
 */
#include "game/multiplayer/session/MultiplayerGameState.h"

#include "engine/log/Log.h"
#include "game/core/IEventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/MultiplayerEvents.h"
#include "game/multiplayer/session/MultiplayerManager.h"

namespace Tovak {

namespace {

void SetGameMode(GameMode mode)
{
    Service<IMasterManagerService>().SetCurrentGameMode(mode);
}

} // namespace

MultiplayerGameState::MultiplayerGameState(MultiplayerManager& multiplayerManager,
                                           std::function<void()> ReturnToHub, GameStateMachine& stateMachine)
    : stateMachine(stateMachine), multiplayerManager(multiplayerManager), ReturnToHub(std::move(ReturnToHub))
{
    multiStateMachine.Init(multiplayerManager.GetMultiplayerStates(multiStateMachine));
}

void MultiplayerGameState::OnEnter()
{
    Engine::Log::Info("Enter MP STATE!");
    SetGameMode(GameMode::MULTIPLAYER);
    const auto mode = stateMachine.GetBlackboardValue<std::shared_ptr<GameModeConfig>>(GAME_MODE_CONFIG_KEY);
    multiStateMachine.SetBlackBoardValue(Constants::RETURN_TO_HUB_ACTION, ReturnToHub);
    multiStateMachine.SetBlackBoardValue(Constants::GAME_MODE_CONFIG, mode);
    multiplayerManager->CurrentGameModeConfig = mode;
    // Comes last, so that the searching state finds the blackboard and the manager's mode already
    // set.
    multiStateMachine.SetInitialState(MultiplayerStateType::SEARCHING);
}

void MultiplayerGameState::OnExit()
{
    Engine::Log::Info("EXIT MP STATE!");
    Service<IEventAggregator>().Invoke(
        this, OnMultiplayerStateChangedEventArgs{multiplayerManager.Get(), MultiplayerStateType::IDLE});
    multiStateMachine.OnExit();
    // The manager lets go of the match's objects while its runner may still be running, so that
    // Despawn can go through the runner; Exit shuts the runner down only afterwards.
    multiplayerManager->_Reset();
    multiStateMachine.Reset();
    SetGameMode(GameMode::SINGLEPLAYER);
    multiplayerManager->Exit({}, true);
}

} // namespace Tovak
