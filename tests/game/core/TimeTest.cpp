/*
 * Checks how the game tells time: asking a time server, the clock built on its answers, and
 * countdowns. A small UDP server on the loopback address runs in its own thread and hands out
 * prepared NTP answers in order, so no real network is needed. The fetching takes real time, while
 * the clock and the countdowns move on by World::Frame, sixty to the second, or by Tick.
 */
#include "engine/scene/World.h"
#include "game/core/EventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/LocalTimerManager.h"
#include "game/core/time/LocalTimerService.h"
#include "game/core/time/NTPTimeFetcher.h"
#include "game/core/time/TimeService.h"

#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

using namespace Tovak;
using testing::ElementsAre;

namespace {

// Answers each request with the next of its answers, and an empty one with silence.
class TimeServer
{
public:
    // The thread starts last, when the socket is bound and the answers are stored, because Run
    // uses both at once.
    explicit TimeServer(std::vector<std::vector<uint8_t>> answers)
        : socket_(socket(AF_INET, SOCK_DGRAM, 0)), answers_(std::move(answers))
    {
        // The port stays zero here, which lets the system pick a free one; getsockname then reads
        // back which it was.
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(address);
        bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        thread_ = std::thread([this] { Run(); });
    }
    ~TimeServer()
    {
        // On Linux this wakes a Run that still waits in recvfrom, whose result is then not 48, so
        // it returns. Without it, join would wait forever for a request that never comes. The
        // socket is closed only when the thread has let go of it.
        shutdown(socket_, SHUT_RDWR);
        thread_.join();
        close(socket_);
    }
    int port;

private:
    void Run()
    {
        for (const auto& answer : answers_) {
            // Larger than a request, so that one of more than 48 bytes is noticed instead of being
            // cut to the right size.
            uint8_t request[64];
            sockaddr_in from{};
            socklen_t size = sizeof(from);
            // 0x1B is version 3 and mode 3, a client's question. Anything else ends the thread,
            // and later requests get no answer.
            if (recvfrom(socket_, request, sizeof(request), 0, reinterpret_cast<sockaddr*>(&from), &size) !=
                    48 ||
                request[0] != 0x1B)
                return;
            // An empty answer still uses up its request, so the asker runs into its timeout.
            if (!answer.empty())
                sendto(socket_, answer.data(), answer.size(), 0, reinterpret_cast<sockaddr*>(&from), size);
        }
    }
    int socket_;
    std::vector<std::vector<uint8_t>> answers_;
    std::thread thread_;
};

// Builds a 48-byte NTP packet: version 3 and the mode share the first byte, so mode 4, a server,
// gives 0x1C. The transmit time stands in bytes 40 to 47, highest byte first: 3'913'056'000
// seconds become E9 3C 7F 00. Seconds count from 1900, and the fraction is in parts of 2^32.
std::vector<uint8_t> Answer(uint32_t seconds, uint32_t fraction, uint8_t mode = 4, uint8_t stratum = 2)
{
    std::vector<uint8_t> data(48);
    data[0] = static_cast<uint8_t>(0x18 | mode);
    data[1] = stratum;
    for (unsigned i = 0; i < 4; ++i) {
        data[40 + i] = static_cast<uint8_t>(seconds >> (24 - 8 * i));
        data[44 + i] = static_cast<uint8_t>(fraction >> (24 - 8 * i));
    }
    return data;
}

// Long where an answer will come, so that a busy machine does not fail the test; short where
// silence is expected, since that wait is spent in full.
constexpr int Patient = 5000, Impatient = 50; // milliseconds

std::shared_ptr<NTPTimeFetcher> FetcherOf(const TimeServer& server, int timeOut)
{
    auto fetcher = std::make_shared<NTPTimeFetcher>();
    fetcher->ntpServerName = "127.0.0.1";
    fetcher->port = server.port;
    fetcher->socketTimeOut = timeOut;
    return fetcher;
}

} // namespace

TEST(TimeTest, OnlyATimeServersOwnTimeCounts)
{
    const uint32_t newYear2024 = 3'913'056'000;
    std::vector<uint8_t> tooShort = Answer(newYear2024, 0);
    tooShort.pop_back();
    // One good answer, then one fault in each: 47 bytes, no time, a client's mode, stratum 0,
    // silence. They are served in this order, so the questions below must keep to it. The fraction
    // 1u << 31 is half of 2^32, hence the 500 milliseconds.
    const TimeServer server({Answer(newYear2024, 1u << 31),
                             tooShort,
                             Answer(0, 0),
                             Answer(newYear2024, 0, 3),
                             Answer(newYear2024, 0, 4, 0),
                             {}});
    const auto ask = [&server](int timeOut) {
        return NTPTimeFetcher::GetNetworkTime("127.0.0.1", server.port, timeOut);
    };
    EXPECT_EQ(ask(Patient), DateTime(2024, 1, 1) + std::chrono::milliseconds(500));
    for (int i = 0; i < 4; ++i)
        EXPECT_EQ(ask(Patient), std::nullopt);
    EXPECT_EQ(ask(Impatient), std::nullopt); // silence
}

TEST(TimeTest, TheClockGoesFromServerToServerAndRunsOnThroughAPause)
{
    Engine::World world;
    const auto events = std::make_shared<EventAggregator>();
    ServiceProvider::AddOrReplaceService<IEventAggregator>(events);
    // One empty answer makes the first server silent. Its thread ends after that request, but the
    // socket stays open, so later requests get nothing either.
    const TimeServer silent(std::vector<std::vector<uint8_t>>(1)),
        good({Answer(3'913'056'000, 0), Answer(3'913'056'000 + 3600, 0)});
    // Created inactive, so that the fetchers and the interval are set before the clock starts.
    Engine::SceneObject& object = world.AddObject("Clock", false);
    auto& clock = object.AddComponent<TimeService>();
    clock.remoteTimeFetchers = {FetcherOf(silent, Impatient), FetcherOf(good, Patient)};
    clock.updateTimeInterval = 10;
    object.SetActive(true);
    // Sleeps a little in each frame because the answers come from another thread in real time. It
    // gives up after 2000 frames.
    const auto frameUntil = [&world](auto condition) {
        for (int i = 0; i < 2000 && !condition(); ++i) {
            world.Frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    };
    EXPECT_EQ(clock.GetCurrentTime().Year(), 1);
    ASSERT_TRUE(frameUntil([&] { return clock.IsInited(); }));

    const DateTime before = clock.GetCurrentTime();
    EXPECT_EQ(before.Year(), 2024);
    // The clock must not follow the game's time scale: 300 frames at sixty to the second are 5
    // seconds, even at scale 0.
    world.GetTime().SetScale(0);
    for (int i = 0; i < 300; ++i)
        world.Frame();
    EXPECT_NEAR(TotalSeconds(clock.GetCurrentTime() - before), 5, 0.001);

    events->Invoke(nullptr, OnApplicationPauseEventArgs{true, false});
    events->Invoke(nullptr, OnApplicationPauseEventArgs{false, false}); // asks again at once
    // Only the second answer, an hour later, can bring hour 1: the 2000 frames allowed here are
    // little more than half a minute.
    EXPECT_TRUE(frameUntil([&] { return clock.GetCurrentTime().Hour() == 1; }));
}

TEST(TimeTest, CountdownsTellTheirRestAndFinishOnce)
{
    LocalTimers timers;
    std::vector<float> left;
    int finished = 0;
    const auto finish = [&finished] { ++finished; };
    const auto update = [&left](float seconds) { left.push_back(seconds); };
    timers.Register(1, 2, finish, update);
    EXPECT_EQ(timers.RemainingTime(1), 0);
    // Three ticks report 1.5, 1 and 0.5 seconds left. The fourth reaches zero and calls finish
    // instead of update, and the last two do nothing, though the timer still exists.
    for (int i = 0; i < 6; ++i)
        timers.Tick(0.5f);
    EXPECT_THAT(left, ElementsAre(1.5f, 1.0f, 0.5f));
    EXPECT_EQ(finished, 1);
    EXPECT_TRUE(timers.Exists(1));

    // The table changes while it ticks: one more, one less, and one that starts itself anew.
    timers.Register(1, 0,
                    [&] {
                        timers.Register(3, 0, finish, {});
                        timers.Unregister(2);
                        timers.Register(1, 5, finish, {});
                    },
                    {});
    timers.Register(2, 0, finish, {});
    // Timer 2 is due in this tick as well, but the callback of timer 1 removes it first. Timer 3,
    // added meanwhile, does not finish in the same tick, so the count stays at 1.
    timers.Tick(1);
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(timers.Exists(2));
    timers.Tick(10);
    EXPECT_EQ(finished, 2);
    EXPECT_EQ(timers.RemainingTime(1), 0);
}

TEST(TimeTest, CountdownsStandStillWithTheGame)
{
    Engine::World world;
    world.AddScene("Main");
    world.SetActiveScene(world.AddScene("Map"));
    ServiceProvider::AddOrReplaceService<ITimerService>(std::make_shared<LocalTimerService>());
    auto& unit = world.AddObject("Unit").AddComponent<LocalTimerManager>();
    int finished = 0;
    const auto finish = [&finished] { ++finished; };
    unit.RegisterTimer(TimerHandle::DASH, 0.5f, finish, {});
    Service<ITimerService>().RegisterTimer(1, 0.5f, finish);
    const auto run = [&world](int frames) {
        for (int i = 0; i < frames; ++i)
            world.Frame();
    };
    world.GetTime().SetScale(0);
    // A full second of frames, twice what either countdown needs if time were running.
    run(60);
    EXPECT_EQ(finished, 0);
    world.GetTime().SetScale(1);
    run(10);
    EXPECT_FALSE(unit.TimerExpired(TimerHandle::DASH));
    world.UnloadScene(*world.FindScene("Map")); // the game-wide countdown lives in the main scene
    // With the 10 frames before, 40 have run, about 0.67 seconds. The unit's countdown went with
    // its scene, so only the game-wide one is counted.
    run(30);
    EXPECT_EQ(finished, 1);

    Service<ITimerService>().RegisterTimer(1, 0.5f, finish);
    // A new service takes the place of the old one, whose running countdown must not finish any
    // more.
    ServiceProvider::AddOrReplaceService<ITimerService>(std::make_shared<LocalTimerService>());
    run(60);
    EXPECT_EQ(finished, 1);
}
