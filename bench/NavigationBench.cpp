#include "bench/ChaseMap.h"

#include <benchmark/benchmark.h>

using namespace Engine;

// All of a park's mesh, as at the loading of a map.
static void BM_BuildMesh(benchmark::State& state)
{
    World world;
    ChaseMap::Build(world, 0);
    SceneObject& map = *world.ActiveScene().FindObject("Park");
    NavHit hit;
    for (auto _ : state) {
        map.SetActive(false);
        map.SetActive(true);
        benchmark::DoNotOptimize(Navigation::Sample(Vec3(0), 6, hit));
    }
}
BENCHMARK(BM_BuildMesh)->Unit(benchmark::kMillisecond);

// From one end of the park to the other, around walls and trees.
static void BM_FindPath(benchmark::State& state)
{
    World world;
    ChaseMap::Build(world, 0);
    NavPath path;
    for (auto _ : state)
        benchmark::DoNotOptimize(
            Navigation::CalculatePath({-20, 0, 3}, {20, 0, 12}, Navigation::AllAreas, path));
}
BENCHMARK(BM_FindPath)->Unit(benchmark::kMicrosecond);
