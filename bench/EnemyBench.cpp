#include "engine/physics/Collider.h"
#include "game/campaign/enemies/EnemyBaseController.h"
#include "game/campaign/spawning/BaseSpawnable.h"
#include "tests/game/combat/CombatRun.h"

#include <benchmark/benchmark.h>

using namespace Tovak;

namespace {

// Out of the pool, difficulty effects included.
void EnemyOutOfItsPool(benchmark::State& state)
{
    Test::CombatRun run;
    auto& ground = run.world.AddObject("Meadow").AddComponent<Engine::BoxCollider>();
    ground.SetBox({0, -0.5f, 0}, {40, 1, 40});
    ground.SetWalkable(true);
    run.Pass(0.1);
    const auto thieves = Engine::Content::Get<BaseSpawnable>("Thieves");
    const Engine::SceneObject& point = run.world.AddObject("Point");
    thieves->Spawn(point, 0, nullptr);
    run.Pass(0.5);
    for (auto _ : state) {
        state.PauseTiming();
        thieves->ClearActive();
        run.world.Frame();
        state.ResumeTiming();
        thieves->Spawn(point, 0, nullptr);
    }
}
BENCHMARK(EnemyOutOfItsPool)->Unit(benchmark::kMicrosecond);

} // namespace
