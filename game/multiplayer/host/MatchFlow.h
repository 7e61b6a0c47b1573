#pragma once

#include "game/multiplayer/session/MultiplayerManager.h"

namespace Tovak {

// Leads a match through its states, from the open session to the end, in a world without the main scene.
class MatchFlow : public Engine::Component
{
public:
    // Sets the stage and starts or joins the session. Longest wait: for players who don't come, in seconds.
    static MatchFlow& Begin(std::shared_ptr<GameModeConfig> mode, MultiplayerManager::GameStart start,
                            float longestWait, std::function<std::shared_ptr<Engine::Entrance>()> entrance,
                            std::function<void(Engine::EndReason)> OnStarted = {});

    bool IsOver() const { return isOver; }
    MultiplayerStateType State() const { return stateMachine.currentStateType; }

    void OnUpdate() override;
    void OnDestroyed() override { stateMachine.Dispose(); }

private:
    void EnterRoom();

    MultiplayerStateMachine stateMachine;
    Engine::Ref<MultiplayerManager> manager;
    bool isOver = false;
};

} // namespace Tovak
