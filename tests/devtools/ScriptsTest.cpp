#include "engine/content/Content.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/visual/Solid.h"
#include "game/devtools/scripts/TestBounds1.h"
#include "game/devtools/scripts/UDPManager.h"
#include "tests/engine/TempFolder.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <netinet/in.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

using namespace Engine;
using namespace Tovak;

namespace {

// False when it hasn't happened after half a minute.
bool Await(World& world, const std::function<bool()>& happened)
{
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    while (!happened() && std::chrono::steady_clock::now() < end) {
        world.Frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return happened();
}

// Somebody on this machine who gets datagrams, and may answer.
struct Neighbour
{
    Neighbour()
    {
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof place;
        bind(number, reinterpret_cast<sockaddr*>(&place), size);
        getsockname(number, reinterpret_cast<sockaddr*>(&place), &size);
        port = ntohs(place.sin_port);
    }
    ~Neighbour() { close(number); }
    void AnswerOnce(char answer) const
    {
        sockaddr_storage from{};
        socklen_t size = sizeof from;
        char asked;
        recvfrom(number, &asked, 1, 0, reinterpret_cast<sockaddr*>(&from), &size);
        sendto(number, &answer, 1, 0, reinterpret_cast<sockaddr*>(&from), size);
    }
    const int number = socket(AF_INET, SOCK_DGRAM, 0);
    int port = 0;
};

struct Ping
{
    void Send(int port, int localPort, int64_t timeOutMs)
    {
        UDPManager::PingUDP(
            "127.0.0.1", port, localPort, {'?'},
            [this](std::vector<uint8_t> data, int64_t elapsed) {
                ++calls;
                reply.assign(data.begin(), data.end());
                duration = elapsed;
            },
            [this](std::string text) {
                ++calls;
                error = std::move(text);
            },
            timeOutMs);
    }
    int calls = 0;
    std::string reply, error;
    int64_t duration = 0;
};

} // namespace

TEST(PingTest, EndsWithAnAnswerWithTheQuestionOrWithAnError)
{
    World world;
    const Neighbour neighbour;
    Ping answered;
    answered.Send(neighbour.port, 0, 30000);
    neighbour.AnswerOnce('!');
    ASSERT_TRUE(Await(world, [&] { return answered.calls > 0; }));
    EXPECT_EQ(answered.reply, "!");

    Ping ignored;
    ignored.Send(neighbour.port, 0, 40);
    ASSERT_TRUE(Await(world, [&] { return ignored.calls > 0; }));
    EXPECT_EQ(ignored.reply, "?");
    EXPECT_GE(ignored.duration, 40);

    Ping refused; // the port is the neighbour's
    refused.Send(neighbour.port, neighbour.port, 40);
    ASSERT_TRUE(Await(world, [&] { return refused.calls > 0; }));
    EXPECT_NE(refused.error, "");
    EXPECT_EQ(answered.calls + ignored.calls + refused.calls, 3);
}

TEST(ConsoleTest, TheProgramGetsItsLine)
{
    const TempFolder folder;
    folder.Write("program", "#!/bin/sh\ncat > \"$0.part\"\nmv \"$0.part\" \"$0.heard\"\n");
    std::filesystem::permissions(folder.Path() + "/program", std::filesystem::perms::owner_all);
    folder.Write("templates/Console.json",
                 R"({"components": [{"type": "ConsoleOutput", "killConsoleOnExit": true,
        "program": ")" +
                     folder.Path() + R"(/program"}]})");
    Content::Load(folder.Path());
    World world;
    Instantiate("Console");
    const std::string heard = folder.Path() + "/program.heard";
    ASSERT_TRUE(Await(world, [&] { return std::filesystem::exists(heard); }));
    EXPECT_EQ(Files::Read(heard), "AAAAAAAAAAAAAAA\n");
}

TEST(BoundsTest, OnlyCrossingsWithinTheCornersCount)
{
    const TempFolder folder;
    folder.Write("templates/Square.json", R"({
        "components": [{"type": "TestBounds1", "boundCorners": ["A", "B", "C", "D"], "points": ["A", "C"]}],
        "children": [{"name": "A"}, {"name": "B", "position": [10, 0, 0]}, {"name": "C", "position": [10, 0, 10]},
            {"name": "D", "position": [0, 0, 10]}]})");
    Content::Load(folder.Path());
    World world;
    auto& bounds = *Instantiate("Square").Find<TestBounds1>();
    const struct
    {
        const char* what;
        Vec3 direction, point, expected;
    } cases[] = {{"the nearer of two edges", {1, 0, 0}, {7, 0, 5}, {10, 0, 5}},
                 {"behind the point", {1, 0, 0}, {2, 0, 5}, {0, 0, 5}},
                 {"slanting", {1, 0, 1}, {8, 0, 7}, {10, 0, 9}},
                 {"past a nearer crossing outside", {1, 0, -1}, {-2, 0, 9}, {0, 0, 7}},
                 {"no line at all", {0, 0, 0}, {5, 0, 5}, {0, 0, 0}}};
    size_t marks = 0;
    for (const auto& [what, direction, point, expected] : cases) {
        EXPECT_LT(Distance(bounds.GetCloserPointToBounds(direction, point), expected), 0.001f) << what;
        EXPECT_EQ(world.FindAll<Solid>().size(), marks += 2) << what;
    }
}
