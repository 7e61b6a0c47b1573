#include "bench/OwnFrames.h"
#include "engine/log/Log.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/enemies/EnemyBaseController.h"
#include "game/campaign/spawning/BaseSpawnable.h"
#include "game/combat/targets/DazuAttackable.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/core/WholeGame.h"

#include <benchmark/benchmark.h>

using namespace Tovak;

namespace {

// The first campaign level with enemies of all kinds around a hero that they can't hurt.
struct Fight
{
    explicit Fight(int64_t enemies)
    {
        Test::WholeGame::Answer(folder.Path());
        game = std::make_unique<Test::WholeGame>(folder.Path());
        game->RunUntilIn(GameStateType::HUB);
        game->Pass(3);
        auto& maps = Tovak::Service<IMapsManagerService>();
        maps.SetSelectedLevelIndex(0);
        game->Manager().OnMapInfoSelected(maps.GetSelectedMapInfo());
        game->RunUntilIn(GameStateType::IN_MAP);
        game->Pass(8); // the countdown

        hero = game->Manager().Dazu()->Find<DazuAttackable>();
        constexpr const char* Kinds[] = {"Thieves", "Rabbits", "Snakes", "Hobos", "Clowns", "Bears"};
        Engine::SceneObject& point = game->world.AddObject("Point");
        for (int64_t i = Enemies(); i < enemies; ++i) { // some stand there already
            const float angle = static_cast<float>(i) * 0.7f;
            point.SetPosition(hero->Object().Position() + Engine::Vec3(std::sin(angle), 0, std::cos(angle)) *
                                                              (4 + 0.1f * static_cast<float>(i)));
            Engine::Content::Get<BaseSpawnable>(Kinds[i % 6])->Spawn(point, 0, nullptr);
        }
        game->Pass(1);
    }
    int64_t Enemies() const
    {
        return static_cast<int64_t>(game->world.FindAll<EnemyBaseController>().size());
    }

    const TempFolder folder;
    std::unique_ptr<Test::WholeGame> game;
    DazuAttackable* hero = nullptr;
};

// As a player sees it: our own part of a drawn frame takes 4 ms at most.
void SixtyEnemiesSeen(benchmark::State& state)
{
    Engine::Log::SetPrinted(Engine::Log::Level::Error);
    Fight fight(60);
    OwnFrames frames(fight.game->world);
    frames.Play(); // nothing was ever drawn before
    frames.Forget();
    for (auto _ : state) {
        fight.hero->EnableShield(true);
        frames.Play();
        state.SetIterationTime(frames.Last());
    }
    state.counters["enemies"] = static_cast<double>(fight.Enemies());
    state.counters["longest"] = frames.Longest() * 1000;
}
BENCHMARK(SixtyEnemiesSeen)->Iterations(600)->UseManualTime()->Unit(benchmark::kMillisecond);

// How many times faster than a player's clock it runs without a screen. Arguments: enemies.
void FightUnseen(benchmark::State& state)
{
    Engine::Log::SetPrinted(Engine::Log::Level::Error);
    Fight fight(state.range(0));
    for (auto _ : state) {
        fight.hero->EnableShield(true);
        fight.game->world.Frame();
    }
    state.counters["enemies"] = static_cast<double>(fight.Enemies());
    state.counters["times_real_time"] = benchmark::Counter(
        static_cast<double>(state.iterations()) * Engine::Time::FrameSeconds, benchmark::Counter::kIsRate);
}
BENCHMARK(FightUnseen)->Arg(10)->Arg(50)->Iterations(60 * 60)->Unit(benchmark::kMicrosecond);

} // namespace
