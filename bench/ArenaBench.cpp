// What eight players who fight cost their lines.
#include "bench/Arena.h"

#include <benchmark/benchmark.h>

namespace {

using namespace Arena;

// Arguments: how many of 100 messages are lost.
void ArenaTraffic(benchmark::State& state)
{
    constexpr int Seconds = 30;
    constexpr double Header = 44; // bytes of a packet: IP 20, UDP 8, ENet 12, its checksum 4
    const Scenery scenery;
    for (auto _ : state) {
        Match match(8, {.delay = 3, .uneven = 2, .loss = static_cast<float>(state.range(0)) / 100},
                    Prepare());
        Fill(match);
        // These 300 frames, five seconds at 60 a second, pass before the first reading, so nothing
        // sent in them is counted below.
        match.Frames(300);
        // Adds up the players' running totals. Only the difference of two such sums is used, which
        // leaves out what came before the measured 30 seconds.
        const auto sum = [&match] {
            RunnerFigures sum;
            for (const Match::Peer* player : match.Players()) {
                const RunnerFigures one = player->runner->Figures();
                sum.states += one.states;
                sum.stateBytes += one.stateBytes;
                sum.corrections += one.corrections;
                sum.ticksAgain += one.ticksAgain;
            }
            return sum;
        };
        const RunnerFigures before = sum();
        // Summed over 1800 frames, then divided by 30 and by 60: the mean number in flight in a
        // frame.
        double flying = 0;
        for (int frame = 0; frame < Seconds * 60; ++frame) {
            match.Frames(1);
            for (const Weapon* weapon : match.Server().All<Weapon>())
                flying += weapon->CountFlying();
        }
        const RunnerFigures after = sum();
        // Per player and second: a total of 2400 becomes 10.
        const auto each = [](double total) { return total / 8 / Seconds; };
        const double states = after.states - before.states,
                     bytes = static_cast<double>(after.stateBytes - before.stateBytes);
        state.counters["flying"] = flying / Seconds / 60;
        state.counters["bytes"] = bytes / states;
        // 240000 bytes in all are 1000 a second for one player, or 8 kbit. Headers are left out
        // here, unlike in kbit.
        state.counters["state_kbit"] = each(bytes) * 8 / 1000;
        // What is lost was sent too.
        state.counters["kbit"] = each(30.0 * 8 * Seconds * (bytes / states + Header)) * 8 / 1000;
        state.counters["used"] = each(states);
        state.counters["corrections"] = each(after.corrections - before.corrections);
        state.counters["ticks_again"] = each(after.ticksAgain - before.ticksAgain);
    }
}
// One iteration is enough, as another would play a whole new match and overwrite the counters.
BENCHMARK(ArenaTraffic)->Arg(0)->Arg(2)->Arg(5)->Iterations(1)->Unit(benchmark::kSecond);

} // namespace
