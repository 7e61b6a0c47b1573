/*
 * Times enemies in a small test world: one spawn, a frame with a crowd after a moving hero, and
 * sixty frames in which ten of sixty fall. Each case builds its own Meadow and lets it run before
 * the loop, so the first moments stay out of the figures. Where an iteration has to clear or
 * refill the field, it stops the clock for that.
 */
#include "game/campaign/enemies/EnemyBaseController.h"
#include "game/combat/targets/EnemyAttackable.h"
#include "tests/game/campaign/Meadow.h"

#include <benchmark/benchmark.h>

using namespace Tovak;

namespace {

// Out of the pool, difficulty effects included.
void EnemyOutOfItsPool(benchmark::State& state)
{
    Test::Meadow run;
    const auto thieves = Engine::Content::Get<BaseSpawnable>("Thieves");
    const Engine::SceneObject& point = run.world.AddObject("Point");
    // A spawn off the clock, so that even the first timed one follows an earlier one.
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

// A frame of sixty of all kinds who are after a hero that they can't hurt.
void SixtyEnemiesInAFrame(benchmark::State& state)
{
    Test::Meadow run;
    run.hero->EnableShield(true);
    constexpr const char* Kinds[] = {"Thieves", "Rabbits", "Snakes", "Hobos", "Clowns", "Bears"};
    for (int i = 0; i < 60; ++i) {
        const float angle = static_cast<float>(i) * 0.7f;
        run.Spawn<EnemyBaseController>(Kinds[i % 6],
                                       Engine::Vec3(std::sin(angle), 0, std::cos(angle)) * 17.0f);
    }
    run.Pass(1);
    double time = 0;
    for (auto _ : state) {
        // A fixed step per frame, however long the frame really took: 0.5 radians a second on
        // radius 12 move the hero 6 units a second.
        time += 1 / 60.0;
        const float angle = static_cast<float>(time) * 0.5f;
        run.hero->GetTransform().SetPosition(Engine::Vec3(std::sin(angle), 0, std::cos(angle)) * 12.0f);
        run.world.Frame();
    }
}
BENCHMARK(SixtyEnemiesInAFrame)->Unit(benchmark::kMicrosecond);

// Sixty frames in which ten limp bodies roll about among fifty enemies.
void TenEnemiesFall(benchmark::State& state)
{
    Test::Meadow run;
    run.hero->EnableShield(true);
    std::vector<EnemyBaseController*> enemies;
    // Rows of ten, 3 apart: enemy 23 stands at x -5, z -2.
    for (int i = 0; i < 60; ++i)
        enemies.push_back(&run.Spawn<EnemyBaseController>(
            "Hobos", {static_cast<float>(i % 10) * 3 - 14, 0, static_cast<float>(i / 10) * 3 - 8}));
    run.Pass(1);
    for (auto _ : state) {
        state.PauseTiming();
        // A view into enemies, not a copy: the new ones are written into the same ten slots below,
        // so the next iteration fells those.
        const std::span fallen = std::span(enemies).first(10);
        for (EnemyBaseController* enemy : fallen)
            enemy->Health().TakeDamage(1000, Engine::Right, WeaponSubType::PISTOL, 0);
        run.world.Frame();
        state.ResumeTiming();
        for (int i = 0; i < 60; ++i)
            run.world.Frame();
        state.PauseTiming();
        run.Pass(2);
        for (EnemyBaseController*& enemy : fallen)
            enemy = &run.Spawn<EnemyBaseController>("Hobos", {10, 0, 10});
        run.Pass(0.5);
        state.ResumeTiming();
    }
}
BENCHMARK(TenEnemiesFall)->Unit(benchmark::kMicrosecond);

} // namespace
