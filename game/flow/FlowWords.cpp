#include "engine/content/EnumNames.h"
#include "engine/driver/Driver.h"
#include "engine/scene/World.h"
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

const Engine::DriverWord state("game-state", "which of the game's states is current", [](const Arguments&) {
    return std::string(Engine::NameOf(Game().StateMachine().currentStateType));
});

} // namespace

} // namespace Tovak
