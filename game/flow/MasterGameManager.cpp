#include "game/flow/MasterGameManager.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/visual/Display.h"
#include "engine/visual/VirtualCamera.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/ITutorialService.h"
#include "game/campaign/MapInfo.h"
#include "game/core/DevelopmentBuild.h"
#include "game/core/EventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/SimpleIdGeneratorService.h"
#include "game/core/Tracker.h"
#include "game/core/badges/NotificationService.h"
#include "game/core/camera/CameraImpulseConfig.h"
#include "game/core/camera/CameraService.h"
#include "game/core/camera/CameraTarget.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/input/JoystickPackInputService.h"
#include "game/core/localization/ILocalizationService.h"
#include "game/core/quality/IQualityService.h"
#include "game/core/time/ITimeService.h"
#include "game/core/time/LocalTimerService.h"
#include "game/core/utils/StringUtils.h"
#include "game/core/wallet/ResourcesService.h"
#include "game/flow/AwaitedGameState.h"
#include "game/flow/ConsentGameState.h"
#include "game/flow/HubGameState.h"
#include "game/flow/LanguageSelectionGameState.h"
#include "game/flow/LoadingState.h"
#include "game/flow/MainMenuGameState.h"
#include "game/flow/MultiplayerGameState.h"
#include "game/flow/SplashScreenGameState.h"
#include "game/items/IItemsService.h"
#include "game/items/containers/ContainerCeremonyService.h"
#include "game/items/containers/IContainerService.h"
#include "game/items/pickables/IPickablesService.h"
#include "game/items/progress/PlayerLevelDatabase.h"
#include "game/items/progress/PlayerLevelService.h"
#include "game/items/progress/UpgradeDatabase.h"
#include "game/items/progress/UpgradesService.h"
#include "game/liveops/StatsService.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/online/ads/IADsService.h"
#include "game/online/configuration/IRemoteConfigService.h"
#include "game/ui/screens/map/IMapUIService.h"
#include "game/ui/screens/settings/ISettingsUIService.h"

// What the screens' buttons change is in GameTransitions.cpp.

using namespace Engine;

namespace Tovak {

class BaseSpawner;
class Bench;
class BossSpawnPoint;
class CameraStartPoint;
class Cannon;
class CannonPoint;
class CombatTutorialEndPoint;
class CombatTutorialSpawner;
class DazuAttackable;
class DazuFinishPoint;
class DizAttackable;
class DizFinishPoint;
class DockObstacle;
class FinishPoint;
class IAttackable;
class LightTrackable;
class MapRoot;
class NetworkPlayerSpawner;
class PlayerSpawnPoint;
class SpawnPoint;
class StartPoint;
class Turret;
class WalkToPoint;
class WanderPoint;
class WhistlePoint;

namespace {

const RegisterComponent<MasterGameManager> registration("MasterGameManager");

template <class... Marker> void RegisterTrackers()
{
    (ServiceProvider::AddOrReplaceService<ITracker<Marker>>(std::make_shared<Tracker<Marker>>()), ...);
}

} // namespace

void MasterGameManager::Describe(Fields& f)
{
    f("loadingMinDuration", loadingMinDuration)("authDelay", authDelay)("goToHubDelay", goToHubDelay);
    f("loadSaveDelay", loadSaveDelay)("failedToLoadMessageLocalized", failedToLoadMessageLocalized);
    f("failedToLoginMessageLocalized", failedToLoginMessageLocalized)("hubMapInfo", hubMapInfo);
    f("combatTutorialMapInfo", combatTutorialMapInfo)("dazu", dazuTemplate)("cameraTarget", cameraTarget);
    f("cameraImpulseConfig", cameraImpulseConfig)("virtualCamera", virtualCamera)("mainCamera", mainCamera);
    f("spawnablesParent", spawnablesParent)("screens", screens)("testMode", testMode)("cheatsOn", cheatsOn);
    f("onlyBossSubMap", onlyBossSubMap)("multiplayerManager", multiplayerManager)("laterText", laterText);
    f("containerCeremony", containerCeremonyTemplate)("playerLevelDB", playerLevelDB)("upgrades", upgrades);
    f.Check(hubMapInfo != nullptr, "hubMapInfo", "the name of a MapInfo");
    f.Check(dazuTemplate != nullptr, "dazu", "the hero's template");
    f.Check(containerCeremonyTemplate != nullptr, "containerCeremony", "the template of the boxes' stage");
    f.Check(playerLevelDB != nullptr, "playerLevelDB", "the name of the player's levels");
    f.Check(upgrades != nullptr, "upgrades", "the name of the list of upgrades");
}

void MasterGameManager::OnCreated()
{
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
    int chosen = 120;
    int bestDistance = 10000;
    for (const int rate : refreshRates)
        if (std::abs(rate - 60) <= bestDistance) {
            chosen = rate;
            bestDistance = std::abs(rate - 60);
        }
    return chosen;
}

// The order matters: a plain service may ask for those above it while it is made. Screens and
// services that are not listed here register themselves.
void MasterGameManager::RegisterServices()
{
    using Services = ServiceProvider;
    const SceneObject& root = Object();
    Services::AddOrReplaceService<IMasterManagerService>(this);
    Services::AddOrReplaceService<IEventAggregator>(std::make_shared<EventAggregator>());
    RegisterTrackers<WanderPoint, Bench, FinishPoint, StartPoint, DazuFinishPoint, DizFinishPoint,
                     CannonPoint, Cannon, IAttackable, Turret, DazuAttackable, DizAttackable, BaseSpawner,
                     CombatTutorialSpawner, CameraStartPoint, CombatTutorialEndPoint, DockObstacle,
                     LightTrackable, MapRoot, WhistlePoint, BossSpawnPoint, NetworkPlayerSpawner, WalkToPoint,
                     SpawnPoint, PlayerSpawnPoint>();
    Services::AddOrReplaceService<IInputService>(std::make_shared<JoystickPackInputService>());
    screens.Register();
    Services::AddOrReplaceService(root.Find<ILocalizationService>());
    Services::AddOrReplaceService<IPlayerLevelService>(std::make_shared<PlayerLevelService>(playerLevelDB));
    Services::AddOrReplaceService<IUpgradesService>(std::make_shared<UpgradesService>(upgrades->allUpgrades));
    Services::AddOrReplaceService(root.Find<IMapsManagerService>());
    Services::AddOrReplaceService<ICameraService>(std::make_shared<CameraService>(
        *mainCamera, *cameraTarget, *virtualCamera->Find<VirtualCamera>(), cameraImpulseConfig));
    Services::AddOrReplaceService<IContainerCeremonyService>(
        std::make_shared<ContainerCeremonyService>(*containerCeremonyTemplate, *screens.containerCeremony));
    Services::AddOrReplaceService<IStatsService>(std::make_shared<StatsService>());
    Services::AddOrReplaceService(root.FindInChildren<IItemsService>());
    Services::AddOrReplaceService<IResourcesService>(std::make_shared<ResourcesService>());
    Services::AddOrReplaceService<INotificationService>(std::make_shared<NotificationService>());
    Services::AddOrReplaceService(root.FindInChildren<ITutorialService>());
    Services::AddOrReplaceService<IIdGeneratorService>(std::make_shared<SimpleIdGeneratorService>());
    Services::AddOrReplaceService<ITimerService>(std::make_shared<LocalTimerService>());
    Services::AddOrReplaceService(root.Find<ITimeService>());
    Services::AddOrReplaceService(root.FindInChildren<IPickablesService>());
    Services::AddOrReplaceService(root.FindInChildren<IContainerService>());
    Services::AddOrReplaceService(root.Find<IQualityService>());
    Services::AddOrReplaceService(root.Find<IRemoteConfigService>());
}

void MasterGameManager::OnStart()
{
    dazu = dazuTemplate->Instantiate();
    ServiceProvider::GetService<ISettingsUIService>().Setup([this] { OnReturnToHubButtonHandler(); });
    ServiceProvider::GetService<IMapUIService>().Init(
        [this](std::shared_ptr<MapInfo> mapInfo) { OnMapInfoSelected(std::move(mapInfo)); });
    InitStateMachine();
    stateMachine.SetInitialState(GameStateType::SPLASH_SCREEN);
    StartRoutine(CountMinutesPlayed());
    auto& ads = ServiceProvider::GetService<IADsService>();
    ads.OnAboutToShowAd().Add(this, &MasterGameManager::OnAboutToShowAd);
    ads.OnAdFailedToShow().Add(this, &MasterGameManager::OnAdFailedToShow);
}

void MasterGameManager::InitStateMachine()
{
    if (stateMachine.HasStates())
        stateMachine.Dispose();
    mainMenu = std::make_shared<MainMenuGameState>(
        failedToLoadMessageLocalized, failedToLoginMessageLocalized,
        MainMenuGameState::Delays{loadSaveDelay, authDelay, authDelay, goToHubDelay}, stateMachine,
        [this] { OnStartButton(); });
    stateMachine.Init(
        {{GameStateType::SPLASH_SCREEN, std::make_shared<SplashScreenGameState>(stateMachine)},
         {GameStateType::LANGUAGE_SELECTION, std::make_shared<LanguageSelectionGameState>(stateMachine)},
         {GameStateType::CONSENT, std::make_shared<ConsentGameState>(stateMachine)},
         {GameStateType::MAIN_MENU, mainMenu},
         {GameStateType::IN_MAP,
          std::make_shared<AwaitedGameState>(laterText, [this] { OnReturnToHubButtonHandler(); })},
         {GameStateType::LOADING, std::make_shared<LoadingState>(loadingMinDuration, stateMachine)},
         {GameStateType::HUB, std::make_shared<HubGameState>(stateMachine)},
         {GameStateType::MULTIPLAYER,
          std::make_shared<MultiplayerGameState>(
              *multiplayerManager, [this] { OnReturnToHubButtonHandler(); }, stateMachine)},
         {GameStateType::COMBAT_TUTORIAL,
          std::make_shared<AwaitedGameState>(laterText, [this] { OnCombatTutorialFinished(); })}});
}

void MasterGameManager::OnUpdate()
{
    stateMachine.Update();
}

Routine MasterGameManager::CountMinutesPlayed()
{
    for (uint32_t minutes = 1;; ++minutes) {
        co_await RealSeconds(60);
        ServiceProvider::GetService<IStatsService>().Report(StatKey::MAX_GAME_DURATION, minutes);
    }
}

void MasterGameManager::OnApplicationPause(bool paused)
{
    if (paused == isPause)
        return;
    Log::Info(std::string("ON APPLICATION PAUSE ") + StringUtils::Written(paused) + " is AD Pause " +
              StringUtils::Written(isAdPause));
    if (std::exchange(firstTimePause, false)) // a platform dialog of the start, not the player
        return;
    isPause = paused;
    ServiceProvider::GetService<IEventAggregator>().Invoke(this,
                                                           OnApplicationPauseEventArgs{paused, isAdPause});
    if (!paused)
        isAdPause = false;
}

void MasterGameManager::OnApplicationFocus(bool focused)
{
    if (mainMenu)
        mainMenu->OnApplicationFocus(focused);
}

void MasterGameManager::OnApplicationQuit()
{
    if (!testMode)
        ServiceProvider::GetService<IEventAggregator>().Invoke(this, OnApplicationQuitEventArgs());
}

void MasterGameManager::SetSpawnParentTransformAsParent(SceneObject& object)
{
    object.SetParent(spawnablesParent.Get());
}

} // namespace Tovak
