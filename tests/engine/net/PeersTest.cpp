#include "engine/driver/Peers.h"
#include "bench/Arena.h"
#include "engine/driver/Driver.h"

#include <gtest/gtest.h>

#include <map>
#include <sstream>

using namespace Engine;

namespace {

// The arena's match as a script plays it: the first game is its server, the others its players.
TEST(PeersTest, AScriptPlaysAWholeMatchOverAnyLine)
{
    const Arena::Scenery scenery;
    TestNetwork network;
    World first;
    TestLine* server = nullptr;
    const auto start = [&](StartMode mode, std::unique_ptr<TestLine> line) -> Runner& {
        auto& peer = World::Get().AddObject("Peer").AddComponent<Match::Peer>();
        peer.runner = World::Get().AddObject("Runner").AddComponent<Runner>();
        Arena::Scenery::Build(World::Get());
        peer.StartRoutine(
            peer.Start({.mode = mode, .playerCount = 8}, std::make_shared<Entrance>(std::move(line))));
        return *peer.runner;
    };
    std::map<std::string, Ref<Runner>> players;
    const Peers peers([&](const std::string& name) {
        Runner& runner = start(StartMode::Client, std::make_unique<TestLine>(network, *server));
        players[name] = runner;
        World::Get().AddObject("Bot").AddComponent<Arena::Bot>(runner);
    });
    auto line = std::make_unique<TestLine>(network);
    server = line.get();
    Runner& runner = start(StartMode::Server, std::move(line));
    runner.PlayerJoined.Add(&runner, [&runner](PlayerRef player) {
        runner.Spawn(*Content::Get<Template>("ArenaFigure"), {0, 1, -15}, NoRotation, player);
    });

    const auto play = [&network](const std::string& script) {
        std::istringstream commands(script);
        std::ostringstream answers;
        const bool fine = Driver([&network] {
                              network.Advance();
                              Peers::Frame();
                          }).Run(commands, answers, true);
        return fine ? "" : answers.str();
    };

    EXPECT_EQ(play(R"(
peer anna
line 100 0.02
until players = 1
peer ben
until players = 2
advance 2
peer first
players
= 2
)"),
              "");
    EXPECT_GE(players["ben"]->ShownTick() - players["anna"]->ShownTick(), 4) << "100 ms";

    EXPECT_EQ(play(R"(
cut anna
advance 5
players
= 2
until players = 1
peer anna
until players = 0
peer ben
until players = 1
)"),
              "");
}

} // namespace
