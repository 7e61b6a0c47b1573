#include "game/campaign/levels/FightInGameState.h"

#include "engine/scene/World.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/ITutorialService.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/levels/PauseMenu.h"
#include "game/campaign/markers/DockObstacle.h"
#include "game/campaign/spawning/BaseSpawner.h"
#include "game/campaign/spawning/SpawnerConfig.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/IEventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/PlayerInventory.h"
#include "game/online/SaveProgress.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/hud/IInGameUIService.h"
#include "game/ui/screens/result/IResultUIservice.h"

using namespace Engine;

namespace Tovak {

FightInGameState::FightInGameState(InGameStateMachine& stateMachine, bool isBoss)
    : stateMachine(stateMachine), routinesHandler(CoroutinesHandler::Create(isBoss ? "Arena" : "Sub-map")),
      isBoss(isBoss)
{
}

void FightInGameState::Dispose()
{
    if (routinesHandler)
        routinesHandler->Dispose();
}

void FightInGameState::OnEnter()
{
    gameHasEnded = false;
    isActive = true;
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnDazuDeathEventArgs>(this);
    events.Subscribe<OnApplicationPauseEventArgs>(this);
    events.Subscribe<OnWaitingForRevivalEventArgs>(this);
    events.Subscribe<OnRevivalEventArgs>(this);
    auto& hud = Service<IInGameUIService>();
    const bool isTutorial = !Service<ITutorialService>().FirstLevelTutorialPassed();
    hud.InitInGameUI(GameMode::SINGLEPLAYER, isBoss, isTutorial);
    hud.UpdateProgressBar(Service<IMapsManagerService>().CurrentSubMapIndex());
    InitSpawners();
}

void FightInGameState::OnExit()
{
    auto& events = Service<IEventAggregator>();
    events.Unsubscribe<OnDazuDeathEventArgs>(this);
    events.Unsubscribe<OnApplicationPauseEventArgs>(this);
    events.Unsubscribe<OnWaitingForRevivalEventArgs>(this);
    events.Unsubscribe<OnRevivalEventArgs>(this);
    // A countdown that ran on would start the play of whatever comes next.
    routinesHandler->StopAllRoutines();
    Service<IInGameUIService>().EnableCountdownTxt(false, true, false);
    waitingForRevival.Release();
    isActive = false;
    events.Invoke(this, OnSubMapExit{isBoss});
}

std::vector<WeaponSubType> FightInGameState::WeaponsInHand()
{
    const auto& inventory = *Service<IMasterManagerService>().Dazu()->Find<PlayerInventory>();
    std::vector<WeaponSubType> types;
    for (const auto& slot : inventory.EquipedWeaponSlots())
        if (slot->AllowedType != WeaponSubType::UNARMED && slot->AllowedType != WeaponSubType::NONE)
            types.push_back(slot->AllowedType);
    return types;
}

void FightInGameState::InitSpawners() const
{
    const std::vector<WeaponSubType> allowedBullets = WeaponsInHand();
    const auto map = Service<IMapsManagerService>().ActiveMapInfo();
    for (BaseSpawner* spawner : std::vector(Service<ITracker<BaseSpawner>>().GetAll()))
        for (const auto& config : map->spawnConfigs)
            if (config->targetSpawerID == spawner->SpawnerID())
                spawner->Init(*config, allowedBullets);
}

Routine FightInGameState::Count(bool inRealTime)
{
    for (int i = 3; i >= 0; --i) {
        Service<IInGameUIService>().UpdateCountdownTxt(i, true);
        if (inRealTime)
            co_await StandingSecond();
        else
            co_await Seconds(1);
    }
    Service<IInGameUIService>().EnableCountdownTxt(false, true, false);
}

// The settings may be opened meanwhile, and hold the count.
Routine FightInGameState::StandingSecond()
{
    for (float left = 1; left > 0;) {
        co_await NextFrame();
        if (!PauseMenu::IsOpen())
            left -= World::Get().GetTime().UnscaledDelta();
    }
}

void FightInGameState::StartPlay()
{
    Service<IEventAggregator>().Invoke(this, OnMapStarPlayEventArgs{isBoss});
    DockObstacle::EnableAll(true);
}

void FightInGameState::Handler(const void*, const OnWaitingForRevivalEventArgs&)
{
    waitingForRevival.Hold();
}

void FightInGameState::Handler(const void*, const OnRevivalEventArgs&)
{
    routinesHandler->StartRoutine(CountAfterRevival());
}

Routine FightInGameState::CountAfterRevival()
{
    Service<IInGameUIService>().EnableCountdownTxt(true, false, true);
    Service<IEventAggregator>().Invoke(this, OnMapCountDownStartEventArgs());
    co_await Count(true);
    waitingForRevival.Release();
    OnPlayGoesOn();
}

void FightInGameState::Handler(const void*, const OnDazuDeathEventArgs&)
{
    if (!isActive || gameHasEnded) // a fallen boss decided it already
        return;
    gameHasEnded = true;
    waitingForRevival.Release();
    OnDefeat();
    const auto& maps = Service<IMapsManagerService>();
    auto& result = Service<IResultUIservice>();
    result.InitFailResult(maps.SelectedLevelIndex(), maps.ActiveMapInfo());
    ScreensActivityTracker::Instance()->MoveForward(
        {.targetScreen = result.Controller(), .playNewFeedbacksIn = true});
    SaveProgress();
}

void FightInGameState::Handler(const void*, const OnApplicationPauseEventArgs& e)
{
    if (!e.IsPause && !e.IsAd && !gameHasEnded && IsPausable() &&
        Service<ITutorialService>().AllTutorialPassed())
        PauseMenu::Open();
}

} // namespace Tovak
