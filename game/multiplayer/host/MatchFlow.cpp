#include "game/multiplayer/host/MatchFlow.h"

#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/scene/World.h"
#include "game/multiplayer/host/MatchStage.h"
#include "game/multiplayer/rules/GameModeConfig.h"

using namespace Engine;

namespace Tovak {

MatchFlow& MatchFlow::Begin(std::shared_ptr<GameModeConfig> mode, MultiplayerManager::GameStart start,
                            float longestWait, std::function<std::shared_ptr<Entrance>()> entrance,
                            std::function<void(EndReason)> OnStarted)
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
    flow.manager->StartGame(std::move(start), [&flow, OnStarted](bool success, EndReason reason) {
        flow.isOver = !success;
        if (success)
            flow.EnterRoom();
        if (OnStarted)
            OnStarted(reason);
    });
    return flow;
}

void MatchFlow::EnterRoom()
{
    manager->PrepareMatch();
    stateMachine.SetInitialState(MultiplayerStateType::IN_ROOM_WAITING);
}

void MatchFlow::OnUpdate()
{
    stateMachine.Update();
    const Runner* runner = manager->GetRunner();
    isOver |= stateMachine.currentState && (State() == MultiplayerStateType::IDLE || !runner);
}

} // namespace Tovak
