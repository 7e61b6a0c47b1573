/*
 * Declares a boss's attacks with a log and the settings that shape them. The overrides are the
 * base class's way in: it asks which attacks are open, runs their routines and has the hits
 * applied. Settings come in groups, one for each attack, and are followed by the state of the
 * fight: parts found at creation or on equipping, marks made at the start, and the cooldowns left.
 */
#pragma once

#include "game/bosses/common/BossAttackController.h"

namespace Engine {
class NavAgent;
class Particles;
} // namespace Engine

namespace Tovak {

class BossMovementController;
class PhysicsEventsPublisher;

// The Barbarian fights with a log: he swings it, smashes the ground, whirls about and throws it; and he
// charges. Speeds of the charge and of the falling log are metres a frame, not a second.
class BarbarianBossAttackController : public BossAttackController
{
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

    bool CanAttack(IAttackable* target) override;
    std::vector<AttackType> GetAvailableAttacks(IAttackable* target) override;
    // Needs an equipped weapon, whose record holds these cooldowns.
    std::vector<AttackType> GetAvailableShortRangeAttacks() override;
    void OnApplyNormalAttack() override;
    void OnApplyHeavyAttack() override;
    void StartCoolDowns(const std::vector<AttackType>& attackTypes) override;
    // Also stops the three particle effects, not just the marks.
    void HideSigns() override;

protected:
    void OnWeaponEquiped(Weapon& weapon) override;
    void OnAnimationAboutToExitHeavy() override;
    Engine::Routine AttackNormal(Engine::Ref<IAttackable> target) override;
    Engine::Routine AttackHeavy(Engine::Ref<IAttackable> target) override;
    // BarbarianCharge.cpp
    Engine::Routine AttackDash(Engine::Ref<IAttackable> target) override;
    // BarbarianLog.cpp
    Engine::Routine AttackArea(Engine::Ref<IAttackable> target) override;
    Engine::Routine AttackLogThrow(Engine::Ref<IAttackable> target) override;

private:
    // Used for the mark and again for the strike, from wherever he stands at that moment.
    Engine::Vec3 SmashPoint() const;
    void StopAgent();

    void StartRun();
    void EndRun();
    void OnBarbarianTriggerEnter(Engine::Collider& other);

    Engine::Routine FallOfTheLog(Engine::Vec3 rest);
    Engine::Routine FetchTheLog();
    void StrikeWithTheLog();
    bool GoToLog(Engine::Vec3 logPosition);
    void PickUpLog();
    void StopWhirl();
    void OnWhirlwindTriggerEnter(Engine::Collider& other);

    // Its position and forward direction place the marks of the swing and the smash.
    Engine::Ref<Engine::SceneObject> barbarianTransform; // his body
    Engine::Ref<Engine::SceneObject> weaponParent;       // the hand, whose first child is the log
    Engine::Ref<Engine::Collider> barbarianCollider;

    std::shared_ptr<Engine::Template> swingTargetIndicatorPrefab;
    float swingTargetIndicatorYOffset = 0.05f;
    // To either side of straight ahead, so 60 makes an arc of 120.
    float swingAttackHalfAngle = 60; // degrees

    std::shared_ptr<Engine::Template> smashTargetIndicatorPrefab;
    Engine::Ref<Engine::Particles> smashVFX;
    float smashTargetIndicatorYOffset = 0.05f;
    // With both at 3 the circle begins at his feet and ends 6 m ahead.
    float smashAttackRange = 3, smashAttackRadius = 3; // from him to the middle, and around it

    std::shared_ptr<Engine::Template> chargeTargetIndicatorPrefab;
    Engine::Ref<Engine::Particles> chargeVFX;
    float chargeTargetIndicatorYOffset = 0.05f;
    float chargeChargeTime = 1;      // seconds of winding up
    // At 60 frames a second this is 24 metres a second. Describe demands that it and the
    // acceleration be above zero.
    float chargeSpeed = 0.4f;        // metres a frame
    float chargeAcceleration = 0.8f; // of that speed, a second
    float chargeAnimExitDistance = 2.5f;
    float chargeMaxDistance = 18;
    // Seconds, then metres: the charge is offered only to a target farther away than this.
    float chargeCooldownDefault = 8, chargeMinDistance = 7;
    float chargeRecoveryTime = 1;
    std::shared_ptr<Engine::Sound> chargeAttackAudioClip;
    IntRange chargeDamageRange{20, 26};
    Engine::LayerMask chargeStopLayers = Engine::MaskOf(Engine::Layer::Default);
    // Switched off in OnStart.
    Engine::Ref<Engine::Collider> chargeCollider;
    Engine::Ref<PhysicsEventsPublisher> physicsEventPublisher;

    std::shared_ptr<Engine::Template> logThrowTargetIndicatorPrefab;
    Engine::Ref<Engine::Particles> logThrowVFX;
    float logThrowTargetIndicatorYOffset = 0.05f;
    float LogThrowingTime = 0.7f, LogFloatTimeBeforeFalling = 0.8f; // seconds
    IntRange logDamageRange{18, 24};
    // At 60 frames a second this is 36 metres a second; it must be above zero, as must the
    // acceleration.
    float logFallingSpeed = 0.6f;        // metres a frame
    float logFallingAcceleration = 1.2f; // of that speed, a second
    float logPickUpSpotDistanceFromLog = 1.6f;
    float logThrowRecoveryTime = 1;
    float logDamageRadius = 3;
    float logFlyYOffset = 7, logLandYOffset = 0.3f, logDamageY = 0.5f;
    // The throw is offered only beyond this distance, one metre more than the charge needs by
    // default.
    float LogThrowCooldownDefault = 10, logMinDistance = 8;

    std::shared_ptr<Engine::Template> whirlwindTargetIndicatorPrefab;
    float whirlwindTargetIndicatorYOffset = 0.05f;
    float whirlwindDuration = 4;
    IntRange whirlwindHitDamageRange{16, 22};
    float whirlwindSpeed = 6, whirlwindAcceleration = 5; // metres per second
    float whirlwindRecoveryTime = 1.5f;
    // The whirl is offered only nearer than the maximum. By default that overlaps with the charge
    // between 7 and 9 m.
    float whirlwindMinDistance = 1.5f, whirlwindMaxDistance = 9;
    float whirlwindCooldownDefault = 12;
    std::shared_ptr<Engine::Sound> whirlwindAudioClip;

    Engine::Ref<BossMovementController> movementController;
    Engine::Ref<Engine::NavAgent> agent;
    // This and the next two are empty until a weapon is equipped, and are found again for each new
    // one.
    Engine::Ref<Engine::SceneObject> logTransform;
    Engine::Ref<Engine::Collider> logCollider;
    Engine::Ref<PhysicsEventsPublisher> logPhysicsEventPublisher;
    // Made from their prefabs in OnStart, so they are empty before that.
    Engine::Ref<Engine::SceneObject> swingTargetIndicator, smashTargetIndicator, chargeTargetIndicator,
        whirlwindTargetIndicator, logThrowTargetIndicator;
    // At zero or below the attack is ready. Running cooldown routines hold the addresses of these
    // fields.
    float chargeCooldown = 0, logThrowCooldown = 0, whirlwindCooldown = 0; // seconds left
    bool chargeHitTarget = false;
    // Set when the animator's "Attack_Area" publisher reports its exit.
    bool areaAttackfinished = false; // his animation has had enough
    bool canPickUpLog = false;
};

} // namespace Tovak
