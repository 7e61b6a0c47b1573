#pragma once

#include "engine/physics/Layer.h"
#include "engine/scene/Component.h"
#include "game/combat/turret/ISkillSpawnable.h"
#include "game/core/IResetable.h"
#include "game/core/ISubscriber.h"
#include "game/core/ITrackable.h"
#include "game/core/events/MapEvents.h"
#include "game/core/time/TimerHandle.h"

#include <optional>

namespace Engine {
class Collider;
class FeedbackSequence;
} // namespace Engine

namespace Tovak {

class IAttackable;
class ITimersManager;
class Inventory;
class SpawnableTargetAssignerBase;
class WeaponData;

// A gun that a skill places beside its owner. It shoots the nearest enemy in sight until its time is
// over, it is destroyed, or there is nothing left to fight for.
class Turret : public Engine::Component,
               public ISkillSpawnable,
               public ITrackable,
               public IResetable,
               public ISubscriber<OnSubMapWinConditionReached>
{
public:
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void Describe(Engine::Fields& fields) override;

    Engine::SceneObject& Transform() override { return Object(); }
    Engine::Vec3 GetWorldPosition() const override;
    void Setup(std::shared_ptr<SpawnSkillData> skillData, Engine::SceneObject& owner, int level,
               uint8_t team) override;
    void Init(std::function<void(ISpawnable&)> Release) override;
    void OnRequested() override;
    void OnRelease() override;
    void Clear() override;
    void _Reset() override;
    void Handler(const void* sender, const OnSubMapWinConditionReached& e) override;

private:
    bool IsValid(IAttackable* target) const;
    void UpdateTarget();
    void Shoot();
    void ApplyHit(IAttackable& target, std::optional<Engine::Vec3> direction, float damageMultiplier);
    void ResetAll();
    void OnLifetimeEnd();
    void OnOwnerDeath() { StartPopOff(); }
    void OnDestruction();
    void StartPopOff();
    Engine::Routine Appear();
    Engine::Routine Leave(Engine::Ref<Engine::FeedbackSequence> feedback);

    Engine::Ref<Engine::SceneObject> turretHeadTransform;
    std::shared_ptr<SpawnableTargetAssignerBase> targetsTargetAssigner;
    float rotationSpeed = 60;    // degrees a second while idle; the share of the turn to a target a second
    float updateTargetsTime = 1; // seconds
    float targetDetectingDistance = 12;
    float maxShootAngle = 10; // degrees
    bool fixToValidTarget = true;
    std::shared_ptr<WeaponData> turretWeaponData;
    Engine::LayerMask targetsLayerMask = Engine::DefaultLayers;
    TimerHandle lifeTimeTimerHandle = TimerHandle::TURRET_LIFETIME;
    Engine::Ref<Engine::FeedbackSequence> onSpawnFeedback, onPopOffFeedback, onDeathFeedback;

    bool isActive = false;
    bool isLifetimeOver = false; // it may end before the turret has appeared
    std::function<void(ISpawnable&)> ReleaseToPool;
    Engine::Ref<Engine::Collider> turretCollider;
    Engine::Ref<IAttackable> currentTarget, attackable;
    Engine::Ref<Inventory> inventory;
    Engine::Ref<ITimersManager> timerManager;
    float lifetime = 0; // seconds
    float updateTargetsTimer = 0;
};

} // namespace Tovak
