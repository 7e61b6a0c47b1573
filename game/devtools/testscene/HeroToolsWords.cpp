/*
 * Adds three written commands for tuning the hero while the game runs. The first hangs the
 * HeroTools template on him; the other two look for its components in the world and fail with a
 * message if they find none, so it has to come first. One of them writes a weapon field and has it
 * applied, the other drags the barrel's handle and answers with the place it ended at.
 */
#include "engine/content/Content.h"
#include "engine/driver/Driver.h"
#include "engine/scene/World.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/devtools/Written.h"
#include "game/devtools/testscene/CheatInventoryAssigner.h"
#include "game/devtools/testscene/WeaponBarrelHandle.h"
#include "game/devtools/testscene/WeaponBarrelOffsetAdjuster.h"
#include "game/items/data/WeaponData.h"

#include <map>

// The tools that need the game's own hero.
namespace Tovak {

namespace {

using Arguments = Engine::Driver::Arguments;

std::string AddTools(const Arguments&)
{
    Engine::SceneObject* const hero = Service<IMasterManagerService>().Dazu();
    if (!hero)
        throw std::runtime_error("there is no hero yet");
    // A hero who already has the barrel adjuster below him gets no second set of tools.
    if (!hero->FindInChildren<WeaponBarrelOffsetAdjuster>()) {
        auto& weapons = *Engine::Instantiate("HeroTools", hero).Find<CheatInventoryAssigner>();
        weapons.Handler(nullptr, OnMapStartEventArgs{}); // the map may have begun before
    }
    return "ok";
}

template <class Tool> Tool& Given()
{
    if (auto* const tool = Engine::World::Get().Find<Tool>())
        return *tool;
    throw std::runtime_error("say hero-tools first");
}

std::string ChangeWeapon(const Arguments& words)
{
    auto& tool = Given<CheatInventoryAssigner>();
    const std::map<std::string, std::shared_ptr<WeaponData>*> fields{
        {"1", &tool.weapon1}, {"2", &tool.weapon2}, {"3", &tool.weapon3}};
    // The written digit itself is the key, so 0 and 4 are both refused below, and slot 0 can't be
    // reached.
    const auto field = fields.find(words.at(0));
    if (field == fields.end())
        throw std::runtime_error("there are slots 1 to 3");
    *field->second = Engine::Content::Get<WeaponData>(words.at(1));
    tool.OnEdited();
    return "ok";
}

std::string DragBarrel(const Arguments& words)
{
    auto& tool = Given<WeaponBarrelOffsetAdjuster>();
    // This step puts the handle on the barrel if it isn't there yet. Without it the step after the
    // drag could be the one that resets the handle, and the drag would be lost.
    tool.EditorUpdate();
    auto& handle = tool.Handle().GetTransform();
    const Engine::Vec3 way(std::stof(words.at(0)), std::stof(words.at(1)), std::stof(words.at(2)));
    handle.SetPosition(handle.Position() + way);
    // Carries the drag out: with a limit of 0.1, a way of 0.3 is cut to 0.1, and the answer is the
    // place after that cut. With no ranged weapon in hand the tool is parked, and the answer lies
    // far below the scene.
    tool.EditorUpdate();
    return Written(handle.Position());
}

const Engine::DriverWord tools("hero-tools", "gives the hero what developers tune him with", AddTools);
const Engine::DriverWord weapon("hero-weapon SLOT NAME",
                                "puts any weapon at its first level into slot 1, 2 or 3", ChangeWeapon);
const Engine::DriverWord barrel("drag-barrel X Y Z",
                                "moves the place that his gun fires from, by so many metres at most 0.1",
                                DragBarrel);

} // namespace

} // namespace Tovak
