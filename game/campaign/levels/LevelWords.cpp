/*
 * Gives the driver words to ask about a running level and a cheat to let it play itself. The words
 * are constants at namespace scope, so they exist before the game does; services and the world are
 * looked up when a word is used, not when it is registered. The cheat puts an AutomaticPlayer into
 * the world, and the report word later finds that same component and reads its account.
 */
#include "engine/driver/Driver.h"
#include "engine/scene/World.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/autoplay/AutomaticPlayer.h"
#include "game/combat/IAttackable.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"

// What the campaign adds to the written commands.
namespace Tovak {

namespace {

using Arguments = Engine::Driver::Arguments;

// Any word but "no" starts a player. "yes" leaves both options off, "spending" turns on
// takesOffers, and "tireless" turns on isTireless; the two are never on together.
std::string PlayByItself(const Arguments& words)
{
    const auto& how = words.at(0);
    auto* player = Engine::World::Get().Find<AutomaticPlayer>();
    // The old player goes first, so a change from spending to tireless replaces him instead of
    // adding a second.
    if (player)
        player->Object().Destroy();
    if (how != "no") {
        Engine::SceneObject& place = Engine::World::Get().PersistentScene().AddObject("Automatic Player");
        auto& added = place.AddComponent<AutomaticPlayer>();
        added.takesOffers = how == "spending";
        added.isTireless = how == "tireless";
    }
    return "ok";
}

std::string Health(const Arguments&)
{
    const Engine::SceneObject* dazu = Service<IMasterManagerService>().Dazu();
    // Before a hero exists there is no number to give, so the word fails with a reason rather than
    // answering zero.
    if (!dazu)
        throw std::runtime_error("there is no hero yet");
    const auto* hero = dazu->Find<IAttackable>();
    return std::to_string(hero->HitPoints()) + " " + std::to_string(hero->CurrentMaxHitPoints());
}

const Engine::DriverWord place("sub-map", "which sub-map of the level is current, from 0",
                               [](const Arguments&) {
                                   return std::to_string(Service<IMapsManagerService>().CurrentSubMapIndex());
                               });
const Engine::DriverCheat
    player("play-by-itself yes|spending|tireless|no",
           "lets an automatic player fight; a spending one pays to be healed and revived, a "
           "tireless one heals at once",
           PlayByItself);
// The account belongs to the player's component. Once "play-by-itself no" has removed him it is
// gone too, so ask for it before that.
const Engine::DriverWord report("played",
                                "how the automatic player's level went: 41s-35(3) ChesterBoss 52s-60(0) lost",
                                [](const Arguments&) {
                                    const auto* player = Engine::World::Get().Find<AutomaticPlayer>();
                                    return player ? player->Report() : "nobody plays by himself";
                                });
const Engine::DriverWord health("health", "the hero's hit points and their maximum", Health);

} // namespace

} // namespace Tovak
