#include "game/online/MatchEntrance.h"
#include "backend/Call.h"
#include "game/online/BackendConnection.h"
#include "game/online/account/BackendAuthService.h"
#include "tests/backend/World.h"
#include "tests/engine/Match.h"

#include <gtest/gtest.h>

#include <thread>

using namespace Tovak;
using Engine::EndReason;
using Engine::StartMode;

namespace {

// Games on one backend, which meet over the loopback: in real time.
struct MatchEntranceTest : testing::Test
{
    struct Game
    {
        Engine::World world;
        std::string playerId;
        Match::Peer* peer = nullptr;

        bool HasStarted() const { return peer->result.has_value(); }
        Engine::Runner& Runner() const { return *peer->runner; }
    };

    Game& Open(const std::string& device)
    {
        Game& game = *games.emplace_back(std::make_unique<Game>());
        const Engine::World::Inside inside(game.world);
        BackendConnection::OpenServer("http://127.0.0.1:" + std::to_string(backend.port));
        BackendConnection::SetRepeatable(true);
        game.playerId =
            Ask(BackendConnection::Client(), Backend::SignInWithDeviceRequest{device, true}).reply.playerId;
        return game;
    }
    static std::string Token(Game& game)
    {
        const Engine::World::Inside inside(game.world);
        return Ask(BackendConnection::Client(),
                   Backend::GetNetworkingTokenRequest{BackendAuthService::RealtimeApplicationId})
            .reply.token;
    }
    static void Begin(Game& game, StartMode mode, const std::string& token)
    {
        const Engine::World::Inside inside(game.world);
        game.peer = &game.world.AddObject("Peer").AddComponent<Match::Peer>();
        game.peer->runner = game.world.AddObject("Runner").AddComponent<Engine::Runner>();
        const Engine::StartArgs args{.mode = mode,
                                     .playerCount = 2,
                                     .properties = {{"T", "false"}},
                                     .playerId = game.playerId,
                                     .token = token};
        game.peer->StartRoutine(game.peer->Start(args, std::make_shared<MatchEntrance>()));
    }
    template <class Condition> bool RunUntil(Condition condition)
    {
        for (int frames = 2000; !condition() && frames > 0; --frames) {
            for (const auto& game : games)
                game->world.Frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    }
    // A game's calls are answered in their order.
    void LetBackendHearOf(Game& game)
    {
        int frames = 10;
        RunUntil([&frames] { return frames-- == 0; });
        Token(game);
    }
    std::optional<EndReason> Start(Game& game, StartMode mode, const std::string& token = "")
    {
        Begin(game, mode, token);
        RunUntil([&game] { return game.HasStarted(); });
        return game.peer->result;
    }
    static void Leave(Game& game)
    {
        const Engine::World::Inside inside(game.world);
        game.Runner().End(EndReason::Ok);
    }

    TemporaryFolder folder;
    RunningServer backend{folder.path / "backend.db"};
    std::vector<std::unique_ptr<Game>> games;
};

TEST_F(MatchEntranceTest, APlayersSessionIsFoundAndEachTokenOpensItOnce)
{
    Game& host = Open("host");
    Game& guest = Open("guest");
    EXPECT_EQ(Start(guest, StartMode::Client), EndReason::SessionNotFound);
    ASSERT_EQ(Start(host, StartMode::HostOrClient), EndReason::Ok);
    EXPECT_TRUE(host.Runner().IsServer());

    const std::string token = Token(guest);
    ASSERT_EQ(Start(guest, StartMode::HostOrClient, token), EndReason::Ok);
    EXPECT_FALSE(guest.Runner().IsServer());
    EXPECT_EQ(host.Runner().PlayerId(guest.Runner().LocalPlayer()), guest.playerId);
    Leave(guest);
    EXPECT_TRUE(RunUntil([&] { return host.Runner().PlayerCount() == 1; }));
    LetBackendHearOf(host);
    EXPECT_EQ(Start(guest, StartMode::Client, token), EndReason::InvalidAuthentication);

    // A backend that is away for a moment says nothing about a token.
    const std::string another = Token(guest);
    {
        const Engine::World::Inside inside(host.world);
        BackendConnection::Client().Inject(
            {.operation = Backend::OperationOf<Backend::CheckNetworkingTokenRequest>,
             .code = Backend::ServiceUnavailable});
    }
    EXPECT_EQ(Start(guest, StartMode::Client, another), EndReason::Error);
    EXPECT_EQ(Start(guest, StartMode::Client, another), EndReason::Ok);
    Leave(guest);

    Leave(host);
    LetBackendHearOf(host);
    EXPECT_EQ(Start(guest, StartMode::Client), EndReason::SessionNotFound);
}

TEST_F(MatchEntranceTest, PlayersWhoStartTogetherMeet)
{
    for (const char* name : {"ann", "bob", "cat", "dan"})
        Open(name);
    for (const auto& game : games)
        Begin(*game, StartMode::HostOrClient, Token(*game));
    const auto isIn = [](const auto& game) { return game->peer->result == EndReason::Ok; };
    ASSERT_TRUE(RunUntil([&] { return std::ranges::all_of(games, isIn); }));
    EXPECT_EQ(std::ranges::count_if(games, [](const auto& game) { return game->Runner().IsServer(); }), 2);
    EXPECT_TRUE(RunUntil([&] {
        return std::ranges::all_of(games, [](const auto& game) { return game->Runner().PlayerCount() == 2; });
    }));

    // Whoever gives up while he is asked for leaves nobody in front of a closed door.
    Begin(Open("eve"), StartMode::HostOrClient, "");
    Leave(*games.back());
    LetBackendHearOf(*games.back());
    EXPECT_EQ(Start(Open("fay"), StartMode::Client), EndReason::SessionNotFound);
}

} // namespace
