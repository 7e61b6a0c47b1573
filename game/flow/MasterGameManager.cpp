/*
 * Sets up the game and holds it together while it runs. On creation it fixes the frame rate and
 * registers the services; on start it makes the hero, connects the screens, builds the states and
 * enters the splash screen. From then on it updates the state machine, counts the minutes played
 * and turns the platform's pause, focus and quit calls into events or hands them to the main menu.
 * The order matters: the states look up services and the hero, so both must be there before the
 * first state is entered.
 */
#include "game/flow/MasterGameManager.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/visual/Display.h"
#include "engine/visual/VirtualCamera.h"
#include "game/campaign/MapInfo.h"
#include "game/core/DevelopmentBuild.h"
#include "game/core/EventAggregator.h"
#include "game/core/GameFlow.h"
#include "game/core/ServiceRoster.h"
#include "game/core/SimpleIdGeneratorService.h"
#include "game/core/badges/NotificationService.h"
#include "game/core/camera/CameraImpulseConfig.h"
#include "game/core/camera/CameraService.h"
#include "game/core/camera/CameraTarget.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/input/JoystickPackInputService.h"
#include "game/core/localization/ILocalizationService.h"
#include "game/core/quality/IQualityService.h"
#include "game/core/stats/IStatsService.h"
#include "game/core/time/ITimeService.h"
#include "game/core/time/LocalTimerService.h"
#include "game/core/utils/StringUtils.h"
#include "game/flow/ConsentGameState.h"
#include "game/flow/HubGameState.h"
#include "game/flow/LanguageSelectionGameState.h"
#include "game/flow/LoadingState.h"
#include "game/flow/MainMenuGameState.h"
#include "game/flow/ServiceOrder.h"
#include "game/flow/SplashScreenGameState.h"
#include "game/online/ads/IADsService.h"
#include "game/online/configuration/IRemoteConfigService.h"
#include "game/ui/screens/map/IMapUIService.h"
#include "game/ui/screens/settings/ISettingsUIService.h"

// What the screens' buttons change is in GameTransitions.cpp.

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<MasterGameManager> registration("MasterGameManager");

} // namespace

void MasterGameManager::Describe(Fields& f)
{
    // The quoted names are the keys under which the content gives the values, so renaming one
    // breaks the content that uses it. They need not match the members, as "dazu" shows.
    f("loadingMinDuration", loadingMinDuration)("authDelay", authDelay)("goToHubDelay", goToHubDelay);
    f("loadSaveDelay", loadSaveDelay)("failedToLoadMessageLocalized", failedToLoadMessageLocalized);
    f("failedToLoginMessageLocalized", failedToLoginMessageLocalized)("hubMapInfo", hubMapInfo);
    f("combatTutorialMapInfo", combatTutorialMapInfo)("dazu", dazuTemplate)("cameraTarget", cameraTarget);
    f("cameraImpulseConfig", cameraImpulseConfig)("virtualCamera", virtualCamera)("mainCamera", mainCamera);
    f("spawnablesParent", spawnablesParent)("testMode", testMode)("cheatsOn", cheatsOn);
    f("onlyBossSubMap", onlyBossSubMap)("screens", screens)("combat", combat)("campaign", campaign);
    f("items", items)("liveOps", liveOps)("multiplayer", multiplayer);
    // A missing hub map or hero is reported here by its key, before OnStart and the loading state
    // come to rely on them.
    f.Check(hubMapInfo != nullptr, "hubMapInfo", "the name of a MapInfo");
    f.Check(dazuTemplate != nullptr, "dazu", "the hero's template");
}

void MasterGameManager::OnCreated()
{
    // Outside development builds both switches are forced off, whatever the content says.
    onlyBossSubMap = onlyBossSubMap && IsDevelopmentBuild;
    cheatsOn = cheatsOn && IsDevelopmentBuild;
    Display& display = GetWorld().System<Display>();
    const int rate = ChooseFrameRate(display.RefreshRates());
    Log::Info("Setting FPS " + std::to_string(rate));
    display.SetTargetFrameRate(rate);
    display.SetSleepAllowed(false);
    RegisterServices();
}

int MasterGameManager::ChooseFrameRate(const std::vector<int>& refreshRates)
{
    // Stands when the display names no rates at all.
    int chosen = 120;
    // Larger than the distance of any real refresh rate, so the first one listed is taken.
    int bestDistance = 10000;
    for (const int rate : refreshRates)
        if (std::abs(rate - 60) <= bestDistance) {
            // The rate nearest to 60 wins, and of two equally near the later one. From 60, 90 and
            // 120 this gives 60; from 30 and 90, both 30 away, it gives 90.
            chosen = rate;
            bestDistance = std::abs(rate - 60);
        }
    return chosen;
}

// Each room names what it has. Services that no room names register themselves.
void MasterGameManager::RegisterServices()
{
    // The manager itself answers for two interfaces and is passed as a plain pointer, unlike the
    // services made with make_shared.
    ServiceProvider::AddOrReplaceService<IMasterManagerService>(this);
    ServiceProvider::AddOrReplaceService<IGameTransitions>(this);
    // Goes straight to the provider, ahead of the rooms, and not through the roster that is
    // gathered below.
    ServiceProvider::AddOrReplaceService<IEventAggregator>(std::make_shared<EventAggregator>());
    ServiceRoster services(Object());
    screens.Register(services);
    combat.Register(services);
    campaign.Register(services);
    items.Register(services);
    liveOps.Register(services);
    multiplayer.Register(services);
    services.Add<IInputService>([] { return std::make_shared<JoystickPackInputService>(); });
    // The cameras are dereferenced when this function is called, not when it is added, so they
    // must be set by then.
    services.Add<ICameraService>([this] {
        return std::make_shared<CameraService>(*mainCamera, *cameraTarget,
                                               *virtualCamera->Find<VirtualCamera>(), cameraImpulseConfig);
    });
    services.Add<INotificationService>([] { return std::make_shared<NotificationService>(); });
    services.Add<IIdGeneratorService>([] { return std::make_shared<SimpleIdGeneratorService>(); });
    services.Add<ITimerService>([] { return std::make_shared<LocalTimerService>(); });
    services.AddComponent<ILocalizationService>();
    services.AddComponent<ITimeService>();
    services.AddComponent<IQualityService>();
    services.AddComponent<IRemoteConfigService>();
    // The roster has been filled by now, and this call takes it over as a whole. A service added
    // to it after this line would miss the registration.
    RegisterInOrder(services);
}

void MasterGameManager::OnStart()
{
    // Comes before the state machine, because the hub uses the hero without asking whether there
    // is one.
    dazu = dazuTemplate->Instantiate();
    Service<ISettingsUIService>().Setup([this] { OnReturnToHubButtonHandler(); });
    Service<IMapUIService>().Init(
        [this](std::shared_ptr<MapInfo> mapInfo) { OnMapInfoSelected(std::move(mapInfo)); });
    InitStateMachine();
    stateMachine.SetInitialState(GameStateType::SPLASH_SCREEN);
    StartRoutine(CountMinutesPlayed());
    auto& ads = Service<IADsService>();
    ads.OnAboutToShowAd().Add(this, &MasterGameManager::OnAboutToShowAd);
    ads.OnAdFailedToShow().Add(this, &MasterGameManager::OnAdFailedToShow);
}

void MasterGameManager::InitStateMachine()
{
    // Makes the method fit to be called again: the old states are disposed of before new ones take
    // their place.
    if (stateMachine.HasStates())
        stateMachine.Dispose();
    // Kept in a member besides the table of states, so that OnApplicationFocus can reach it
    // whichever state is current. The authDelay is given twice, for the pause before the save is
    // loaded and for the one before the failure pop-up.
    mainMenu = std::make_shared<MainMenuGameState>(
        failedToLoadMessageLocalized, failedToLoginMessageLocalized,
        MainMenuGameState::Delays{loadSaveDelay, authDelay, authDelay, goToHubDelay}, stateMachine,
        [this] { OnStartButton(); });
    // Hands the states made by campaign and multiplayer their ways out without making them know
    // this class.
    const GameFlow flow{stateMachine, [this] { OnReturnToHubButtonHandler(); },
                        [this] { OnCombatTutorialFinished(); }};
    stateMachine.Init(
        {{GameStateType::SPLASH_SCREEN, std::make_shared<SplashScreenGameState>(stateMachine)},
         {GameStateType::LANGUAGE_SELECTION, std::make_shared<LanguageSelectionGameState>(stateMachine)},
         {GameStateType::CONSENT, std::make_shared<ConsentGameState>(stateMachine)},
         {GameStateType::MAIN_MENU, mainMenu},
         {GameStateType::IN_MAP, campaign.MakeInMapState(flow)},
         {GameStateType::LOADING,
          std::make_shared<LoadingState>(loadingMinDuration, hubMapInfo, stateMachine)},
         {GameStateType::HUB, std::make_shared<HubGameState>(stateMachine)},
         {GameStateType::MULTIPLAYER, multiplayer.MakeMultiplayerState(flow)},
         {GameStateType::COMBAT_TUTORIAL, campaign.MakeCombatTutorialState(flow)}});
}

void MasterGameManager::OnUpdate()
{
    stateMachine.Update();
}

Routine MasterGameManager::CountMinutesPlayed()
{
    // Reports the running total and not a step of one: 1 after the first minute, 2 after the
    // second. The count begins anew with each start of the game.
    for (uint32_t minutes = 1;; ++minutes) {
        co_await RealSeconds(60);
        Service<IStatsService>().Report(StatKey::MAX_GAME_DURATION, minutes);
    }
}

void MasterGameManager::OnApplicationPause(bool paused)
{
    // The platform may repeat itself; a call that changes nothing sends no event.
    if (paused == isPause)
        return;
    Log::Info(std::string("ON APPLICATION PAUSE ") + StringUtils::Written(paused) + " is AD Pause " +
              StringUtils::Written(isAdPause));
    // Returns before isPause is written. If that was false, the swallowed pause leaves it false,
    // and the return that follows is stopped by the test above, so neither half of the pair is
    // announced.
    if (std::exchange(firstTimePause, false)) // a platform dialog of the start, not the player
        return;
    isPause = paused;
    Service<IEventAggregator>().Invoke(this, OnApplicationPauseEventArgs{paused, isAdPause});
    // Cleared after the event, so that the listeners can still tell on the way back that the pause
    // was an ad's.
    if (!paused)
        isAdPause = false;
}

void MasterGameManager::OnApplicationFocus(bool focused)
{
    // Focus can change before OnStart has built the states. Once it exists, the menu itself
    // ignores calls outside its own state.
    if (mainMenu)
        mainMenu->OnApplicationFocus(focused);
}

void MasterGameManager::OnApplicationQuit()
{
    // In test mode the game ends without the event, so whatever its listeners do on quitting is
    // left out.
    if (!testMode)
        Service<IEventAggregator>().Invoke(this, OnApplicationQuitEventArgs());
}

void MasterGameManager::SetSpawnParentTransformAsParent(SceneObject& object)
{
    object.SetParent(spawnablesParent.Get());
}

} // namespace Tovak
