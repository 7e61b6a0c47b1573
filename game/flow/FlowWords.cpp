#include "engine/content/EnumNames.h"
#include "engine/driver/Driver.h"
#include "game/flow/MasterGameManager.h"

// What the game's flow adds to the written commands.
namespace Tovak {

namespace {

using Arguments = Engine::Driver::Arguments;

const Engine::DriverWord state("game-state", "which of the game's states is current", [](const Arguments&) {
    return std::string(Engine::NameOf(MasterGameManager::Instance()->StateMachine().currentStateType));
});

const Engine::DriverWord search("search-match", "searches for an online match", [](const Arguments&) {
    MasterGameManager::Instance()->OnMPGameModeSelected(nullptr);
    return std::string("ok");
});

} // namespace

} // namespace Tovak
