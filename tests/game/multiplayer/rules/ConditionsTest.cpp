/*
 * Plays short scripted courses of a match against the conditions that end rounds and matches, and
 * compares who is reported with which place. The fixture starts a real server but fills its player
 * lists by hand, and events are raised directly on the managers. A course goes through Forget,
 * Seat, Init and Tell in that order, since conditions subscribe in Init and hear only what is told
 * afterwards. The managers live through all cases of a test, so subscriptions must be cleared
 * between them.
 */
#include "game/multiplayer/rules/KillsManager.h"
#include "game/multiplayer/rules/MatchResult.h"
#include "game/multiplayer/rules/NetworkInGameManager.h"
#include "game/multiplayer/rules/conditions/LastManStandingEndGameCondition.h"
#include "game/multiplayer/rules/conditions/LastTeamAliveRoundEndCondition.h"
#include "game/multiplayer/rules/conditions/LastTeamOnlineEndGameCondition.h"
#include "game/multiplayer/rules/conditions/RoundsWinEndGameCondition.h"
#include "game/multiplayer/rules/conditions/TeamKillCountEndGameCondition.h"
#include "game/multiplayer/session/NetworkSession.h"
#include "tests/game/multiplayer/session/PlayedMatch.h"

#include <gtest/gtest.h>

#include <sstream>

namespace Tovak {

namespace {

using Engine::PlayerRef;
using Conditions = std::vector<std::shared_ptr<EndGameCondition>>;

// A server on which players exist by name only, so that any course of a match can be told.
struct ConditionsTest : testing::Test
{
    ConditionsTest()
    {
        match.Until([this] { return match.Server().Do(SessionOf) != nullptr; }, 5);
        // The session must exist before this. From here on Instance() finds the server's managers,
        // and the guard is kept as a member so that this holds for the whole test.
        inside.emplace(match.Server().world);
        session = MultiplayerManager::Instance()->Session();
        MultiplayerManager::Instance()->SpawnMultiplayerManagers();
        referee = NetworkInGameManager::Instance();
    }
    static NetworkSession* SessionOf(MultiplayerManager& manager) { return manager.Session(); }

    // Without this, conditions of an earlier case would still be called, and their callbacks refer
    // to locals that are gone.
    void Forget() // the conditions of the last match
    {
        KillsManager::Instance()->OnKillRender.Clear();
        referee->OnRoundFinished.Clear();
    }
    // Players are numbered from 1 in the order given: {0, 1, 0} puts 1 and 3 in team 0 and 2 in
    // team 1. Both lists are filled, but a player who leaves is later taken only from the
    // session's.
    void Seat(const std::vector<int>& teams)
    {
        session->PlayerList.Clear();
        referee->PlayerListStatic.clear();
        uint32_t number = 0;
        for (const int team : teams) {
            NetworkPlayerData data;
            data.Team = static_cast<uint8_t>(team);
            session->PlayerList.Set({++number}, data);
            referee->PlayerListStatic[{number}] = data;
        }
    }

    // "1>2": 1 defeats 2, 0 is nobody; "-3": 3 leaves; "r0": team 0 wins a round.
    template <class OnLeft> void Tell(const std::string& course, OnLeft onLeft)
    {
        // Player numbers are read as single digits, so a course can name players up to 9. A
        // round's team is parsed as a whole number, which allows 255.
        std::istringstream events(course);
        for (std::string event; events >> event;)
            if (event[0] == 'r')
                referee->OnRoundFinished(static_cast<uint8_t>(std::stoi(event.substr(1))));
            else if (event[0] == '-') {
                const PlayerRef player{static_cast<uint32_t>(event[1] - '0')};
                // Removed before the conditions are told, so that they find the list without him.
                session->PlayerList.Remove(player);
                onLeft(player);
            } else
                KillsManager::Instance()->OnKillRender(
                    {{static_cast<uint32_t>(event[0] - '0')}, {static_cast<uint32_t>(event[2] - '0')}, 0});
    }

    // Who was reported, in order, with his place: "2:1 1:0!" when 1 won.
    std::string Play(const Conditions& conditions, const std::vector<int>& teams, const std::string& course)
    {
        Forget();
        Seat(teams);
        std::string reported;
        const auto onReached = [&](PlayerRef player, EndGameCondition&) {
            PlayerResultData result;
            result.player = player;
            result.team = session->PlayerList.Find(player).value_or(NetworkPlayerData()).Team;
            // Every condition works on the same result, in the order of the list, so a later one
            // can change what an earlier one wrote.
            for (const auto& condition : conditions)
                condition->GetPlayerResultData(result);
            reported += (reported.empty() ? "" : " ") + std::to_string(player.value) + ":" +
                        std::to_string(result.position) + (result.isWin ? "!" : "");
        };
        for (const auto& condition : conditions)
            condition->Init(referee, onReached);
        Tell(course, [&](PlayerRef player) {
            for (const auto& condition : conditions)
                condition->OnPlayerCountUpdated(0, player, false);
        });
        return reported;
    }

    Tovak::Test::PlayedMatch match{"SURVIVAL", 0, 1000};
    // Declared after the match, so it is destroyed first, while the server's world still exists.
    std::optional<Engine::World::Inside> inside;
    NetworkSession* session = nullptr;
    NetworkInGameManager* referee = nullptr;
};

// Paired with the second condition, so that the match also ends when only one team is left online.
// Kills does the same.
Conditions Rounds(int wins)
{
    const auto rounds = std::make_shared<RoundsWinEndGameCondition>();
    rounds->targetWins = wins;
    return {rounds, std::make_shared<LastTeamOnlineEndGameCondition>()};
}

Conditions Kills(uint16_t points)
{
    const auto kills = std::make_shared<TeamKillCountEndGameCondition>();
    kills->targetPoints = points;
    return {kills, std::make_shared<LastTeamOnlineEndGameCondition>()};
}

Conditions OneLife()
{
    return {std::make_shared<LastManStandingEndGameCondition>()};
}

} // namespace

TEST_F(ConditionsTest, EachEndsItsMatchAndPlacesThePlayers)
{
    const struct
    {
        const char* what;
        Conditions conditions;
        std::vector<int> teams;
        std::string course, reported;
    } cases[] = {
        {"first out, last place", OneLife(), {0, 1, 2, 3}, "1>2 0>4 1>3", "2:3 4:2 3:1 1:0!"},
        {"who leaves takes a place along", OneLife(), {0, 1, 2}, "-2 1>3", "3:1 1:0!"},
        {"the last other leaves", OneLife(), {0, 1}, "-1", "2:0!"},
        {"a corpse can't fall", OneLife(), {0, 1, 2}, "1>2 1>2", "2:2"},
        {"nobody came along", OneLife(), {0}, "", "1:0!"},

        {"two rounds", Rounds(2), {0, 1}, "r1 r0 r255 r1", "1:1 2:0!"},
        {"a walkover beats the score", Rounds(3), {0, 1}, "r1 -2", "1:0!"},
        {"a team goes on without one", Rounds(1), {0, 1, 0, 1}, "-1 r0", "2:1 3:0! 4:1"},

        {"most kills", Kills(2), {0, 1, 2}, "2>1 3>1 2>1", "1:2 2:0! 3:1"},
        {"a team adds up", Kills(2), {0, 1, 0, 1}, "1>2 3>2", "1:0! 2:1 3:0! 4:1"},
        {"the arena's kills count for nobody", Kills(1), {0, 1}, "0>1 0>2", ""},
        {"all others leave", Kills(5), {0, 1, 0}, "2>1 -2", "1:0! 3:0!"},
        {"one of many leaves", Kills(5), {0, 1, 2}, "-2", ""},
    };
    for (const auto& c : cases)
        EXPECT_EQ(Play(c.conditions, c.teams, c.course), c.reported) << c.what;
}

TEST_F(ConditionsTest, ARoundEndsWhenOneTeamIsLeft)
{
    // A winner of 255 means that no team is left. In "-2 0>4 0>1" team 0 stands alone once 4 has
    // fallen, and is reported again when 1 falls, as 3 still lives.
    const struct
    {
        std::vector<int> teams;
        std::string course, winners;
    } cases[] = {
        {{0, 1}, "1>2", "0 "},
        {{0, 1}, "1>2 2>1", "0 255 "}, // within one frame: the last word counts
        {{0, 1, 0, 1}, "1>2 1>2 4>1 3>4", "0 "},
        {{0, 1, 0, 1}, "-2 0>4 0>1", "0 0 "},
        {{0, 1, 2}, "1>2", ""},
    };
    for (const auto& c : cases) {
        Forget();
        Seat(c.teams);
        std::string winners;
        LastTeamAliveRoundEndCondition condition;
        condition.Init(referee, [&](uint8_t team) { winners += std::to_string(team) + " "; });
        Tell(c.course, [&](PlayerRef player) { condition.OnPlayerCountUpdated(0, player, false); });
        EXPECT_EQ(winners, c.winners) << c.course;
        winners.clear();
        // The condition isn't initialised again, so it must go on listening after its reset. The
        // teams are swapped, so that the winner 1 can only come from the new seating.
        Seat({1, 0});
        condition._Reset();
        Tell("1>2", [](PlayerRef) {});
        EXPECT_EQ(winners, "1 ") << "the next round";
    }
}

TEST_F(ConditionsTest, EqualTeamsAreOrderedAsPlayersKnowIt)
{
    // Ties follow no simple rule: {3, 3} keeps its order, but {5, 5, 7} gives 2, 1, 0, where a
    // stable sort would give 2, 0, 1. Replacing the sorting in Order with another can therefore
    // break these cases.
    const struct
    {
        std::vector<uint16_t> points;
        std::vector<uint8_t> order;
    } cases[] = {
        {{3, 3}, {0, 1}},       {{2, 3}, {1, 0}},       {{4, 4, 4}, {0, 1, 2}},       {{5, 5, 7}, {2, 1, 0}},
        {{3, 3, 5}, {2, 1, 0}}, {{1, 2, 2}, {1, 2, 0}}, {{5, 7, 5, 7}, {1, 3, 0, 2}},
    };
    for (const auto& c : cases) {
        std::vector<TeamKillCountEndGameCondition::TeamPoint> teams;
        for (const uint16_t points : c.points)
            teams.push_back({static_cast<uint8_t>(teams.size()), points});
        TeamKillCountEndGameCondition::Order(teams);
        std::vector<uint8_t> order;
        for (const auto& team : teams)
            order.push_back(team.Team);
        EXPECT_EQ(order, c.order);
    }
}

} // namespace Tovak
