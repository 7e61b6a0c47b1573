#include "engine/net/line/TestLine.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace Engine;

namespace {

std::vector<LineEvent> All(NetworkLine& line)
{
    std::vector<LineEvent> all;
    for (LineEvent event; line.Receive(event);)
        all.push_back(event);
    return all;
}

struct TestLineTest : testing::Test
{
    TestNetwork network;
    TestLine server{network};

    std::vector<LineEvent> After(int frames, NetworkLine& line)
    {
        for (int i = 0; i < frames; ++i)
            network.Advance();
        return All(line);
    }
};

} // namespace

TEST_F(TestLineTest, ReliableMessagesKeepTheirOrderAndOthersDont)
{
    TestLine client(network, server, {.delay = 3, .uneven = 4, .loss = 0.2f});
    const auto connected = After(200, client);
    ASSERT_EQ(connected.size(), 1u);
    ASSERT_EQ(All(server).size(), 1u);
    for (uint8_t i = 0; i < 200; ++i) {
        client.Send(connected[0].end, {{i}}, i % 2);
        client.Flush();
        network.Advance();
    }
    std::vector<int> reliable, others;
    for (const LineEvent& event : After(500, server))
        (event.reliable ? reliable : others).push_back(event.message[0]);
    EXPECT_EQ(reliable.size(), 100u);
    EXPECT_TRUE(std::ranges::is_sorted(reliable));
    EXPECT_GT(others.size(), 60u);
    EXPECT_LT(others.size(), 95u);
    EXPECT_FALSE(std::ranges::is_sorted(others));
}

TEST_F(TestLineTest, WhatIsReliableOutlivesAShortCutAndALongOneEndsBothSides)
{
    TestLine client(network, server, {.delay = 2});
    const uint32_t end = After(10, client).at(0).end;
    const uint32_t clientsEnd = All(server).at(0).end;
    client.Cut();
    client.Send(end, {{1}}, true);
    client.Send(end, {{2}}, false);
    client.Flush();
    EXPECT_TRUE(After(500, server).empty());
    client.Mend();
    const auto late = After(10, server);
    ASSERT_EQ(late.size(), 1u);
    EXPECT_EQ(late[0].message[0], 1);

    client.Cut();
    const auto over = After(TestNetwork::FramesUntilTimeout, server);
    ASSERT_EQ(over.size(), 1u);
    EXPECT_EQ(over[0].end, clientsEnd);
    EXPECT_EQ(over[0].reason, EndReason::Timeout);
    EXPECT_EQ(All(client).at(0).reason, EndReason::Timeout);
}

TEST_F(TestLineTest, AnEndComesAfterTheLastMessageWithItsReason)
{
    TestLine client(network, server, {.delay = 2, .uneven = 5});
    After(30, client);
    const uint32_t end = All(server).at(0).end;
    server.Send(end, {{7}}, true);
    server.Disconnect(end, EndReason::Kicked);
    server.Flush();
    const auto heard = After(20, client);
    ASSERT_EQ(heard.size(), 2u);
    EXPECT_EQ(heard[0].message[0], 7);
    EXPECT_EQ(heard[1].kind, LineEvent::Kind::Ended);
    EXPECT_EQ(heard[1].reason, EndReason::Kicked);
    EXPECT_TRUE(All(server).empty());
}
