/*
 * Adds a crate of ten small bodies to a park without chasers, times only the frames that follow,
 * and destroys it again.
 */
#include "bench/ChaseMap.h"

#include "engine/physics/Body.h"

#include <benchmark/benchmark.h>

using namespace Engine;

// A crate breaks into ten pieces in the park: its first frame, or one of the two seconds after it.
static void BM_Debris(benchmark::State& state)
{
    World world;
    ChaseMap::Build(world, 0);
    world.Frame();
    const bool first = state.range(0);
    for (auto _ : state) {
        state.PauseTiming();
        SceneObject& crate = world.AddObject("Crate");
        for (int i = 0; i < 10; ++i) {
            SceneObject& piece = crate.AddChild("Piece");
            // The pieces rise by 0.3 with sides of 0.25, so they start without overlap: piece 4
            // lies at (5.3, 1.5, 5).
            piece.SetPosition({5 + 0.3f * static_cast<float>(i % 3), 0.3f + 0.3f * static_cast<float>(i), 5});
            auto& box = piece.AddComponent<BoxCollider>();
            box.SetBox(Vec3(0), Vec3(0.25f));
            box.SetLayer(Layer::Debris);
            piece.AddComponent<Body>().AddImpulse({3, 2, 0});
        }
        // For the two seconds after it, the first frame passes off the clock.
        if (!first)
            world.Frame();
        state.ResumeTiming();
        for (int i = 0; i < (first ? 1 : 120); ++i)
            world.Frame();
        state.PauseTiming();
        crate.Destroy();
        world.Frame();
        state.ResumeTiming();
    }
}
BENCHMARK(BM_Debris)->ArgName("first")->Arg(1)->Arg(0)->Unit(benchmark::kMicrosecond);
