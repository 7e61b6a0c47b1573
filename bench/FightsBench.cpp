// What a match with its real rules, fighters and arenas costs its server and its players' lines.
#include "tests/game/multiplayer/session/PlayedMatch.h"

#include <benchmark/benchmark.h>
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

} // namespace
