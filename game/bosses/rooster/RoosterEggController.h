#pragma once

#include "game/combat/targets/Attackable.h"
#include "game/core/pools/ISpawnable.h"

#include <vector>

namespace Engine {
class Animator;
class Collider;
class FeedbackSequence;
} // namespace Engine

namespace Tovak {

class SimpleAddressablesSpawnable;

// Breaks after so many hits, however hard; until then it grows restless, and a chicken gets out.
class RoosterEggController : public Attackable, public ISpawnable
{
public:
    using Eggs = std::vector<Engine::Ref<RoosterEggController>>;

    RoosterEggController() : Attackable(EnemyTeam) {}

    // `list` holds the egg until it is over. The lifetime is drawn, in seconds.
    void SpawnEgg(Engine::Vec3 position, float eggSpawnYOffset, Engine::Vec2 lifetimeRange, int hits,
                  Eggs& list);
    void DestroyEgg(); // nothing hatches

    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)> Release) override;
    void Clear() override {}
    void OnRelease() override {}
    void OnRequested() override {}

    void TakeDamage(int damage, Engine::Vec3 direction, WeaponSubType weaponType, uint8_t team,
                    int playerRef = -1, bool isBossHit = false) override;
    void Describe(Engine::Fields& fields) override;

private:
    void ShowMesh(bool shown);
    void EndNow();
    Engine::Routine Hatch();
    Engine::Routine End();

    std::shared_ptr<SimpleAddressablesSpawnable> chickenSpawnable;
    float hatchShakingMaxSpeed = 3; // of its animation
    Engine::Ref<Engine::FeedbackSequence> OnSpawnFeedbacks, OnHatchFeedbacks, OnDestroyFeedbacks;
    Engine::Ref<Engine::SceneObject> mesh;
    Engine::Ref<Engine::Collider> body;
    Engine::Ref<Engine::Animator> animator;
    std::function<void(ISpawnable&)> ReleaseToPool;
    float lifetime = 0;
    Eggs* list = nullptr; // of the boss, whose child it is in the end
    Engine::RoutineHandle hatching;
    bool isEnding = false;
};

} // namespace Tovak
