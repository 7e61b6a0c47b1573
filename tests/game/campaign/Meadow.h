/*
 * Builds a small playable scene for tests to inherit: walkable ground, a hero, and a started
 * sub-map. The constructor does all of this before the test body runs, and Spawn then adds content
 * to the same world.
 */
#pragma once

#include "engine/physics/Collider.h"
#include "game/campaign/spawning/BaseSpawnable.h"
#include "game/combat/effects/EffectsManager.h"
#include "game/combat/targets/DazuAttackable.h"
#include "game/core/events/ApplicationEvents.h"
#include "tests/game/combat/CombatRun.h"

namespace Tovak::Test {

// 40 by 40 metres of grass with a hero in the middle, while a sub-map is played.
struct Meadow : CombatRun
{
    Meadow()
    {
        auto& ground = world.AddObject("Meadow").AddComponent<Engine::BoxCollider>();
        // The box is 1 high and centred at -0.5, so the surface lies at y = 0.
        ground.SetBox({0, -0.5f, 0}, {40, 1, 40});
        ground.SetWalkable(true);
        // The hero stays inactive until its components and the master's reference to it are in
        // place.
        Engine::SceneObject& body = world.AddObject("Hero", false);
        body.AddComponent<BonusManager>();
        body.AddComponent<EffectsManager>();
        auto& collider = body.AddComponent<Engine::CapsuleCollider>();
        collider.SetCapsule({0, 1.2f, 0}, 0.4f, 2.4f);
        collider.SetLayer(Engine::Layer::Hero);
        hero = &body.AddComponent<DazuAttackable>();
        master->hero = body;
        body.SetActive(true);
        Pass(0.1);
        Publish(OnMapStarPlayEventArgs{false});
    }

    // By the name of its spawnable.
    template <class Kind> Kind& Spawn(const std::string& name, Engine::Vec3 place = {6, 0, 0})
    {
        Engine::SceneObject& point = world.AddObject("Point");
        point.SetPosition(place);
        auto* made = Engine::Content::Get<BaseSpawnable>(name)->Spawn(point, 0, nullptr);
        // A name that yields another kind throws std::bad_cast here instead of returning a wrongly
        // typed object.
        return dynamic_cast<Kind&>(*made);
    }

    DazuAttackable* hero = nullptr;
};

} // namespace Tovak::Test
