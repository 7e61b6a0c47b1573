// What a match with its real rules, fighters and arenas costs its server and its players' lines.
#include "bench/OneCore.h"
#include "engine/net/line/EnetLine.h"
#include "engine/scene/Pace.h"
#include "tests/game/multiplayer/session/PlayedMatch.h"

#include <benchmark/benchmark.h>
#include <cmath>
#include <ctime>

namespace {

using namespace Tovak;
using Test::PlayedMatch;

double ProcessorSeconds()
{
    timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

// Eight who fight in two teams. `tick_us` is the server's alone, without sockets.
void Fight(benchmark::State& state)
{
    constexpr int Seconds = 30, Players = 8;
    constexpr double Header = 44; // bytes of a packet: IP 20, UDP 8, ENet 12, its checksum 4
    for (auto _ : state) {
        PlayedMatch match("THREE_V_THREE", Players, 20, {.delay = 3, .uneven = 2, .loss = 0.02f});
        for (PlayedMatch::Peer* player : match.Players())
            player->fights = true;
        match.UntilAll(MultiplayerStateType::IN_GAME, 20);
        match.Until([] { return false; }, 7); // the countdown
        const auto figures = [&match] {
            return match.Player(1).Do([](MultiplayerManager& own) { return own.GetRunner()->Figures(); });
        };
        const Engine::RunnerFigures before = figures();
        double ticks = 0, worst = 0;
        auto last = before;
        match.Server().beforeFrame = [&ticks] { ticks -= ProcessorSeconds(); };
        match.Server().afterFrame = [&ticks] { ticks += ProcessorSeconds(); };
        for (int second = 0; second < Seconds; ++second) {
            match.Until([] { return false; }, 1);
            const auto now = figures();
            worst = std::max(worst, static_cast<double>(now.stateBytes - last.stateBytes) +
                                        Header * (now.states - last.states));
            last = now;
        }
        const double bytes =
            static_cast<double>(last.stateBytes - before.stateBytes) + Header * (last.states - before.states);
        state.counters["tick_us"] = ticks / Seconds / 60 * 1e6;
        state.counters["kbit"] = bytes * 8 / 1000 / Seconds;
        state.counters["worst_kbit"] = worst * 8 / 1000;
        state.counters["corrections"] = static_cast<double>(last.corrections - before.corrections) / Seconds;
    }
}
BENCHMARK(Fight)->Iterations(1)->Unit(benchmark::kSecond);

// The players' games, on the other cores.
void PlayOn(uint16_t port, PlayedMatch& match, int players, int ticks)
{
    OneCore::StayOn(false);
    for (int i = 0; i < players; ++i)
        match.Add({.noAuth = true}, Engine::EnetLine::Connect("127.0.0.1", port)).fights = true;
    const double start = OneCore::Now(CLOCK_MONOTONIC);
    for (int tick = 0; tick < ticks; ++tick) {
        OneCore::Await(start + tick / 60.0);
        match.Frame();
    }
}

OneCore::Result ServeFight(PlayedMatch& match, int players, int number)
{
    constexpr int Settling = 25 * 60, Ticks = 10 * 60; // room, loading and countdown; the fight
    auto line = Engine::EnetLine::Serve(0, static_cast<size_t>(players) + 4);
    const uint16_t port = line->Port();
    if (!fork()) {
        PlayOn(port, match, players, Settling + Ticks + 60);
        _exit(0);
    }
    OneCore::StayOn(true);
    PlayedMatch::Peer& server = match.Add(
        {.mode = Engine::StartMode::Server, .playerCount = players, .noAuth = true}, std::move(line));
    OneCore::Result result;
    const double start =
        std::ceil(OneCore::Now(CLOCK_MONOTONIC) * 60) / 60 + Engine::Pace::TurnOf(number); // as a host's
    for (int tick = 0; tick < Settling + Ticks; ++tick) {
        const double due = start + tick / 60.0;
        OneCore::Await(due);
        const double began = OneCore::Now(CLOCK_MONOTONIC), before = ProcessorSeconds();
        match.Frame();
        if (tick < Settling)
            continue;
        ++result.ticks;
        result.processor += ProcessorSeconds() - before;
        result.late += began > due + 0.002;
        result.missed += OneCore::Now(CLOCK_MONOTONIC) > due + 1 / 60.0;
    }
    if (server.State() == MultiplayerStateType::IN_GAME)
        result.players = server.Do([](MultiplayerManager& own) { return own.GetRunner()->PlayerCount(); });
    return result;
}

// Arguments: matches. `missed` counts what the machine does, too: where the kernel samples which memory is in
// use (kdamond), a virtual machine stands still for all of them at once, for up to 100 ms.
void FightsOnOneCore(benchmark::State& state)
{
    constexpr int Players = 8;
    PlayedMatch match(Players, "THREE_V_THREE", 20);
    OneCore::Run(state, Players, [&match](int number) { return ServeFight(match, Players, number); });
}
BENCHMARK(FightsOnOneCore)->Arg(1)->Arg(25)->Arg(40)->Iterations(1)->UseRealTime()->Unit(benchmark::kSecond);

} // namespace
