#pragma once

#include "game/combat/attack/BaseAttackController.h"
#include "game/combat/attack/IMarksTarget.h"
#include "game/combat/attack/MovementBlockState.h"
#include "game/core/IActivatable.h"
#include "game/core/input/DirectionTranslator.h"
#include "game/core/input/InputData.h"
#include "game/core/pools/Pool.h"
#include "game/core/time/TimerHandle.h"

#include <deque>
#include <optional>

namespace Engine {
class AudioSource;
class CharacterMover;
class Sound;
class Template;
struct Contact;
} // namespace Engine

namespace Tovak {

class HeavyHit;
class IAnimEventPlayer;
class ITimersManager;
class ParticleSystemHandler;
class TargetIndicator;
enum class WeaponType;

// How the hero fights: swings that queue up to a combo, shots, and a roll through his enemies. Once a
// frame he is told what the player wants, in this order: attack, roll, ProcessAttackQueue and, while the
// player walks, InteruptAttackQueue. The order matters: a tap while running must still become a swing.
class PlayerAttackController : public BaseAttackController, public IActivatable, public IMarksTarget
{
public:
    PlayerAttackController();
    ~PlayerAttackController() override;

    void OnStart() override;
    void OnUpdate() override;
    void Describe(Engine::Fields& fields) override;

    void Activate(bool isActive) override;
    void OnAttackInputHandler(const AttackInputArgs& aim);
    void OnDashInputHandler(Engine::Vec3 direction);
    void TurnTo(const AttackInputArgs& aim);
    void ProcessAttackQueue();
    void InteruptAttackQueue(); // a roll that waits there is kept, with all behind it
    MovementBlockState GetMovementBlockState() const;
    // With the square of the way he went in this frame.
    void OnMoveStateChangedHandler(float speedSqr);

    bool IsBusy() const { return IsAttacking() || isAttackingRanged || isDashing; }
    bool IsDashing() const { return isDashing; }
    bool IsAttackingRanged() const { return isAttackingRanged; }
    int DashRemainingCharges() const { return dashRemainingCharges; }
    IAttackable* AutoaimTarget() const override { return autoaimTarget.Get(); }

    using BaseAttackController::CanAttack;
    bool CanAttack(IAttackable* target) override; // raises: the player decides
    void OnApplyAttack() override;
    void _Reset() override;

protected:
    void SetupAnimator(const WeaponData& weaponData) override;
    void OnWeaponEquiped(Weapon& weapon) override;
    void OnAttackHit(const Targets& targetsBuffer, int count, Weapon& weapon) override;

private:
    struct MeleeAttackArgs
    {
        bool IsDash = false;
        Engine::Vec3 Direction{0}; // of a swing, in the world; of a roll, as the stick gave it
    };
    using Clips = std::vector<std::shared_ptr<Engine::Sound>>; // by combo step

    void BindClips();
    WeaponType EquipedWeaponType() const;
    float PlaybackSpeed() const;
    Engine::Vec3 GetAttackDirection(const AttackInputArgs& aim) const;
    Engine::Vec3 DirectionWithoutAim() const; // to the marked target, or ahead
    void LookAlong(Engine::Vec3 direction);
    void SetRunLayers(float run, float aim);
    void ShowCombo(int step);

    // Melee
    void AttackMelee(Engine::Vec3 direction);
    void OnMeleeAttackExit();
    void StopComboWait();
    Engine::Routine ComboInputDelay();
    std::shared_ptr<Engine::Sound> GetAttackHitClip(int step, bool hit,
                                                    WeaponType weaponType) const; // or none

    // Ranged
    void AttackRanged(Engine::Vec3 direction);
    void OnApplyRangedAttack();
    void OnRangedAttackExit();
    void DoDamageRanged(IAttackable& target, std::optional<Engine::Vec3> direction, const Weapon& weapon,
                        float dmgMultiplier);

    // Roll
    Engine::Routine Dash(Engine::Vec3 direction);
    void OnDashContact(const Engine::Contact& contact);

    // Auto-aim
    void SetAutoaimTarget(IAttackable* target);
    IAttackable* GetAutoAimTarget(IAttackable* previous);
    bool IsTargetValidForAutoAim(const IAttackable* target, float range) const;

    Engine::Ref<Engine::FeedbackSequence> onAttackMissFeedbacks;
    // For a combination's last blow, a lucky hit and a knock-out.
    Engine::Ref<HeavyHit> heavyHit;
    int maxAttacksQueue = 4;
    Engine::Ref<Engine::AudioSource> attackHitAudioSource;
    Clips unarmedAttackHitClips, unarmedAttackMissClips, meleeAttackHitClips, meleeAttackMissClips;
    std::shared_ptr<Engine::Template> hitParticlesTemplate, targetIndicatorTemplate;
    float comboInputDelay = 0.5f; // seconds in which the next swing goes on with the combo
    Engine::LayerMask autoaimTargetsMask = 0, autoaimBlockingMask = 0;
    Engine::Vec2 autoaimRangeBounds{3, 15}; // metres

    float dashAnimLenght = 0.6f;                                         // seconds
    float moveDashAnimStartOffset = 0.05f, moveDashAnimEndOffset = 0.1f; // seconds of it without a move
    float moveDashStartSpeed = 6, moveDashMaxSpeed = 14;                 // metres a second
    int dashChargesPerCooldown = 2;                                      // all come back at once
    float moveDashCooldown = 3;                                          // seconds
    TimerHandle dashTimerHandle = TimerHandle::DASH;
    int moveDashDamage = 10;

    Engine::LayerMask enemyLayerMask = 0;
    Engine::Ref<Engine::CharacterMover> characterController;
    Engine::Ref<IAnimEventPlayer> animEventPlayer;
    Engine::Ref<ITimersManager> timerManager;
    static constexpr int LastBlow = 3;
    int comboCount = 0; // the step, up to the last blow
    bool isActive = false;
    std::deque<MeleeAttackArgs> attackQueue;
    Engine::RoutineHandle comboInputDelayRoutine;
    bool nextIsDash = false; // a roll waits in the queue
    int dashRemainingCharges = 0;
    bool interuptDash = false;
    bool isDashing = false;
    bool isAttackingRanged = false;
    Targets alreadyHitAttackables; // by this roll
    std::optional<Pool<ParticleSystemHandler>> onHitParticlesPool;
    DirectionTranslator directionTranslator;
    Engine::Ref<IAttackable> autoaimTarget;
    float currentWeaponRange = 0;
    Engine::Ref<TargetIndicator> targetIndicator;
};

} // namespace Tovak
