#include "game/multiplayer/session/NetworkSession.h"
#include "game/multiplayer/session/NetworkTimerService.h"
#include "game/multiplayer/session/loading/NetworkReadyStateManager.h"
#include "game/multiplayer/session/loading/NetworkSceneSyncer.h"
#include "tests/game/multiplayer/session/Claimant.h"
#include "tests/game/multiplayer/session/PlayedMatch.h"

#include <gtest/gtest.h>

namespace Tovak {

namespace {

using Engine::Runner;
using Engine::World;
using Test::PlayedMatch;
using Type = MultiplayerStateType;
using Peer = PlayedMatch::Peer;

size_t AvatarsOf(Peer& peer)
{
    return peer.Do([](MultiplayerManager& manager) {
        return static_cast<size_t>(std::ranges::count_if(
            manager.PlayerObjects, [](const auto& avatar) { return static_cast<bool>(avatar.second); }));
    });
}

// The program ends without a word.
void Crash(Peer& peer)
{
    peer.sleeps = true;
    peer.line->Cut();
}

TEST(MatchFlowTest, EverybodyComesIntoTheSameArena)
{
    PlayedMatch match("FREE_FOR_ALL", 4);
    const auto seconds = match.UntilAll(Type::IN_GAME, 20);
    ASSERT_TRUE(seconds);
    EXPECT_LT(*seconds, 8);
    const auto mapOf = [](MultiplayerManager& manager) { return manager.SceneSyncer().SelectedMapInfo(); };
    std::set<int> teams;
    for (Peer* player : match.Players()) {
        EXPECT_EQ(player->Do(mapOf), match.Server().Do(mapOf));
        EXPECT_TRUE(match.Until([&] { return AvatarsOf(*player) == 4; }, 1));
        teams.insert(player->Do(
            [](MultiplayerManager& manager) { return int{manager.Session()->GetCurrentPlayerData().Team}; }));
    }
    EXPECT_EQ(teams.size(), 4u);
}

TEST(MatchFlowTest, WhoVanishesHoldsNobodyUp)
{
    for (const Type phase : {Type::IN_ROOM_FULL, Type::LOADING, Type::IN_GAME}) {
        PlayedMatch match("FREE_FOR_ALL", 3);
        ASSERT_TRUE(match.Until([&] { return match.Player(2).State() == phase; }, 20));
        Crash(match.Player(2));
        ASSERT_TRUE(match.UntilAll(Type::IN_GAME, 20));
        EXPECT_TRUE(match.Until([&] { return AvatarsOf(match.Player(1)) == 2; }, 15));
        EXPECT_FALSE(match.Player(1).IsOver());
    }
}

// The map never loads on this phone.
void HangInLoading(PlayedMatch& match, Peer& peer)
{
    const auto loads = [](MultiplayerManager& manager) {
        return manager.SceneSyncer().SelectedMapInfo() != nullptr;
    };
    ASSERT_TRUE(match.Until([&] { return peer.Do(loads); }, 20));
    peer.Do([](MultiplayerManager& manager) { manager.SceneSyncer().StopAllRoutines(); });
}

TEST(MatchFlowTest, WhoIsNeverReadyHasToGo)
{
    PlayedMatch match("FREE_FOR_ALL", 3);
    Peer& silent = match.Player(1);
    HangInLoading(match, silent);
    const auto seconds = match.Until([&] { return match.Player(2).State() == Type::IN_GAME; }, 60);
    ASSERT_TRUE(seconds);
    EXPECT_NEAR(*seconds, 31, 2);
    EXPECT_TRUE(silent.IsOver());
}

TEST(MatchFlowTest, WhoIsReadyEarlyIsRemembered)
{
    PlayedMatch match("FREE_FOR_ALL", 2);
    Peer& early = match.Player(1);
    ASSERT_TRUE(match.Until([&] { return match.Server().State() == Type::IN_ROOM_FULL; }, 20));
    early.Do([](MultiplayerManager& manager) { NetworkReadyStateManager::TellReady(*manager.GetRunner()); });
    HangInLoading(match, early);
    EXPECT_TRUE(match.Until([&] { return match.Player(2).State() == Type::IN_GAME; }, 20));
}

TEST(MatchFlowTest, WhoKeepsSayingThatHeIsReadyFillsNoLog)
{
    PlayedMatch match("FREE_FOR_ALL", 2);
    ASSERT_TRUE(match.Until([&] { return match.Server().State() == Type::IN_ROOM_FULL; }, 20));
    int lines = 0;
    const int listener = Engine::Log::AddListener([&lines](Engine::Log::Level, const std::string& line) {
        lines += line.starts_with("READY MANAGE ~ ");
    });
    for (int i = 0; i < 30; ++i) {
        match.Player(1).Do(
            [](MultiplayerManager& manager) { NetworkReadyStateManager::TellReady(*manager.GetRunner()); });
        match.Frame();
    }
    Engine::Log::RemoveListener(listener);
    EXPECT_EQ(lines, 2) << "of his first call";
}

TEST(MatchFlowTest, EachPlayerCountsOnce)
{
    PlayedMatch match("FREE_FOR_ALL", 3, 5);
    Peer &twice = match.Player(2), &absent = match.Player(3);
    absent.sleeps = true;
    const auto sessionOf = [](Peer& peer) {
        return peer.Do([](MultiplayerManager& manager) { return manager.Session(); });
    };
    ASSERT_TRUE(match.Until([&] { return sessionOf(twice) && sessionOf(twice)->PlayerCount == 2; }, 5));
    twice.Do([](MultiplayerManager& manager) { manager.Session()->AddPlayer(); });
    match.Until([] { return false; }, 1);
    EXPECT_EQ(sessionOf(match.Server())->PlayerCount, 2);
    EXPECT_FALSE(sessionOf(match.Server())->IsFull);
    // After the longest wait two are enough.
    EXPECT_TRUE(match.Until([&] { return twice.State() == Type::IN_GAME; }, 20));
    const auto team = [&] { return sessionOf(twice)->GetCurrentPlayerData().Team; };
    EXPECT_EQ(team(), 1);
    twice.Do([](MultiplayerManager& manager) { manager.Session()->AddPlayer(); });
    match.Until([] { return false; }, 1);
    EXPECT_EQ(team(), 1);
}

TEST(MatchFlowTest, NobodyPlaysInAnothersName)
{
    PlayedMatch match("FREE_FOR_ALL", 3, 5);
    const std::vector<Peer*> players = match.Players();
    for (size_t i = 0; i < players.size(); ++i)
        players[i]->Do([name = i == 2 ? "1" : std::to_string(i + 1)](MultiplayerManager&) {
            ServiceProvider::AddOrReplaceService<IAuthService>(std::make_shared<Tovak::Test::Claimant>(name));
        });
    ASSERT_TRUE(match.Until([&] { return players[0]->State() == Type::IN_GAME; }, 20));
    EXPECT_TRUE(players[2]->IsOver());
    const auto known = match.Server().Do(
        [](MultiplayerManager& manager) { return manager.Session()->ConnectedPlayerBackendIds(); });
    std::vector<std::string> names;
    for (const auto& [player, name] : known)
        names.push_back(name);
    EXPECT_EQ(names, (std::vector<std::string>{"1", "2"}));
}

// Over a bad line, and when it ends in the tick in which it began.
TEST(MatchFlowTest, EachCountdownEndsOnceForEverybody)
{
    PlayedMatch match("FREE_FOR_ALL", 2, 20, {.delay = 4, .uneven = 3, .loss = 0.1f});
    ASSERT_TRUE(match.UntilAll(Type::IN_GAME, 20));
    constexpr uint8_t Own = 9;
    std::map<Peer*, int> ends, others;
    const std::vector<Peer*> everybody{&match.Server(), &match.Player(1), &match.Player(2)};
    int expected = 0;
    for (const float seconds : {0.5f, 0.0f, 0.3f}) {
        for (Peer* peer : everybody)
            peer->Do([&, peer](MultiplayerManager& manager) { // binds the same ones again
                ITimerService& timers = *manager.CurrentNetworkTimerService();
                timers.RegisterTimer(Own, seconds, [&ends, peer] { ++ends[peer]; });
                timers.UpdateTimerCallbacks(Own, [&others, peer] { ++others[peer]; }, {});
            });
        match.Until([] { return false; }, 2);
        ++expected;
        for (Peer* peer : everybody) {
            EXPECT_EQ(ends[peer], expected);
            EXPECT_EQ(others[peer], expected);
            EXPECT_TRUE(peer->Do([](MultiplayerManager& manager) {
                return manager.CurrentNetworkTimerService()->TimerExists(Own);
            }));
        }
    }
}

TEST(MatchFlowTest, TooFewPlayersGoHome)
{
    PlayedMatch match("ONE_V_ONE", 2, 5);
    Crash(match.Player(2));
    const auto seconds = match.Until([&] { return match.Player(1).IsOver(); }, 30);
    ASSERT_TRUE(seconds);
    EXPECT_LT(*seconds, 7);
    EXPECT_TRUE(match.Server().IsOver());
    EXPECT_EQ(match.Player(1).told, std::vector{IMatchScreens::Failure::TOO_FEW});
}

TEST(MatchFlowTest, ADeadServerLetsEverybodyGo)
{
    for (const Type phase : {Type::IN_ROOM_FULL, Type::LOADING, Type::IN_GAME}) {
        PlayedMatch match("FREE_FOR_ALL", 2);
        ASSERT_TRUE(match.Until([&] { return match.Player(1).State() == phase; }, 20));
        Crash(match.Server());
        EXPECT_TRUE(match.Until([&] { return match.Player(1).IsOver() && match.Player(2).IsOver(); }, 15));
        EXPECT_EQ(match.Player(1).told, std::vector{IMatchScreens::Failure::IN_ROOM});
    }
}

TEST(MatchFlowTest, APlayerHoldsTheMatchUntilTheOthersAreGone)
{
    PlayedMatch match("SURVIVAL", 3, 20, {.delay = 1}, Engine::StartMode::HostOrClient);
    Peer& host = match.Server();
    for (Peer* player : {&host, &match.Player(1), &match.Player(2)})
        player->fights = true;
    ASSERT_TRUE(match.Until([&] { return AvatarsOf(match.Player(1)) == 3; }, 20));
    ASSERT_TRUE(match.UntilAll(Type::OUTRO, 400));
    for (Peer* player : {&host, &match.Player(1), &match.Player(2)})
        EXPECT_EQ(player->stats->GetCount(StatKey::ONLINE_MATCH_PLAYED), 1u);
    const auto isOver = [&] {
        return host.Do([](MultiplayerManager& manager) { return manager.GetRunner() == nullptr; });
    };
    EXPECT_TRUE(match.Until(isOver, 15));
}

class ModeTest : public testing::TestWithParam<std::pair<const char*, int>>
{
};

TEST_P(ModeTest, IsPlayedToItsResult)
{
    const auto& [mode, players] = GetParam();
    PlayedMatch match(mode, players);
    for (Peer* player : match.Players())
        player->fights = true;
    ASSERT_TRUE(match.UntilAll(Type::OUTRO, 400));
    const bool inTeams = match.Mode().TeamsCount != 0;
    std::map<int, int> teamAtPlace;
    for (Peer* player : match.Players()) {
        ASSERT_TRUE(player->result);
        const PlayerResultData& result = *player->result;
        EXPECT_EQ(result.isWin, result.position == 0);
        EXPECT_LT(result.position, inTeams ? 2 : players);
        const auto [known, isFirst] = teamAtPlace.emplace(result.position, result.team);
        EXPECT_TRUE(isFirst || (inTeams && known->second == result.team));
        EXPECT_EQ(player->stats->GetCount(StatKey::ONLINE_MATCH_PLAYED), 1u);
        EXPECT_EQ(player->stats->GetCount(StatKey::ONLINE_MATCH_WON), result.isWin ? 1u : 0u);
    }
    EXPECT_TRUE(match.Until([&] { return match.Server().IsOver(); }, 15));
}

INSTANTIATE_TEST_SUITE_P(All, ModeTest,
                         testing::Values(std::pair("ONE_V_ONE", 2), std::pair("THREE_V_THREE", 4),
                                         std::pair("FREE_FOR_ALL", 3), std::pair("SURVIVAL", 5)),
                         [](const auto& mode) { return std::string(mode.param.first); });

} // namespace

} // namespace Tovak
