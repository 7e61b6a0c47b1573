/*
 * Adds two written commands: one answers with the name of the game's current state, the other
 * starts a campaign level. Both need a MasterGameManager in the world and fail with a message if
 * there is none.
 */
#include "engine/content/EnumNames.h"
#include "engine/driver/Driver.h"
#include "engine/scene/World.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/flow/MasterGameManager.h"

// What the game's flow adds to the written commands.
namespace Tovak {

namespace {

using Arguments = Engine::Driver::Arguments;

MasterGameManager& Game()
{
    if (auto* game = Engine::World::Get().Find<MasterGameManager>())
        return *game;
    throw std::runtime_error("the game hasn't begun");
}

std::string StartLevel(const Arguments& words)
{
    auto& maps = Service<IMapsManagerService>();
    // With 10 levels per difficulty the numbers run from 1 to 30: 11 becomes index 10, while 0 and
    // 31 are refused.
    const int index = std::stoi(words.at(0)) - 1;
    if (index < 0 || index >= 3 * maps.LevelsCountPerDifficulty())
        throw std::runtime_error("there is no such level");
    maps.SetSelectedLevelIndex(index);
    MasterGameManager& game = Game();
    // Loading copies the flag to the state machine's blackboard during the next call, so it must
    // be set before that call and can be cleared right after it.
    game.SetOnlyBossSubMap(words.size() > 1 && words[1] == "boss");
    game.OnMapInfoSelected(maps.GetSelectedMapInfo());
    game.SetOnlyBossSubMap(false); // the levels after this one begin at their beginning
    return "ok";
}

const Engine::DriverWord state("game-state", "which of the game's states is current", [](const Arguments&) {
    return std::string(Engine::NameOf(Game().StateMachine().currentStateType));
});
const Engine::DriverCheat start("level NUMBER [boss]",
                                "starts a campaign level, counted from 1 over all difficulties, or goes "
                                "straight to its boss",
                                StartLevel);

} // namespace

} // namespace Tovak
