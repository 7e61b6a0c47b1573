/*
 * Lets the program play online matches by itself. In each update a FightingWay decides where to go
 * and whether to strike, and the component turns that into held keys and strikes. One driver
 * command adds or removes this player, another reports the match's state and player count.
 */
#include "engine/content/EnumNames.h"
#include "engine/driver/Driver.h"
#include "engine/net/NetworkObject.h"
#include "engine/scene/World.h"
#include "game/core/input/HeldKeys.h"
#include "game/multiplayer/autoplay/FightingWay.h"
#include "game/multiplayer/session/MultiplayerManager.h"

namespace Tovak {

namespace {

// Plays online matches through mouse and keys, beside the automatic player of levels.
class AutomaticFighter : public Engine::Component
{
public:
    void OnUpdate() override
    {
        // Comes first, as it works out the walk, strike and target read below.
        way.Think(GetWorld().GetTime().Delta());
        keys.Hold(Engine::Key::F, false); // he lets go in the frame after he pressed
        if (!way.Own())
            return keys.LetGo();
        keys.Walk(way.Walk());
        // The target lies at the avatar's own height, not the enemy's, and the aim is raised from
        // there.
        if (way.Strikes())
            keys.StrikeAt(way.Target() + Engine::Up);
    }
    // Otherwise keys from the last update would stay down.
    void OnDisabled() override { keys.LetGo(); }

private:
    FightingWay way;
    HeldKeys keys;
};

const Engine::DriverCheat player("fight-by-itself yes|no", "lets an automatic player fight in online matches",
                                 [](const auto& words) {
                                     // An earlier fighter goes whatever the word is, so saying yes
                                     // twice doesn't leave two.
                                     if (const auto* fighter = Engine::World::Get().Find<AutomaticFighter>())
                                         fighter->Object().Destroy();
                                     if (words.at(0) == "yes")
                                         Engine::World::Get()
                                             .PersistentScene()
                                             .AddObject("Automatic Fighter")
                                             .template AddComponent<AutomaticFighter>();
                                     return std::string("ok");
                                 });
const Engine::DriverWord state("match", "how far the online match is: its state, and the players in it",
                               [](const auto&) {
                                   // Needs a MultiplayerManager, as the instance is dereferenced;
                                   // a missing runner counts as 0 players.
                                   const auto& match = *MultiplayerManager::Instance();
                                   const auto* runner = match.GetRunner();
                                   return std::string(Engine::NameOf(match.State())) + " " +
                                          std::to_string(runner ? runner->PlayerCount() : 0);
                               });

} // namespace

} // namespace Tovak
