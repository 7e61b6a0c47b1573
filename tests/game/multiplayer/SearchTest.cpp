/*
 * Plays the search for an online match from the game's request to the backend's answer, and the
 * reporting of rank points after a match. Whole games run in their own worlds, against a server
 * started here or without one, and faults are injected into their client to delay, refuse or lose
 * answers. Each Player gathers what its searches brought, marked with the number of the search.
 * The tests compare that with what the backend says about its tickets and its leaderboard.
 */
#include "backend/Call.h"
#include "backend/HostConnection.h"
#include "backend/Operator.h"
#include "engine/log/Log.h"
#include "game/multiplayer/host/HostedMatch.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/search/BackendMatchmakingProvider.h"
#include "game/multiplayer/search/RankReports.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/online/account/OnlineErrorCode.h"
#include "tests/backend/World.h"
#include "tests/game/core/WholeGame.h"

#include <gmock/gmock.h>

#include <regex>

using namespace Tovak;
using testing::ElementsAre;

namespace {

// Must be the queue that the ONE_V_ONE mode searches in, because the tests use it to ask for
// tickets that the game created.
constexpr const char* Queue = "Q_1v1";

// A game at home, and what its searches have brought.
struct Player
{
    // The inner parentheses make this a comma expression: Answer has to run for the folder before
    // the game is built from it.
    explicit Player(const std::filesystem::path& folder, const std::string& server = "")
        : game((Test::WholeGame::Answer(folder), folder))
    {
        // Several games can live side by side in one test, so their world has to be entered before
        // Instance() is used.
        const Engine::World::Inside inside(game.world);
        // Done before the game runs to the hub, so that what it asks on the way already goes to
        // this server.
        if (!server.empty())
            BackendConnection::OpenServer(server);
        game.RunUntilIn(GameStateType::HUB);
        auto& manager = *MultiplayerManager::Instance();
        manager.CurrentGameModeConfig = Engine::Content::Get<GameModeConfig>("ONE_V_ONE");
        manager.AllGameModeConfigs = {manager.CurrentGameModeConfig};
        // The callback holds this, so a Player must stay where it was built. Only the latest
        // status is kept.
        Provider().OnPollingTicketStatus.Add(&manager,
                                             [this](BackendTicketStatus status) { this->status = status; });
    }
    static BackendMatchmakingProvider& Provider() { return *BackendMatchmakingProvider::Instance(); }
    static Backend::Client& Client() { return BackendConnection::Client(); }

    void Search(int number = 1)
    {
        const Engine::World::Inside inside(game.world);
        // Forgets the status of the search before, or RunUntil could be satisfied by it at once.
        status.reset();
        // The number is copied into both callbacks, so a late answer still shows which search it
        // belongs to.
        const auto found = [this, number](const std::string& session) {
            heard.push_back(std::to_string(number) + " " + session);
        };
        const auto failed = [this, number](int code) {
            heard.push_back(std::to_string(number) + " " + NameOfCode(code));
        };
        Provider().EnterMatchMaking(*MultiplayerManager::Instance()->CurrentGameModeConfig, found, failed);
    }
    bool RunUntil(BackendTicketStatus wanted)
    {
        // An empty status equals no wanted value, so this also waits for the first one to arrive.
        return game.RunUntil([&] { return status == wanted; });
    }

    Test::WholeGame game;
    std::optional<BackendTicketStatus> status;
    std::vector<std::string> heard;
};

struct SearchTest : testing::Test
{
    // Belongs to the fixture, so it outlives the games and servers that a test body puts into it.
    TemporaryFolder folder;
};

} // namespace

// One of them comes much later than the other.
TEST_F(SearchTest, TwoPlayersAreSentToOneServer)
{
    RunningServer backend(folder.path / "backend.db");
    const std::string address = "http://127.0.0.1:" + std::to_string(backend.port);
    // Written into the same database that the running server uses, which is how the server comes
    // to know the key.
    const std::string key = Backend::Operator(folder.path / "backend.db").CreateServerKey("test");
    Player ann(folder.path / "ann", address), ben(folder.path / "ben", address);
    ann.Search();
    ASSERT_TRUE(ann.RunUntil(BackendTicketStatus::WAITING_FOR_PLAYERS));
    ann.game.Pass(15);
    ben.Search();

    const auto server = Backend::Client::Remote(address);
    server->UseServerKey(key);
    const auto isServerWanted = [](const Player& player) {
        return player.status == BackendTicketStatus::WAITING_FOR_SERVER;
    };
    bool isOpen = false;
    // The backend forms its matches now and then, by its own clock.
    const auto latest = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    // Neither game may stand still while the other one runs, so both get a short turn in every
    // round.
    while (std::chrono::steady_clock::now() < latest && (ann.heard.empty() || ben.heard.empty())) {
        for (Player* player : {&ann, &ben})
            player->game.RunUntil([] { return false; }, 1);
        // The host offers its places only when both players are waiting for a server, and only
        // once.
        if (isOpen || !isServerWanted(ann) || !isServerWanted(ben))
            continue;
        Backend::MatchesToStart matches;
        Backend::HostConnection(address, key).OfferPlaces({"127.0.0.1", {47001}, "Home", 47000}, matches);
        ASSERT_EQ(matches.matches.size(), 1u);
        const Backend::MatchToStart& match = matches.matches[0];
        EXPECT_EQ(match.mode, "ONE_V_ONE");
        // Only after the match is reported open do the players hear of it. The session that they
        // get is made of this address and port.
        EXPECT_EQ(Ask(*server, Backend::MatchIsOpenRequest{match.matchId, "127.0.0.1", match.port}), 0);
        isOpen = true;
    }
    // Exactly one entry each: the same session for both, told once.
    EXPECT_THAT(ann.heard, ElementsAre("1 s_127.0.0.1_47001"));
    EXPECT_THAT(ben.heard, ElementsAre("1 s_127.0.0.1_47001"));
}

// The backend's answer to the first one's end comes after the second one has begun.
TEST_F(SearchTest, ASearchThatWasCancelledDoesNotEndTheNext)
{
    Player player(folder.path);
    player.Search(1);
    ASSERT_TRUE(player.RunUntil(BackendTicketStatus::WAITING_FOR_PLAYERS));
    const Engine::World::Inside inside(player.game.world);
    // Holds back the cancellation, so that the second search starts while the first is still being
    // ended.
    Player::Client().Inject(
        {.operation = Backend::OperationOf<Backend::CancelAllMatchTicketsRequest>, .delay = 30});
    Player::Provider().CancelAllTickets();
    player.Search(2);
    EXPECT_TRUE(player.RunUntil(BackendTicketStatus::WAITING_FOR_PLAYERS));
    player.game.Pass(5);
    // Neither search may report anything: the first was given up, and the second still waits for a
    // player.
    EXPECT_THAT(player.heard, ElementsAre());
}

TEST_F(SearchTest, TellsOnceWhyItFailed)
{
    struct Case
    {
        Backend::Fault fault;
        std::vector<std::string> heard;
    };
    // Two refused calls in a row are made good by a third try, and nothing is heard. Three are too
    // many and give one message. For the regions its name is the same kind of failure whatever the
    // code; for creating a ticket it follows the code, as 3003 gives NotAllowed.
    const Case cases[] = {
        {{.operation = Backend::OperationOf<Backend::GetRegionsRequest>, .calls = 2, .code = 1123}, {}},
        {{.operation = Backend::OperationOf<Backend::GetRegionsRequest>, .calls = 3, .code = 1123},
         {"1 QoSFailedToFetchLatencies"}},
        {{.operation = Backend::OperationOf<Backend::CreateMatchTicketRequest>, .calls = 2, .code = 1123},
         {}},
        {{.operation = Backend::OperationOf<Backend::CreateMatchTicketRequest>, .calls = 3, .code = 3003},
         {"1 NotAllowed"}},
        {{.operation = Backend::OperationOf<Backend::GetMatchTicketRequest>, .code = 1123},
         {"1 ServiceUnavailable"}},
    };
    Player player(folder.path);
    const Engine::World::Inside inside(player.game.world);
    std::string ticketId; // of the latest search
    // The id is taken from the log line about polling. The listener writes to locals of this test,
    // so it has to be removed before they go.
    const int listener = Engine::Log::AddListener([&](Engine::Log::Level, const std::string& text) {
        std::smatch found;
        if (std::regex_search(text, found, std::regex("polling ticket .* ID : ([0-9a-f]+)")))
            ticketId = found[1];
    });
    for (const Case& each : cases) {
        player.heard.clear();
        // Faults that the last case didn't use up would otherwise strike this one.
        Player::Client().ClearFaults();
        Player::Client().Inject(each.fault);
        player.Search();
        player.game.Pass(30);
        EXPECT_EQ(player.heard, each.heard) << NameOf(*each.fault.operation);
        // A search that fails here ends before any status arrives, and one that recovers has got
        // at least one.
        EXPECT_EQ(player.status.has_value(), each.heard.empty());
        // A search that recovered is still running and must be ended before the next case. One
        // that failed is left alone, so that the end of the test can see whether the game withdrew
        // its ticket.
        if (each.heard.empty())
            Player::Provider().CancelAllTickets();
    }
    Engine::Log::RemoveListener(listener);
    // Lets the cancellation of the last ticket get through. That ticket was created, but polling
    // it failed.
    player.game.Pass(1);
    // Nobody is sent to a match that he no longer waits for.
    EXPECT_EQ(Ask(Player::Client(), Backend::GetMatchTicketRequest{ticketId, Queue}).reply.status,
              "Canceled");
}

// The backend knows a ticket of which her game never heard.
TEST_F(SearchTest, NobodyIsMatchedWithATicketWhoseAnswerWasLost)
{
    RunningServer backend(folder.path / "backend.db");
    const std::string address = "http://127.0.0.1:" + std::to_string(backend.port);
    // Ben is a bare client without a game, so nothing but this test asks about his ticket.
    const auto ben = Backend::Client::Remote(address);
    const auto self = Ask(*ben, Backend::SignInWithDeviceRequest{"ben", true}).reply;
    const std::string ticket =
        Ask(*ben, Backend::CreateMatchTicketRequest{Queue, 60, self.entityKey, {}, 0}).reply.ticketId;
    Player ann(folder.path / "ann", address);
    const Engine::World::Inside inside(ann.game.world);
    // All three tries to create a ticket are carried out, but their answers get lost, so her
    // search fails while the backend holds tickets for her.
    Player::Client().Inject({.operation = Backend::OperationOf<Backend::CreateMatchTicketRequest>,
                             .calls = 3,
                             .answerLost = true});
    ann.Search();
    ASSERT_TRUE(ann.game.RunUntil([&] { return !ann.heard.empty(); }));
    const auto isAlone = [&] {
        return Ask(*ben, Backend::GetMatchTicketRequest{ticket, Queue}).reply.status == "WaitingForPlayers";
    };
    // Her game keeps running so that it can clear away what it left behind. Ben must then be
    // waiting for players, not paired with somebody who will never come.
    EXPECT_TRUE(ann.game.RunUntil(isAlone, 300));
}

// The backend is away when the match ends, the host that began it dies, its next one has a wrong key, one
// answer gets lost, and one player has left for ever.
TEST_F(SearchTest, RankPointsOutliveTheirMatchAndCountOnce)
{
    const std::string database = folder.path / "backend.db", waiting = folder.path / "rank-points";
    auto backend = std::make_unique<RunningServer>(database);
    const std::string key = Backend::Operator(database).CreateServerKey("test");
    // Works on the database itself, so it needs no running server and serves both before and after
    // the restart.
    const auto ann = Backend::Client::Embedded(database);
    const auto signIn = [&ann](const char* device) {
        return Ask(*ann, Backend::SignInWithDeviceRequest{device, true}).reply.playerId;
    };
    const std::string ben = signIn("ben"), playerId = signIn("ann");
    const auto connection = [&] {
        return Backend::HostConnection("http://127.0.0.1:" + std::to_string(backend->port), key);
    };
    // Made while the server still runs, because connection() reads the port from it. It then leads
    // to a server that is gone.
    const Backend::HostConnection before = connection();
    backend.reset();
    {
        // Static, so the mode is still registered when the second match begins further down.
        static const RegisterHostedMode mode("SilentMode", [](HostedMatch&) {});
        const RankReports reports(waiting);
        Engine::World server;
        HostedMatch::Begin({{"match", "SilentMode", 47001, {playerId, ben}}, "127.0.0.1", 1000, waiting});
        RankReports::Add(ben, 10, RankName::MP_RANK_3V3);
        RankReports::Add(playerId, 30, RankName::MP_RANK_3V3);
        // No account has this id. His points must neither get a row nor stay in the folder for
        // ever.
        RankReports::Add("0", 20, RankName::MP_RANK_3V3);
        // With the backend away the reports stay in the folder, where the next RankReports finds
        // them after this one is gone.
        EXPECT_FALSE(reports.Send(before));
    }
    backend = std::make_unique<RunningServer>(database);
    const std::string address = "http://127.0.0.1:" + std::to_string(backend->port);
    EXPECT_FALSE(RankReports(waiting).Send(Backend::HostConnection(address, "wrong")));
    // Stands for a delivery whose answer was lost: the points arrive here, but the folder still
    // holds them. Sent again for the same match, they must not count twice.
    connection().AddRankPoints({"MP_RANK_3V3", ben, 10, "match"});
    // The second round finds nothing left to send, which is a success too.
    for (int times = 0; times < 2; ++times)
        EXPECT_TRUE(RankReports(waiting).Send(connection()));
    {
        Engine::World server; // of a match that can't write
        BackendConnection::OpenServer(address);
        BackendConnection::Client().UseServerKey(key);
        // The folder doesn't exist, so these points can't wait on disk and have to go through the
        // connection opened above.
        HostedMatch::Begin({{"later", "SilentMode", 47001, {ben}}, "127.0.0.1", 1000, waiting + "/missing"});
        RankReports::Add(ben, 5, RankName::MP_RANK_3V3);
    }
    const auto rows = Ask(*ann, Backend::GetLeaderboardRequest{"MP_RANK_3V3"}).reply.rows;
    ASSERT_EQ(rows.size(), 2u);
    // Ann has her 30 once. Ben has 10 from the first match, though it was sent twice, and 5 from
    // the later one.
    EXPECT_EQ(rows[0].value, 30);
    EXPECT_EQ(rows[1].value, 15);
    EXPECT_TRUE(std::filesystem::is_empty(waiting));
}
