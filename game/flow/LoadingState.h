/*
 * Keeps what the steps of a loading must tell one another, since they are separate routines that
 * share nothing but this object. The map and the two choices are read on entry, while isFirstTime
 * and mainMenuUIDisposed outlast a single loading.
 */
#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "game/core/GameStateMachine.h"

namespace Tovak {

// Declared by name alone, which is why the destructor is defined in the source file: destroying
// the unique_ptr needs the whole SequenceLoader.
class CoroutinesHandler;
class MapInfo;
class SequenceLoader;

// Changes the map behind the loading screen. Others join the sequence when it is announced; the
// order of its steps is fixed by their keys.
class LoadingState : public IState
{
public:
    LoadingState(float loadingMinDuration, std::shared_ptr<MapInfo> hubMapInfo,
                 GameStateMachine& stateMachine);
    ~LoadingState() override;
    void OnEnter() override;
    void OnExit() override;
    void Dispose() override;

private:
    void AddSteps(SequenceLoader& sequence);
    Engine::Routine ShowLoadingScreen();
    Engine::Routine SwitchToMainCamera();
    Engine::Routine LoadMap();
    Engine::Routine TurnBackWithoutMap();
    void GoHome();
    Engine::Routine PublishReplay();
    Engine::Routine ChooseBossSubMap();
    Engine::Routine ReleaseMainMenu();
    Engine::Routine SwitchToMapCamera();
    Engine::Routine WaitAndChangeMusic();
    Engine::Routine PublishAboutToFinish();
    Engine::Routine MoveOn();

    float loadingMinDuration;
    std::shared_ptr<MapInfo> hubMapInfo;
    GameStateMachine& stateMachine;
    Engine::Ref<CoroutinesHandler> coroutinesHandler;
    // Replaced at each entry; listeners of the announcement get a reference to it and do not own
    // it.
    std::unique_ptr<SequenceLoader> sequence;
    std::shared_ptr<MapInfo> nextMapInfo;
    double loadingStartTimeStamp = 0; // game time
    bool isFirstTime = true;
    bool onlyBossSubMap = false;
    bool isReplay = false;
    // Written by LoadMap and read by the step right after it.
    bool isMapLoaded = false;
    bool loadingTransitionFinished = false;
    bool mainMenuUIDisposed = false;
};

} // namespace Tovak
