#pragma once

#include "game/combat/attack/BaseAttackController.h"
#include "game/items/data/IntRange.h"

#include <optional>

namespace Engine {
class AudioSource;
class Sound;
class Template;
class Transform;
} // namespace Engine

namespace Tovak {

// How bosses attack: one routine for each type of attack, of which every boss makes his own. An attack ends
// with OnAttackCompletedTemp, called by its routine or by its animation.
class BossAttackController : public BaseAttackController
{
public:
    Engine::Event<AttackType> OnAttackCooldownFinished;

    void OnStart() override;
    void OnDestroyed() override;
    void Describe(Engine::Fields& fields) override;

    void Attack(IAttackable* target, std::function<void()> OnAttackCompleted, AttackType attackType) override;
    void StopAttackRoutine() override;
    bool CanAttack(IAttackable*) override { return true; }
    void _Reset() override;

    // Special attacks that are ready, and for which the target stands right; always in the same order.
    virtual std::vector<AttackType> GetAvailableAttacks(IAttackable* /*target*/) { return {}; }
    virtual std::vector<AttackType> GetAvailableShortRangeAttacks() { return {}; }
    // The moments at which his animations strike
    virtual void OnApplyNormalAttack();
    virtual void OnApplyHeavyAttack();
    virtual void StartCoolDowns(const std::vector<AttackType>& attackTypes) = 0;
    virtual void OnBossDeath();
    virtual void HideSigns(); // of his attacks, for good: the fight is over

protected:
    static constexpr float AimHeight = 2; // in the world: bodies of those who can be attacked reach above it

    using BaseAttackController::CanAttack;

    Engine::Routine Attack(Engine::Ref<IAttackable> attackable, AttackType attackType) override;
    void OnWeaponEquiped(Weapon& weapon) override;
    void OnAttackHit(const Targets& targetsBuffer, int count, Weapon& weapon) override;
    virtual void OnAnimationAboutToExitNormal();
    virtual void OnAnimationAboutToExitHeavy();
    virtual void DoDamageRanged(IAttackable& attackable, std::optional<Engine::Vec3> direction,
                                const Weapon& weapon);
    virtual void DoDamageHeavy(IAttackable& attackable, std::optional<Engine::Vec3> direction,
                               const Weapon& weapon);
    // Leave out what he has no attack for.
    virtual Engine::Routine AttackNormal(Engine::Ref<IAttackable> target);
    virtual Engine::Routine AttackHeavy(Engine::Ref<IAttackable> target);
    virtual Engine::Routine AttackDash(Engine::Ref<IAttackable> target);
    virtual Engine::Routine AttackArea(Engine::Ref<IAttackable> target);
    virtual Engine::Routine AttackLogThrow(Engine::Ref<IAttackable> target);

    // The living around a place, enemies left out. The cone is seen from the boss; a half angle of 0 or of
    // 360 and more is none. Returns how many stand in the buffer.
    int GetTargetsNonAloc(Targets& buffer, Engine::Vec3 position, Engine::Vec3 forward, float attackRange,
                          float attackHalfAngle, bool useWeaponRange);
    // Hits everybody whom such a search has found with the weapon's normal or heavy blow.
    void StrikeTargets(int count, bool isHeavy);
    // Special attacks and contact: a roll in the range, whose upper bound never comes.
    void DoSpecialDamage(IAttackable& target, IntRange damageRange);
    // The weapon is ready, and nothing stands between him and a target within its reach.
    bool IsInReach(IAttackable& target) const;
    Engine::Vec3 GetNextStepMovePosition(Engine::Vec3 nextStep, Engine::Vec3 currentPosition,
                                         Engine::Vec3 targetPoint, bool& hasReachedTarget) const;
    // The next frame in which time passes. Runs that move so much a frame stand still with it.
    static Engine::ConditionWait NextMovingFrame();

    // Both end by themselves only when they are stopped, or the turn is done.
    Engine::Routine LookFollowTarget(Engine::Ref<Engine::SceneObject> body,
                                     Engine::Ref<Engine::SceneObject> target);
    Engine::Routine TurnTo(Engine::Ref<Engine::SceneObject> body, Engine::Vec3 direction,
                           float speedInversed);
    void FaceTarget(Engine::SceneObject& body, Engine::SceneObject& target); // until StopFacing
    void StopFacing();
    void StopTurning(); // the timed turn

    // Counts `cooldown` down from `seconds`, and tells.
    Engine::Routine Cooldown(float* cooldown, float seconds, AttackType attackType);
    // A sign on the ground of his own: hidden, and gone with him.
    Engine::SceneObject* MakeIndicator(const std::shared_ptr<Engine::Template>& indicator);
    // The heading of a level direction in degrees.
    static float YawOf(Engine::Vec3 direction);

    void PlayAttackAudio(const std::shared_ptr<Engine::Sound>& clip, bool loop);
    void StopAttackAudio();
    void CompleteAttack();

    Engine::LayerMask targetsLayers = 0;
    Engine::Ref<Engine::AudioSource> attackAudioSource;
    Engine::RoutineHandle lookFollowRoutine;

private:
    Engine::Ref<Engine::SceneObject> signs; // parent of all indicators
};

} // namespace Tovak
