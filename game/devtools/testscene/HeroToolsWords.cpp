#include "engine/content/Content.h"
#include "engine/driver/Driver.h"
#include "engine/scene/World.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/devtools/Written.h"
#include "game/devtools/testscene/WeaponBarrelHandle.h"
#include "game/devtools/testscene/WeaponBarrelOffsetAdjuster.h"

// The tools that need the game's own hero.
namespace Tovak {

namespace {

using Arguments = Engine::Driver::Arguments;

std::string AddTools(const Arguments&)
{
    Engine::SceneObject* const hero = Service<IMasterManagerService>().Dazu();
    if (!hero)
        throw std::runtime_error("there is no hero yet");
    if (!hero->FindInChildren<WeaponBarrelOffsetAdjuster>())
        Engine::Instantiate("HeroTools", hero);
    return "ok";
}

std::string DragBarrel(const Arguments& words)
{
    auto* const tool = Engine::World::Get().Find<WeaponBarrelOffsetAdjuster>();
    if (!tool)
        throw std::runtime_error("say hero-tools first");
    tool->EditorUpdate();
    auto& handle = tool->Handle().GetTransform();
    const Engine::Vec3 way(std::stof(words.at(0)), std::stof(words.at(1)), std::stof(words.at(2)));
    handle.SetPosition(handle.Position() + way);
    tool->EditorUpdate();
    return Written(handle.Position());
}

const Engine::DriverWord tools("hero-tools", "gives the hero what developers tune him with", AddTools);
const Engine::DriverWord barrel("drag-barrel X Y Z",
                                "moves the place that his gun fires from, by so many metres at most 0.1",
                                DragBarrel);

} // namespace

} // namespace Tovak
