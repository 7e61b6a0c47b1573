#include "game/multiplayer/host/MatchFlow.h"

#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/scene/World.h"
#include "game/multiplayer/host/MatchStage.h"
#include "game/multiplayer/rules/GameModeConfig.h"

using namespace Engine;

namespace Tovak {

MatchFlow& MatchFlow::Begin(std::shared_ptr<GameModeConfig> mode, MultiplayerManager::GameStart start,
                            float longestWait, std::function<std::shared_ptr<Entrance>()> entrance)
{
    MatchStage::Set();
    MatchFlow& flow = World::Get().AddObject("Match").AddComponent<MatchFlow>();
    flow.Object().Persist();
    flow.manager = Instantiate("Multiplayer", &flow.Object()).Find<MultiplayerManager>();
    flow.manager->MakeEntrance = std::move(entrance);
    flow.manager->CurrentGameModeConfig = mode;
    MultiplayerStateMachine& machine = flow.stateMachine;
    machine.Init(flow.manager->GetMultiplayerStates(machine));
    machine.SetBlackBoardValue(Constants::GAME_MODE_CONFIG, std::move(mode));
    machine.SetBlackBoardValue(Constants::SERVER_MAX_IN_ROOM_WAITING_TIME, longestWait);
    machine.SetBlackBoardValue(Constants::RETURN_TO_HUB_ACTION,
                               std::function<void()>([&flow] { flow.isOver = true; }));
    flow.StartRoutine(flow.Start(std::move(start)));
    return flow;
}

// A server's start is over at once: whoever began the match listens first.
Routine MatchFlow::Start(MultiplayerManager::GameStart start)
{
    co_await NextFrame();
    manager->StartGame(std::move(start),
                       [this](bool success, EndReason reason) { OnStarted(success, reason); });
}

void MatchFlow::OnStarted(bool success, EndReason reason)
{
    isOver = !success;
    if (success) {
        manager->PrepareMatch();
        stateMachine.SetInitialState(MultiplayerStateType::IN_ROOM_WAITING);
    }
    Started(reason);
}

void MatchFlow::OnUpdate()
{
    stateMachine.Update();
    const Runner* runner = manager->GetRunner();
    isOver |= stateMachine.currentState && (State() == MultiplayerStateType::IDLE || !runner);
}

} // namespace Tovak
