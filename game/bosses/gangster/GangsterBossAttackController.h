#pragma once

#include "game/bosses/common/BossAttackController.h"

namespace Engine {
class Particles;
}

namespace Tovak {

class PhysicsEventsPublisher;

// The Gangster fires rockets from his truck, and runs people over with it. Its bumper hurts whenever it
// moves. The speed of the dash is in metres a frame, not a second.
class GangsterBossAttackController : public BossAttackController
{
public:
    void OnCreated() override;
    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

    void Attack(IAttackable* target, std::function<void()> OnAttackCompleted, AttackType attackType) override;
    void StopAttackRoutine() override;
    std::vector<AttackType> GetAvailableAttacks(IAttackable* target) override;
    void StartCoolDowns(const std::vector<AttackType>& attackTypes) override;
    void HideSigns() override;

protected:
    void OnAnimationAboutToExitNormal() override;
    void OnAnimationAboutToExitHeavy() override;
    void DoDamageRanged(IAttackable& attackable, std::optional<Engine::Vec3> direction,
                        const Weapon& weapon) override;
    void DoDamageHeavy(IAttackable& attackable, std::optional<Engine::Vec3> direction,
                       const Weapon& weapon) override;
    Engine::Routine AttackNormal(Engine::Ref<IAttackable> target) override;
    Engine::Routine AttackHeavy(Engine::Ref<IAttackable> target) override;
    // GangsterDash.cpp
    Engine::Routine AttackDash(Engine::Ref<IAttackable> target) override;

private:
    using BossAttackController::Attack;

    Engine::Routine FireSalvo(Engine::Ref<IAttackable> target, AttackType attackType);
    void Celebrate();
    void StopDashEffects();

    void StartRun();
    void EndRun();
    void EnableBumperDamage(bool enable);
    void OnBumperTriggerEnter(Engine::Collider& other);
    void OnBumperTriggerStay(Engine::Collider& other);
    void TakeBumperDamager(IAttackable& victim);

    Engine::Ref<Engine::SceneObject> gangsterTransform; // who stands on it
    Engine::Ref<Engine::SceneObject> truckTransform;
    Engine::Ref<Engine::Collider> truckCollider;

    IntRange dashDamageRange{22, 29};
    float dashCooldownDefault = 10, dashChargeTime = 1; // seconds
    float dashSpeed = 0.5f;                             // metres a frame
    float dashAcceleration = 0.5f;                      // of that speed, a second
    float dashMinDistance = 7, dashMaxDistance = 26;
    std::shared_ptr<Engine::Template> dashTargetIndicatorPrefab;
    std::vector<Engine::Ref<Engine::Particles>> dashVFXs;
    float dashTargetIndicatorYOffset = 0.05f;
    float dashTargetIndicatorForwardOffset = 2.5f; // from the truck's middle
    Engine::LayerMask dashStopLayers = Engine::MaskOf(Engine::Layer::Default);
    std::shared_ptr<Engine::Sound> dashAudioClip;

    Engine::Ref<Engine::Collider> bumperCollider;
    IntRange bumperNormalDamageRange{6, 10};
    float bumperTimeBetweenDamage = 0.5f; // seconds
    Engine::Ref<PhysicsEventsPublisher> physicsEventPublisher;

    bool isAlreadyVictory = false; // he has laughed about this attack
    float dashCooldown = 0;
    Engine::Ref<Engine::SceneObject> dashTargetIndicator;
    Engine::RoutineHandle gangsterTurn;
    bool isDashing = false, dashHitTarget = false;
    Engine::Ref<IAttackable> bumperTarget;
    float bumperDamageTimer = 0;
};

} // namespace Tovak
