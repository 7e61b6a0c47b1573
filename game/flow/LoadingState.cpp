/*
 * Takes the player from one map to another, or replays the present one, as a sequence of routines
 * ordered by number. Entering reads the wanted map from the blackboard, builds the sequence,
 * announces it and starts it. The steps cover the view, load the map, set camera and music and at
 * last choose the next state from the map that is active. If the map did not load, the sequence is
 * aborted, and the player's answer to a pop-up leads to the hub map through this same state, or
 * out of the game.
 */
#include "game/flow/LoadingState.h"

#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/MapInfo.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/IEventAggregator.h"
#include "game/core/SequenceLoader.h"
#include "game/core/ServiceProvider.h"
#include "game/core/audio/IAudioService.h"
#include "game/core/camera/ICameraService.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/events/MapEvents.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/framework/popups/IErrorPopUpUIService.h"
#include "game/ui/screens/popups/IConsentPanelUIService.h"
#include "game/ui/screens/popups/ILanguageUIService.h"
#include "game/ui/screens/start/ILoadingUIService.h"
#include "game/ui/screens/start/IMenuUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr int BossSubMap = 3;
constexpr float MusicFade = 0.5f; // seconds

} // namespace

LoadingState::LoadingState(float loadingMinDuration, std::shared_ptr<MapInfo> hubMapInfo,
                           GameStateMachine& stateMachine)
    : loadingMinDuration(loadingMinDuration), hubMapInfo(std::move(hubMapInfo)), stateMachine(stateMachine),
      coroutinesHandler(CoroutinesHandler::Create("Loading State Coroutines Handler"))
{
}

LoadingState::~LoadingState() = default;

void LoadingState::OnEnter()
{
    Navigation::RemoveAll();
    // The three values are read anew at each entry, since GoHome changes two of them and then
    // enters this state again.
    nextMapInfo = stateMachine.GetBlackboardValue<std::shared_ptr<MapInfo>>(NEXT_MAP_INFO_KEY);
    isReplay = stateMachine.GetBlackboardValue<bool>(IS_REPLAY_KEY);
    onlyBossSubMap = stateMachine.GetBlackboardValue<bool>(ONLY_BOSS_SUB_MAP);
    // Each loading gets a sequence of its own, so the steps of a finished or aborted one cannot
    // run again.
    sequence = std::make_unique<SequenceLoader>(*coroutinesHandler);
    AddSteps(*sequence);
    // Announced after the own steps are in and before the start: listeners get the sequence itself
    // and can still add steps to it.
    Service<IEventAggregator>().Invoke(
        this, OnStartLoadSequenceEventArgs{*sequence, nextMapInfo->isMenu, nextMapInfo->isTutorial});
    sequence->Start();
}

void LoadingState::OnExit()
{
    // From the first exit on, ShowLoadingScreen goes back to the loading screen instead of forward
    // to it.
    isFirstTime = false;
}

void LoadingState::Dispose()
{
    if (coroutinesHandler)
        coroutinesHandler->Dispose();
}

void LoadingState::AddSteps(SequenceLoader& steps)
{
    // The numbers are places in the order, not times. The gaps leave room for the steps of others:
    // one given 200 would come after the menu's release at 150 and before the map's camera at 350.
    steps.AddEnumerator([this] { return ShowLoadingScreen(); }, 0);
    steps.AddEnumerator([this] { return SwitchToMainCamera(); }, 10);
    steps.AddEnumerator([this] { return LoadMap(); }, 100);
    // Must directly follow the loading at 100, because the steps after it count on a map being
    // there.
    steps.AddEnumerator([this] { return TurnBackWithoutMap(); }, 101);
    if (isReplay)
        steps.AddEnumerator([this] { return PublishReplay(); }, 130);
    steps.AddEnumerator([this] { return ChooseBossSubMap(); }, 131);
    steps.AddEnumerator([this] { return ReleaseMainMenu(); }, 150);
    steps.AddEnumerator([this] { return SwitchToMapCamera(); }, 350);
    steps.AddEnumerator([this] { return WaitAndChangeMusic(); }, 400);
    steps.AddEnumerator([this] { return PublishAboutToFinish(); }, 500);
    // MoveOn runs as a routine on the handler rather than as a step, so the state changes after
    // the sequence is done.
    steps.AddOnFinishAction([this] { coroutinesHandler->StartRoutine(MoveOn()); });
}

Routine LoadingState::ShowLoadingScreen()
{
    // Set here for the early return below, and set again once the transition is over, so that the
    // shortest duration counts from the moment the screen is fully shown.
    loadingStartTimeStamp = World::Get().GetTime().Game();
    if (ScreensActivityTracker::Instance()->Current() == &Service<ILoadingUIService>().GetController())
        co_return; // on the way back from a broken map
    // Lowered before the transition begins; otherwise the flag left from an earlier loading would
    // end the wait at once.
    loadingTransitionFinished = false;
    const auto finished = [this] { loadingTransitionFinished = true; };
    IUIScreenController& screen = Service<ILoadingUIService>().GetController();
    ScreensActivityTracker& screens = *ScreensActivityTracker::Instance();
    const TransitionData transition{.targetScreen = screen,
                                    .playCircleIn = true,
                                    .playNewFeedbacksIn = true,
                                    .OnTransitionFinished = finished};
    if (isFirstTime)
        screens.MoveForward(transition);
    else
        screens.MoveBackTillScreen(transition);
    const auto isShown = [this] { return loadingTransitionFinished; };
    co_await Until(isShown);
    loadingStartTimeStamp = World::Get().GetTime().Game();
}

Routine LoadingState::SwitchToMainCamera()
{
    Service<ICameraService>().SwitchToMainCamera();
    co_await NextFrame();
}

Routine LoadingState::LoadMap()
{
    IMapsManagerService& maps = Service<IMapsManagerService>();
    const IMapsManagerService::MapLoaded onLoaded;
    const IMapsManagerService::MapUnloaded onUnloaded;
    // Raised again after the map's routine has come back. A loading that breaks off before that
    // leaves it false, which is what TurnBackWithoutMap looks for.
    isMapLoaded = false;
    if (isReplay)
        co_await maps.ReloadCurrentMap(onLoaded, onUnloaded);
    else
        co_await maps.LoadSceneFromMapInfoRoutine(nextMapInfo, onLoaded, onUnloaded, -1);
    isMapLoaded = true;
}

// What is wrong with it was logged when its loading failed.
Routine LoadingState::TurnBackWithoutMap()
{
    if (isMapLoaded)
        co_return;
    // If the hub's own map is the broken one there is nowhere to turn back to, so the one button
    // quits instead of going home.
    const bool isHome = nextMapInfo == hubMapInfo;
    const auto answer = [this, isHome] { isHome ? World::Get().Quit() : GoHome(); };
    Service<IErrorPopUpUIService>().ShowSingleButton(LocalizedText("start/map broken"),
                                                     isHome ? ButtonMessageType::QUIT : ButtonMessageType::OK,
                                                     answer, true);
    // Without this the later steps would set camera and music for a map that is not there, and
    // MoveOn would leave the state under the pop-up.
    sequence->AbortSequence();
}

void LoadingState::GoHome()
{
    stateMachine.SetBlackBoardValue(NEXT_MAP_INFO_KEY, hubMapInfo);
    // The replay flag must fall too, or LoadMap would reload the current map instead of loading
    // the hub's.
    stateMachine.SetBlackBoardValue(IS_REPLAY_KEY, false);
    stateMachine.ChangeState(GameStateType::LOADING);
}

Routine LoadingState::PublishReplay()
{
    co_await NextFrame();
    Service<IEventAggregator>().Invoke(this, OnMapReplayEventArgs());
}

Routine LoadingState::ChooseBossSubMap()
{
    co_await NextFrame();
    // The wish for the boss's part alone is passed over in the menu and the tutorial.
    if (onlyBossSubMap && !nextMapInfo->isMenu && !nextMapInfo->isTutorial)
        Service<IMapsManagerService>().SetActiveSubMap(BossSubMap);
}

Routine LoadingState::ReleaseMainMenu()
{
    // The exchange lets the first loading through and turns later ones back, so the services of
    // the start screens are removed once.
    if (std::exchange(mainMenuUIDisposed, true))
        co_return;
    ServiceProvider::RemoveService<IConsentPanelUIService>();
    ServiceProvider::RemoveService<ILanguageUIService>();
    ServiceProvider::RemoveService<IMenuUIService>();
    co_await NextFrame();
}

Routine LoadingState::SwitchToMapCamera()
{
    ICameraService& cameras = Service<ICameraService>();
    if (nextMapInfo->UseLocalCamera)
        cameras.SwitchToLocalCamera("Main Camera");
    else
        cameras.SwitchToMainCamera();
    co_await NextFrame();
}

Routine LoadingState::WaitAndChangeMusic()
{
    const double elapsed = World::Get().GetTime().Game() - loadingStartTimeStamp;
    // With a shortest duration of 3 seconds and 1.2 gone by, this waits another 1.8. A loading
    // that took longer adds no wait.
    if (elapsed < loadingMinDuration)
        co_await RealSeconds(loadingMinDuration - elapsed);
    const auto map = Service<IMapsManagerService>().ActiveMapInfo();
    Service<IAudioService>().FadeMusicOutIn(MusicFade, map->GetMapAudio(), map->volume);
}

Routine LoadingState::PublishAboutToFinish()
{
    co_await NextFrame();
    Service<IEventAggregator>().Invoke(this, OnLoadAboutToFinishEventArgs());
}

Routine LoadingState::MoveOn()
{
    co_await NextFrame();
    const IMapsManagerService& maps = Service<IMapsManagerService>();
    // The hub is asked about first, so a map that counted as both hub and tutorial would lead to
    // the hub.
    stateMachine.ChangeState(maps.IsHub()        ? GameStateType::HUB
                             : maps.IsTutorial() ? GameStateType::COMBAT_TUTORIAL
                                                 : GameStateType::IN_MAP);
}

} // namespace Tovak
