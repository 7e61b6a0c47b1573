#include "bench/ChaseMap.h"

#include <benchmark/benchmark.h>

// How many times faster than a player's clock the park runs without a screen.
static void BM_Chase(benchmark::State& state)
{
    Engine::World world;
    const auto& walker = ChaseMap::Build(world, static_cast<int>(state.range(0)));
    for (int i = 0; i < 300; ++i) // they gather first
        world.Frame();
    for (auto _ : state)
        world.Frame();
    if (const Engine::Vec3 end = walker.GetTransform().Position();
        glm::max(std::abs(end.x), std::abs(end.z)) > 25)
        state.SkipWithError("the walker left the park");
    state.counters["times_real_time"] = benchmark::Counter(
        static_cast<double>(state.iterations()) * Engine::Time::FrameSeconds, benchmark::Counter::kIsRate);
}
BENCHMARK(BM_Chase)->Arg(0)->Arg(10)->Arg(50)->Arg(60)->Iterations(60 * 120)->Unit(benchmark::kMicrosecond);
