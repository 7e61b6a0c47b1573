/*
 * Runs the match on each peer. On entry it hooks itself to the in-match manager and the network
 * events, shows the fight screen and begins the countdown when that screen calls back. The end of
 * the countdown switches the spawners on and starts play, and OnRoundStart runs the countdown
 * again. Callbacks can arrive late, so isActive, gameHasFinished and countdownFinishedCalled
 * decide whether they still count. The way out is OUTRO when the manager allows it or when a
 * shutdown follows a result; any other shutdown goes to ReturnToHub.
 */
#include "game/multiplayer/session/states/InGameMultiplayerState.h"

#include "engine/content/EnumNames.h"
#include "engine/log/Log.h"
#include "game/core/TypeName.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/owned/Weapon.h"
#include "game/multiplayer/avatar/pickups/NetworkSpawner.h"
#include "game/multiplayer/avatar/weapons/NetworkPlayerInventory.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/rules/NetworkInGameManager.h"
#include "game/multiplayer/session/NetworkEventsDispatcher.h"
#include "game/multiplayer/session/NetworkSession.h"
#include "game/multiplayer/session/NetworkTimerService.h"
#include "game/online/analytics/IGameAnalyticsService.h"
#include "game/ui/framework/navigator/IUIScreenController.h"

#include <cmath>
#include <limits>

using namespace Engine;

namespace Tovak {

namespace {

constexpr uint8_t GameCountDown = Constants::StartGameCountdownTimerHandle;

// Slots without a weapon and UNARMED ones are left out, so a player with bare hands yields an
// empty list.
std::vector<std::string> WeaponTypesOf(const NetworkObject& avatar)
{
    std::vector<std::string> types;
    for (const auto& slot : avatar.Find<NetworkPlayerInventory>()->EquipedWeaponSlots())
        if (const auto weapon = slot->weapon; weapon && weapon->WeaponData->SubType != WeaponSubType::UNARMED)
            types.emplace_back(NameOf(weapon->WeaponData->SubType));
    return types;
}

} // namespace

InGameMultiplayerState::InGameMultiplayerState(float countdownDuration, float countdownStartDelay,
                                               MultiplayerManager& manager,
                                               MultiplayerStateMachine& stateMachine)
    : MultiplayerState(manager, stateMachine), countdownDuration(countdownDuration),
      countdownStartDelay(countdownStartDelay)
{
}

void InGameMultiplayerState::OnEnter()
{
    gameHasFinished = false;
    Runner& runner = *multiplayerManager.GetRunner();
    Log::Info("On enter in game mp state " + std::to_string(runner.Tick()) + " player count " +
              std::to_string(multiplayerManager.Session()->PlayerCount));
    Announce(MultiplayerStateType::IN_GAME);
    countdownFinishedCalled = false;
    isActive = true;
    config = Mode();
    ReportStart();
    // The server alone sets up the spawners, each one if the mode has a config for it.
    if (runner.IsServer()) {
        if (config->BulletsSpawnConfig)
            multiplayerManager.BulletSpawner->Init(config->BulletsSpawnConfig, runner);
        if (config->EffectsSpawnConfig)
            multiplayerManager.EffectsSpawner->Init(config->EffectsSpawnConfig, runner);
    }

    NetworkInGameManager& match = *NetworkInGameManager::Instance();
    match.OnMatchResult.Add(this, &InGameMultiplayerState::OnMatchResult);
    match.OnGameFinished.Add(this, &InGameMultiplayerState::OnEndConditionReached);
    match.OnCanExitGame.Add(this, &InGameMultiplayerState::OnCanExitGame);
    match.OnRoundStart.Add(this, &InGameMultiplayerState::OnRoundStart);
    match.OnRoundFinished.Add(this, &InGameMultiplayerState::OnRoundFinished);
    NetworkEventsDispatcher& events = *NetworkEventsDispatcher::Instance();
    events.OnShutDownEvent.Add(this, &InGameMultiplayerState::OnRunnerShutdownHandler);
    events.OnPlayerLeftEvent.Add(this, &InGameMultiplayerState::OnPlayerLeftHandler);
    // The callback may come after the state was left or the match decided, which is why
    // InitCountdown checks both flags again.
    Screens().ShowFight([this] { InitCountdown(); });
}

void InGameMultiplayerState::OnExit()
{
    isActive = false;
    ActivateSpawners(false);
    // The manager may be gone by the time the state is left, so unlike in OnEnter the instance is
    // tested first.
    if (NetworkInGameManager* match = NetworkInGameManager::Instance()) {
        match->OnMatchResult.RemoveAllOf(this);
        match->OnGameFinished.RemoveAllOf(this);
        match->OnCanExitGame.RemoveAllOf(this);
        match->OnRoundStart.RemoveAllOf(this);
        match->OnRoundFinished.RemoveAllOf(this);
    }
    IgnoreRunner();
}

void InGameMultiplayerState::ReportStart() const
{
    auto* analytics = ServiceProvider::FindService<IGameAnalyticsService>();
    if (!analytics)
        return;
    std::vector<std::string> weapons;
    // A missing avatar or an exception leaves the list empty, and the start of the match is
    // reported all the same.
    try {
        if (NetworkObject* own = multiplayerManager.OwnAvatar())
            weapons = WeaponTypesOf(*own);
    } catch (...) {
        Log::Failure("Failed to find weapon types to report!", std::current_exception());
    }
    analytics->OnStartMP(std::string(NameOf(config->GameModeType)), weapons);
}

void InGameMultiplayerState::ActivateSpawners(bool active) const
{
    for (const auto& spawner : {multiplayerManager.BulletSpawner, multiplayerManager.EffectsSpawner})
        if (spawner)
            spawner->Activate(active);
}

// The countdown

void InGameMultiplayerState::InitCountdown()
{
    if (gameHasFinished)
        return;
    Log::Info("Init countdown game start");
    if (!isActive)
        return;
    StartCountdown();
    const bool exists = Service<ITimerService>().TimerExists(GameCountDown);
    const float remaining = Service<ITimerService>().GetTimerRemainingTime(GameCountDown);
    // The largest int makes any whole second count as lower than the one shown last.
    remaingCountdownTime = std::numeric_limits<int>::max();
    if (exists && remaining <= 0) {
        Log::Info("count down B"); // it ended before this peer's screen was there
        return OnCountdownFinished();
    }
    Log::Info("count down A");
    // With no timer to read, the full duration is shown. A peer whose screen appears with 2.6
    // seconds left begins at 3.
    ShowCountdown(exists ? remaining : countdownDuration);
}

void InGameMultiplayerState::StartCountdown()
{
    // Lowered for each new countdown; left up from the round before, it would make
    // OnCountdownFinished ignore the end of this one.
    countdownFinishedCalled = false;
    Service<ITimerService>().RegisterTimer(
        GameCountDown, countdownDuration, [this] { OnCountdownFinished(); },
        [this](float remaining) { OnCountdownUpdated(remaining); });
}

void InGameMultiplayerState::ShowCountdown(float seconds)
{
    Screens().EnableCountdown(true);
    UpdateCountDownText(static_cast<int>(std::nearbyint(seconds)));
}

void InGameMultiplayerState::UpdateCountDownText(int remaingTime)
{
    remaingCountdownTime = remaingTime;
    Screens().UpdateCountdown(remaingTime);
}

void InGameMultiplayerState::OnCountdownUpdated(float remainingTime)
{
    // Rounds to the nearest second and writes only when the number falls: with 3 on the screen,
    // 2.8 gives 3 and is skipped, while 2.4 gives 2 and is shown.
    const int seconds = static_cast<int>(std::nearbyint(remainingTime));
    if (isActive && !gameHasFinished && seconds < remaingCountdownTime)
        UpdateCountDownText(seconds);
}

void InGameMultiplayerState::OnCountdownFinished()
{
    // Both the timer and InitCountdown can lead here, and the first call wins. The exchange stands
    // last, so a call refused by the other two flags does not use up the one finish.
    if (!isActive || gameHasFinished || std::exchange(countdownFinishedCalled, true))
        return;
    NetworkSession& session = *multiplayerManager.Session();
    Log::Info("ON count down finished " + std::to_string(session.PlayerCount));
    Screens().EnableCountdown(false);
    // A missing fight screen is logged but does not hold up the match.
    if (!Screens().IsFightShown()) {
        const IUIScreenController* top = Screens().Current().Get();
        Log::Error("In game ui is not activated yet! " + (top ? FullNameOf(typeid(*top)) : ""));
    }
    ActivateSpawners(true);
    NetworkInGameManager& match = *NetworkInGameManager::Instance();
    match.Init(config, session);
    match.StartPlay();
}

// The match

void InGameMultiplayerState::OnRoundStart()
{
    if (!isActive)
        return;
    StartCountdown();
    // Puts the last shown second back to the full duration. After the previous countdown it is
    // low, and OnCountdownUpdated would find no smaller number to show.
    ShowCountdown(countdownDuration);
}

void InGameMultiplayerState::OnRoundFinished(uint8_t)
{
    // The spawners stay off between rounds until OnCountdownFinished switches them on again.
    if (isActive)
        ActivateSpawners(false);
}

void InGameMultiplayerState::OnMatchResult(const MatchResult&)
{
    // The state is not left yet, as that waits for OnCanExitGame; the flag keeps a countdown from
    // updating the screen or starting play.
    gameHasFinished = true;
}

void InGameMultiplayerState::OnCanExitGame()
{
    stateMachine.ChangeState(MultiplayerStateType::OUTRO);
}

void InGameMultiplayerState::OnPlayerLeftHandler(Runner&, PlayerRef player)
{
    multiplayerManager.RemovePlayerObject(player);
}

void InGameMultiplayerState::OnRunnerShutdownHandler(Runner&, EndReason reason)
{
    Log::Info("OnRunner shutdown!");
    Screens().HideFight();
    // The server may close in the moments between the result and the way out.
    if (const NetworkInGameManager* match = NetworkInGameManager::Instance(); match && match->MatchResult)
        return stateMachine.ChangeState(MultiplayerStateType::OUTRO);
    ReturnToHub(reason);
}

} // namespace Tovak
