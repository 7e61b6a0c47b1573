/*
 * Runs the player's stay in the hub. Entering wakes the hero, aims the camera, puts in a fresh
 * timer service, listens for pauses, new names and configurations, and starts the offers' timers.
 * Leaving takes the same listeners off again and stops the timers, so what OnEnter adds needs its
 * counterpart in OnExit, or a second stay would hear things twice. Progress is saved on leaving
 * and on a pause, in both cases not before the hub's tutorial is passed.
 */
#include "game/flow/HubGameState.h"

#include "engine/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "game/campaign/ITutorialService.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"
#include "game/core/time/LocalTimerService.h"
#include "game/flow/MasterGameManager.h"
#include "game/liveops/ICashShopService.h"
#include "game/liveops/IDailyLoginRewardsService.h"
#include "game/liveops/IFortuneWheelService.h"
#include "game/liveops/IPatrolService.h"
#include "game/online/ISaveService.h"
#include "game/online/account/IAuthService.h"
#include "game/online/configuration/IRemoteConfigService.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/hub/IHubUIService.h"

namespace Tovak {

void HubGameState::OnEnter()
{
    Engine::Log::Info("Enter hub state");
    auto& configuration = Service<IRemoteConfigService>();
    configuration.StartChecking(true);
    configuration.OnRemoteConfigUpdated().Add(this, &HubGameState::OnRemoteConfigUpdated);

    // The hero must exist by now: the pointer is used without a test. MasterGameManager creates
    // the hero before it starts the first state.
    Engine::SceneObject& hero = *MasterGameManager::Instance()->Dazu();
    hero.SetActive(true);
    Service<ICameraService>().InitCameraTarget(hero);
    // A new object takes the place of the earlier timer service, so code that asks the provider
    // from here on gets this one.
    ServiceProvider::AddOrReplaceService<ITimerService>(std::make_shared<LocalTimerService>());

    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnApplicationPauseEventArgs>(this);
    // Called once by hand, because the subscription further down tells of later changes and not of
    // the name already there.
    OnDisplayNameUpdated();
    events.Invoke(this, OnHubEnterEventArgs());
    // After a loading, the loading screen still covers the hub and has to be led away. Coming from
    // another state, the screen is left as it is.
    if (stateMachine.prevStateType == GameStateType::LOADING)
        ShowScreen();
    Service<IAuthService>().OnDisplayNameUpdated().Add(this, &HubGameState::OnDisplayNameUpdated);
    RunTimers(true);
}

void HubGameState::ShowScreen()
{
    // The lambda below captures this reference by reference, which binds it to the controller
    // itself and not to a local, so it can run after this method has returned.
    IUIScreenController& screen = Service<IHubUIService>().GetController();
    // The circle opens on the park alone; then the screen's feedbacks bring its buttons in.
    const auto hideButtons = [&screen] { screen.CanvasGroup().SetAlpha(0); };
    // Listeners for the ready event hear it when the transition has ended, which is later than the
    // enter event sent from OnEnter.
    const auto tellReady = [this] { Service<IEventAggregator>().Invoke(this, OnHubReadyEventArgs()); };
    ScreensActivityTracker::Instance()->MoveForward({.targetScreen = screen,
                                                     .playPrevFeedbacksOut = true,
                                                     .playCircleOut = true,
                                                     .playNewFeedbacksIn = true,
                                                     .OnBeforeCircleOut = hideButtons,
                                                     .OnTransitionFinished = tellReady});
}

void HubGameState::OnExit()
{
    auto& configuration = Service<IRemoteConfigService>();
    configuration.OnRemoteConfigUpdated().Remove(this, &HubGameState::OnRemoteConfigUpdated);
    configuration.StartChecking(false);
    auto& events = Service<IEventAggregator>();
    events.Unsubscribe<OnApplicationPauseEventArgs>(this);
    RunTimers(false);
    Service<IAuthService>().OnDisplayNameUpdated().Remove(this, &HubGameState::OnDisplayNameUpdated);
    // The save is asked for before the exit event goes out, so what the listeners of that event
    // change comes after it.
    if (Service<ITutorialService>().HubTutorialPassed())
        Service<ISaveService>().Save();
    events.Invoke(this, OnHubExitEventArgs());
}

void HubGameState::RunTimers(bool run)
{
    // An offer whose service is not registered is passed over, so the hub works with some or all
    // four of them absent. The same flag starts and stops them.
    if (auto* login = ServiceProvider::FindService<IDailyLoginRewardsService>())
        login->StartUpdatingTime(run);
    if (auto* wheel = ServiceProvider::FindService<IFortuneWheelService>())
        wheel->StartUpdatingTimer(run);
    if (auto* patrol = ServiceProvider::FindService<IPatrolService>())
        patrol->StartTimer(run);
    if (auto* shop = ServiceProvider::FindService<ICashShopService>())
        shop->StartTimer(run);
}

void HubGameState::OnRemoteConfigUpdated(int code, const RemoteGameConfig& config)
{
    // A failed check, with a code other than 0, says nothing reliable about the version and brings
    // no pop-up.
    if (code == 0 && !config.isLatest)
        Service<IRemoteConfigService>().ShowUpdatePopUp();
}

void HubGameState::OnDisplayNameUpdated()
{
    Service<IHubUIService>().SetNameText(Service<IAuthService>().GetUserName());
}

void HubGameState::Handler(const void*, const OnApplicationPauseEventArgs& e)
{
    // Coming back from a pause saves nothing, and neither does a player who is signed out.
    if (e.IsPause && Service<ITutorialService>().HubTutorialPassed() &&
        Service<IAuthService>().GetAuthState() != AuthState::SIGNED_OUT)
        Service<ISaveService>().Save();
}

} // namespace Tovak
