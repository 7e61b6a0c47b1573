#include "game/online/MatchEntrance.h"
#include "game/online/account/AuthenticationValues.h"
#include "tests/engine/Match.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/online/OnlineGame.h"

#include <gtest/gtest.h>

#include <thread>

using namespace Tovak;
using namespace Tovak::Test;
using Engine::EndReason;
using Engine::StartMode;

// Over the loopback, so in real time.
TEST(MatchEntranceTest, APlayersSessionIsFoundAndEachTokenOpensItOnce)
{
    const TempFolder folder;
    OnlineGame game(folder.Path());
    ASSERT_EQ(game.SignIn(), 0);
    const auto start = [&](StartMode mode, const std::string& token) -> Match::Peer& {
        auto& peer = game.world.AddObject("Peer").AddComponent<Match::Peer>();
        peer.runner = game.world.AddObject("Runner").AddComponent<Engine::Runner>();
        const Engine::StartArgs args{.mode = mode,
                                     .playerCount = 4,
                                     .properties = {{"T", "false"}},
                                     .playerId = game.auth->GetUserUID(),
                                     .token = token};
        peer.StartRoutine(peer.Start(args, std::make_shared<MatchEntrance>()));
        game.RunUntil([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            return peer.result.has_value();
        });
        return peer;
    };
    EXPECT_EQ(start(StartMode::Client, "").result, EndReason::SessionNotFound);
    const Match::Peer& host = start(StartMode::HostOrClient, "");
    ASSERT_EQ(host.result, EndReason::Ok);
    EXPECT_TRUE(host.runner->IsServer());

    std::string token;
    game.auth->GetRealtimeAuthToken(
        [&](const std::optional<AuthenticationValues>& values, int) { token = values->token; });
    game.RunUntil([&] { return !token.empty(); });
    const Match::Peer& guest = start(StartMode::HostOrClient, token);
    ASSERT_EQ(guest.result, EndReason::Ok);
    EXPECT_FALSE(guest.runner->IsServer());
    EXPECT_EQ(host.runner->PlayerId(guest.runner->LocalPlayer()), game.auth->GetUserUID());
    guest.runner->End(EndReason::Ok);
    EXPECT_EQ(start(StartMode::Client, token).result, EndReason::InvalidAuthentication);

    host.runner->End(EndReason::Ok);
    game.Pass(0.1);
    EXPECT_EQ(start(StartMode::Client, "").result, EndReason::SessionNotFound);
}
