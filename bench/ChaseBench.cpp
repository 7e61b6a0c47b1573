#include "bench/ChaseMap.h"

#include <benchmark/benchmark.h>

// How many times faster than a player's clock the park runs without a screen.
static void BM_Chase(benchmark::State& state)
{
    Engine::World world;
    ChaseMap::Build(world, static_cast<int>(state.range(0)));
    for (int i = 0; i < 300; ++i) // they gather first
        world.Frame();
    for (auto _ : state)
        world.Frame();
    state.counters["times_real_time"] = benchmark::Counter(
        static_cast<double>(state.iterations()) * Engine::Time::FrameSeconds, benchmark::Counter::kIsRate);
}
BENCHMARK(BM_Chase)->Arg(0)->Arg(10)->Arg(50)->Iterations(60 * 120)->Unit(benchmark::kMicrosecond);
