#include "engine/net/line/EnetLine.h"
#include "tests/engine/Match.h"

#include <gtest/gtest.h>

#include <chrono>
#include <numeric>
#include <thread>

using namespace Engine;

namespace {

// Over the loopback, so in real time; some milliseconds of it.
struct EnetLineTest : testing::Test
{
    std::unique_ptr<EnetLine> server = EnetLine::Serve(0, 6);

    std::unique_ptr<EnetLine> Join() { return EnetLine::Connect("127.0.0.1", server->Port()); }

    // What `line` hears next, while the others' work goes on.
    static LineEvent Next(EnetLine& line, std::vector<EnetLine*> others)
    {
        LineEvent event;
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(5);
        while (std::chrono::steady_clock::now() < end) {
            if (line.Receive(event))
                return event;
            for (EnetLine* other : others) {
                LineEvent unheard;
                EXPECT_FALSE(other->Receive(unheard)) << int(unheard.kind);
            }
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ADD_FAILURE() << "nothing heard";
        return event;
    }
};

} // namespace

TEST_F(EnetLineTest, CarriesMessagesOfAnySizeAndTheReasonOfTheEnd)
{
    const auto client = Join();
    const LineEvent there = Next(*client, {server.get()});
    const LineEvent here = Next(*server, {client.get()});
    ASSERT_EQ(there.kind, LineEvent::Kind::Connected);
    ASSERT_EQ(here.kind, LineEvent::Kind::Connected);

    std::vector<uint8_t> match(20000);
    std::iota(match.begin(), match.end(), uint8_t{0});
    for (const bool reliable : {false, true}) {
        server->Send(here.end, match, reliable);
        server->Flush();
        const LineEvent heard = Next(*client, {server.get()});
        EXPECT_EQ(heard.message, match);
        EXPECT_EQ(heard.reliable, reliable);
    }
    const std::span question(match.data(), EnetLine::LongestQuestion);
    client->Send(there.end, question, true);
    EXPECT_EQ(Next(*server, {client.get()}).message.size(), question.size());

    server->Send(here.end, {{1}}, true);
    server->Disconnect(here.end, EndReason::Kicked);
    EXPECT_EQ(Next(*client, {server.get()}).message.size(), 1u);
    const LineEvent end = Next(*client, {server.get()});
    EXPECT_EQ(end.kind, LineEvent::Kind::Ended);
    EXPECT_EQ(end.reason, EndReason::Kicked);
    EXPECT_EQ(end.end, there.end);
}

TEST_F(EnetLineTest, OneAddressHasFewUnansweredConnectionsAndAFullServerSaysSo)
{
    std::vector<std::unique_ptr<EnetLine>> clients;
    const auto settle = [&] {
        std::vector<uint32_t> connected;
        LineEvent event;
        for (int i = 0; i < 50; ++i) {
            while (server->Receive(event))
                if (event.kind == LineEvent::Kind::Connected)
                    connected.push_back(event.end);
            for (const auto& client : clients)
                client->Receive(event);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return connected;
    };
    for (int i = 0; i < 6; ++i)
        clients.push_back(Join());
    const auto first = settle();
    EXPECT_EQ(first.size(), 4u);
    for (const uint32_t end : first)
        server->Send(end, {{1}}, true);
    clients.resize(4);
    clients.push_back(Join());
    clients.push_back(Join());
    EXPECT_EQ(settle().size(), 2u);

    const auto late = Join();
    const LineEvent refused = Next(*late, {server.get()});
    EXPECT_EQ(refused.kind, LineEvent::Kind::Ended);
    EXPECT_EQ(refused.reason, EndReason::SessionFull);
}

TEST_F(EnetLineTest, CarriesAWholeMatch)
{
    World host, guest;
    const auto start = [](World& world, StartMode mode, std::unique_ptr<NetworkLine> line) -> Match::Peer& {
        const World::Inside inside(world);
        auto& peer = world.AddObject("Peer").AddComponent<Match::Peer>();
        peer.runner = world.AddObject("Runner").AddComponent<Runner>();
        peer.StartRoutine(peer.Start({.mode = mode}, std::make_shared<Entrance>(std::move(line))));
        return peer;
    };
    const auto until = [&](auto condition) {
        for (int i = 0; i < 1000 && !condition(); ++i) {
            host.Frame();
            guest.Frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    };
    auto client = Join();
    const Match::Peer& there = start(host, StartMode::Server, std::move(server));
    const Match::Peer& here = start(guest, StartMode::Client, std::move(client));
    ASSERT_TRUE(until([&] { return here.result.has_value(); }));
    ASSERT_EQ(here.result, EndReason::Ok); // which takes a state from the server
    EXPECT_EQ(there.runner->PlayerCount(), 1);

    std::optional<EndReason> end;
    here.runner->ShutDown.Add(&here, [&end](EndReason reason) { end = reason; });
    there.runner->End(EndReason::ServerClosed);
    EXPECT_TRUE(until([&] { return end.has_value(); }));
    EXPECT_EQ(end, EndReason::ServerClosed);
}
