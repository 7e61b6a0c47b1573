/*
 * Turns button presses and finished stages into changes of the game's state. The ways to a map end
 * in Load, which leaves the map and two flags on the state machine's blackboard and then switches
 * to the loading state; multiplayer and the hub state are entered directly. While a map is
 * loading, requests for another state are dropped.
 */
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/ITutorialService.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/maps/LevelData.h"
#include "game/combat/IAttackable.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/flow/MasterGameManager.h"
#include "game/multiplayer/session/MultiplayerManager.h"

// The master game manager's answers to the screens' buttons: from one of the game's states to another.
namespace Tovak {

// A map that is on its way arrives: a second press must not start another beside it.
bool MasterGameManager::IsLoading() const
{
    // The type counts only once there is a current state; before that the answer is no.
    return stateMachine.currentState && stateMachine.currentStateType == GameStateType::LOADING;
}

void MasterGameManager::Load(std::shared_ptr<MapInfo> mapInfo, bool isReplay)
{
    // Stands before the check for a map, so a null map throws only when nothing is loading.
    if (IsLoading())
        return;
    if (!mapInfo)
        throw std::logic_error("There is no map to load");
    // The values are written before the change of state so that they are in place when the loading
    // state is entered.
    stateMachine.SetBlackBoardValue(NEXT_MAP_INFO_KEY, std::move(mapInfo));
    stateMachine.SetBlackBoardValue(IS_REPLAY_KEY, isReplay);
    stateMachine.SetBlackBoardValue(ONLY_BOSS_SUB_MAP, onlyBossSubMap);
    stateMachine.ChangeState(GameStateType::LOADING);
}

// Without the combat tutorial the player is sent there; with it but without the first level's
// tutorial he gets the campaign's level 0, and with both the hub.
void MasterGameManager::OnStartButton()
{
    Service<IStatsService>().Report(StatKey::GAME_OPENED, 1);
    const auto& tutorial = Service<ITutorialService>();
    if (!tutorial.CombatTutorialPassed())
        Load(combatTutorialMapInfo, false);
    else if (tutorial.FirstLevelTutorialPassed())
        Load(hubMapInfo, false);
    else
        Load(Service<IMapsManagerService>().GetLevelDataFromIndex(0)->mapInfo, false);
}

void MasterGameManager::OnMapInfoSelected(std::shared_ptr<MapInfo> mapInfo)
{
    Load(std::move(mapInfo), false);
}

void MasterGameManager::OnNextButton()
{
    // The test in Load would come too late here: each extra press would already have moved the
    // selected level on by one.
    if (IsLoading())
        return;
    auto& maps = Service<IMapsManagerService>();
    maps.SetSelectedLevelIndex(maps.SelectedLevelIndex() + 1);
    OnMapInfoSelected(maps.GetSelectedMapInfo());
}

void MasterGameManager::OnReplay()
{
    // Takes the active map and not the selected one, and is the only caller here to mark the load
    // as a replay.
    Load(Service<IMapsManagerService>().ActiveMapInfo(), true);
}

void MasterGameManager::OnReturnToHubButtonHandler()
{
    Load(hubMapInfo, false);
}

void MasterGameManager::OnCombatTutorialFinished()
{
    const auto& tutorial = Service<ITutorialService>();
    Load(tutorial.FirstLevelTutorialPassed() ? hubMapInfo : tutorial.TutorialMapInfo(), false);
}

void MasterGameManager::OnMPGameModeSelected(std::shared_ptr<GameModeConfig> mode)
{
    // Keeps a map that is loading from being left halfway, and the mode on the blackboard from
    // being replaced meanwhile.
    if (IsLoading())
        return;
    stateMachine.SetBlackBoardValue(GAME_MODE_CONFIG_KEY, std::move(mode));
    stateMachine.ChangeState(GameStateType::MULTIPLAYER);
}

void MasterGameManager::OnMultiAgainButton()
{
    // Starts the mode that the multiplayer manager still holds, so that manager must exist by now.
    OnMPGameModeSelected(multiplayer.manager->CurrentGameModeConfig);
}

void MasterGameManager::GoToHubState()
{
    if (!IsLoading())
        stateMachine.ChangeState(GameStateType::HUB);
}

void MasterGameManager::ReviveDazu()
{
    // With no hero, or one that has no IAttackable, nothing happens.
    if (auto* attackable = dazu ? dazu->Find<IAttackable>() : nullptr)
        attackable->Revive();
}

} // namespace Tovak
