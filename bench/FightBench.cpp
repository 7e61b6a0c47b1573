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

// The first campaign level with sixty enemies around the hero, as a player sees it: our own part of a
// drawn frame takes 4 ms at most.
void SixtyEnemiesSeen(benchmark::State& state)
{
    Engine::Log::SetPrinted(Engine::Log::Level::Error);
    const TempFolder folder;
    Test::WholeGame::Answer(folder.Path());
    Test::WholeGame game(folder.Path());
    OwnFrames frames(game.world);
    game.RunUntilIn(GameStateType::HUB);
    game.Pass(3);
    auto& maps = ServiceProvider::GetService<IMapsManagerService>();
    maps.SetSelectedLevelIndex(0);
    game.Manager().OnMapInfoSelected(maps.GetSelectedMapInfo());
    game.RunUntilIn(GameStateType::IN_MAP);
    game.Pass(8); // the countdown

    auto& hero = *game.Manager().Dazu()->Find<DazuAttackable>();
    constexpr const char* Kinds[] = {"Thieves", "Rabbits", "Snakes", "Hobos", "Clowns", "Bears"};
    Engine::SceneObject& point = game.world.AddObject("Point");
    for (int i = 0; i < 60; ++i) {
        const float angle = static_cast<float>(i) * 0.7f;
        point.SetPosition(hero.Object().Position() + Engine::Vec3(std::sin(angle), 0, std::cos(angle)) *
                                                         (4 + 0.1f * static_cast<float>(i)));
        Engine::Content::Get<BaseSpawnable>(Kinds[i % 6])->Spawn(point, 0, nullptr);
    }
    game.Pass(1);
    frames.Play(); // nothing was ever drawn before
    frames.Forget();
    for (auto _ : state) {
        hero.EnableShield(true);
        frames.Play();
        state.SetIterationTime(frames.Last());
    }
    state.counters["enemies"] = static_cast<double>(game.world.FindAll<EnemyBaseController>().size());
    state.counters["longest"] = frames.Longest() * 1000;
}
BENCHMARK(SixtyEnemiesSeen)->Iterations(600)->UseManualTime()->Unit(benchmark::kMillisecond);

} // namespace
