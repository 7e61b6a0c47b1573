/*
 * Keeps two records of a match with one life each: who still stands, and who fell in which order.
 * Kills and departures both move a player from the first to the second through Lose, and his place
 * is worked out from the two. A kill also reports its target; after either, a single player left
 * over is reported too.
 */
#include "game/multiplayer/rules/conditions/LastManStandingEndGameCondition.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/multiplayer/rules/KillsManager.h"
#include "game/multiplayer/rules/MatchResult.h"
#include "game/multiplayer/session/IMatchScreens.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/multiplayer/session/NetworkSession.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

namespace {
const RegisterAsset<LastManStandingEndGameCondition> registration("LastManStandingEndGameCondition");
} // namespace

void LastManStandingEndGameCondition::Init(const Trackable* owner, PlayerHandler OnHasBeenReached)
{
    EndGameCondition::Init(owner, std::move(OnHasBeenReached));
    // Filled before IsReached is asked below, since an empty set would count as a finished match.
    for (const auto& [player, data] : MultiplayerManager::Instance()->Session()->PlayerList.Entries())
        activePlayers.insert(player);
    KillsManager::Instance()->OnKillRender.Add(this, &LastManStandingEndGameCondition::OnKill);
    // With one player or none the match is over as it begins. The loop runs over a copy, so it
    // stays valid should a report change the set.
    if (IsReached())
        for (const PlayerRef player : std::set(activePlayers))
            InvokePlayerEndConditionReached(player);
    if (auto* screens = Screens())
        screens->ShowPoints(true);
    ShowCount();
}

void LastManStandingEndGameCondition::OnKill(const KillData& kill)
{
    if (HasBeenReached || !kill.Target)
        return;
    if (!activePlayers.contains(kill.Target))
        return Log::Info("player killed " + kill.Target.Text() + " failed to find in active list!");
    // Lose comes before the report, so that a handler asking for his place finds him among the
    // fallen.
    Lose(kill.Target);
    InvokePlayerEndConditionReached(kill.Target);
    ReportLastMan();
    ShowCount();
}

// Who leaves has lost, but there is nobody to tell.
void LastManStandingEndGameCondition::OnPlayerCountUpdated(int, PlayerRef player, bool isNew)
{
    if (HasBeenReached || isNew)
        return;
    if (!activePlayers.contains(player))
        return Log::Info("Failed to find player in player Update in active " + player.Text());
    Lose(player);
    ShowCount();
    ReportLastMan();
}

void LastManStandingEndGameCondition::Lose(PlayerRef player)
{
    activePlayers.erase(player);
    // A player has one entry in the order, and the first one stands.
    if (std::ranges::find(playersLostOrdered, player) == playersLostOrdered.end())
        playersLostOrdered.push_back(player);
}

void LastManStandingEndGameCondition::ReportLastMan()
{
    if (activePlayers.size() == 1)
        InvokePlayerEndConditionReached(*activePlayers.begin());
}

void LastManStandingEndGameCondition::ShowCount() const
{
    if (auto* screens = Screens())
        screens->UpdatePoints(static_cast<uint16_t>(activePlayers.size()), true);
}

// Right when a player is reported, those active and those lost are all who play.
PlayerResultData LastManStandingEndGameCondition::GetPlayerResultData(PlayerResultData& data)
{
    // Places count from 0. When the first of four falls, 3 are active and 1 entry runs from his
    // own to the end: 3 + 1 - 1 = 3, the last place. The next gets 2 + 1 - 1 = 2. For the fallen,
    // isWin stays as it came in.
    const auto lost = std::ranges::find(playersLostOrdered, data.player);
    if (activePlayers.contains(data.player)) {
        data.isWin = true;
        data.position = 0;
    } else if (lost != playersLostOrdered.end())
        data.position = static_cast<uint8_t>(static_cast<long>(activePlayers.size()) +
                                             (playersLostOrdered.end() - lost) - 1);
    else {
        data.isWin = false;
        data.position = 10; // nobody knows him
    }
    return data;
}

void LastManStandingEndGameCondition::Describe(Fields& f)
{
    f("showUI", showUI);
}

} // namespace Tovak
