#pragma once

#include "engine/scene/Event.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "engine/text/Localization.h"
#include "game/core/GameStateMachine.h"
#include "game/online/ISaveService.h"

namespace Tovak {

class CoroutinesHandler;
struct RemoteGameConfig;

// Signs the player in, asks whether this version still plays, waits for the clock and loads the
// save, behind one loading bar. Then it starts the game.
class MainMenuGameState : public IState, public Engine::Trackable
{
public:
    // In seconds of real time.
    struct Delays
    {
        float loadSave, auth, authFail, hub;
    };
    MainMenuGameState(Engine::LocalizedText failedToLoad, Engine::LocalizedText failedToLogin, Delays delays,
                      GameStateMachine& stateMachine, std::function<void()> StartGame);

    void OnEnter() override;
    void OnExit() override;
    void OnApplicationFocus(bool isFocus);

private:
    void StartAuth();
    void OnAuthFinished(int code, int attempt);
    void OnSignedIn();
    void OnRemoteConfig(int code, const RemoteGameConfig& config);
    Engine::Routine AuthFailed(int code);
    Engine::Routine RetryAuthAfterFocus();
    void RetryAuth();
    Engine::Routine LoadSave();
    void OnLoadFinished(LoadOperationResult result);
    Engine::Routine HandleLoad(LoadOperationResult result);
    Engine::Routine MoveOn();
    void UpdateBar(float value, int textIndex);

    Engine::LocalizedText failedToLoadMessageLocalized, failedToLoginMessageLocalized;
    Delays delays;
    GameStateMachine& stateMachine;
    std::function<void()> StartGame;
    Engine::Ref<CoroutinesHandler> routinesHandler; // none outside this state
    Engine::RoutineHandle authFailedRoutine, authRetryRoutine;
    bool authFailed = false;
    int attempt = 0; // replies to an earlier one are ignored
};

} // namespace Tovak
