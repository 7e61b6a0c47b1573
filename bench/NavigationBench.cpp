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
        map.SetPosition(map.Position() + Vec3(0, 1, 0));
        benchmark::DoNotOptimize(Navigation::Sample(map.Position(), 6, hit));
    }
}
BENCHMARK(BM_BuildMesh)->Unit(benchmark::kMillisecond);

// Ten crates in one blast, with somebody asking for a way after each.
static void BM_BreakTenCrates(benchmark::State& state)
{
    World world;
    ChaseMap::Build(world, 0);
    std::vector<BoxCollider*> crates;
    for (int i = 0; i < 10; ++i) {
        SceneObject& crate = world.AddObject("Crate");
        crate.SetPosition({static_cast<float>(i) - 5, 0.5f, 1});
        crates.push_back(&crate.AddComponent<BoxCollider>());
    }
    NavHit hit;
    for (auto _ : state) {
        state.PauseTiming();
        for (BoxCollider* crate : crates)
            crate->SetEnabled(true);
        Navigation::Sample(Vec3(0), 6, hit);
        world.Frame();
        state.ResumeTiming();
        for (BoxCollider* crate : crates) {
            crate->SetEnabled(false);
            benchmark::DoNotOptimize(Navigation::Sample(Vec3(0), 6, hit));
        }
        world.Frame();
        Navigation::Sample(Vec3(0), 6, hit);
    }
}
BENCHMARK(BM_BreakTenCrates)->Unit(benchmark::kMillisecond);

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
