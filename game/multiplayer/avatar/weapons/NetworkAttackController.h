#pragma once

#include "engine/net/NetworkedArray.h"
#include "engine/net/Past.h"
#include "engine/net/Pose.h"
#include "engine/net/RolledBack.h"
#include "game/combat/IAttackable.h"
#include "game/combat/attack/IMarksTarget.h"
#include "game/combat/attack/MovementBlockState.h"
#include "game/core/IActivatable.h"
#include "game/core/input/DirectionTranslator.h"
#include "game/core/time/TimerHandle.h"
#include "game/multiplayer/avatar/body/IRespawnable.h"

#include <optional>

namespace Engine {
class Animator;
class AudioSource;
class FeedbackSequence;
class Sound;
class Template;
} // namespace Engine

namespace Tovak {

class IAnimEventPlayer;
class IBonusManager;
class Inventory;
class ITimersManager;
class NetworkAnimatorSyncer;
class NetworkMovementController;
class TargetIndicator;
class Weapon;
class WeaponData;

// How a player fights in a match: swings that queue up to a combo, rolls in between, and shots. The server
// and his phone run it alike; the others see and hear what came of it.
class NetworkAttackController : public Engine::NetworkBehaviour,
                                public IActivatable,
                                public IMarksTarget,
                                public IRespawnable
{
public:
    static constexpr int LastBlow = 3; // of a combination

    // In the order of their life
    void OnCreated() override;
    void OnSpawned() override;
    int TickOrder() const override;
    void OnTick() override;
    void OnRender() override;
    void OnDespawned() override;
    void Describe(Engine::Fields& fields) override;

    // What the player wants in this tick, in this order; then ProcessMeleeQueue.
    void OnAttackInputHandler(float horizontal, float vertical);
    void OnDashInputHandler(float x, float y);
    void TurnTo(float horizontal, float vertical);
    void ProcessMeleeQueue();
    void InteruptAttackQueue(); // a roll that waits next is kept, with all behind it

    bool IsBusy() const;
    MovementBlockState GetMovementBlockState() const;
    void OnMoveStateChangedHandler(float speed);
    void Activate(bool active) override;
    void OnRespawn() override;
    void OnDeath() override {}

    bool IsAttackingNow() const { return IsAttacking; }
    bool IsAttackingRangedNow() const { return IsAttackingRanged; }
    int DashCharges() const { return dashCharges; }
    int ComboCount() const { return comboCount; }
    IAttackable* AutoaimTarget() const override;

private:
    enum class MeleeAttackState : uint8_t
    {
        FINISHED,
        PENDING,
        ACTIVE,
        INTERRUPTED
    };
    // A swing or a roll that waits or runs.
    struct MeleeAttackArgs
    {
        Engine::PackedDirection direction;
        bool hasDirection : 1 = false; // else where it goes is up to the aim
        MeleeAttackState state = MeleeAttackState::FINISHED;
        bool isDash : 1 = false;
    };
    static constexpr size_t Queue = 4;

    Engine::Networked<uint8_t> dashCharges{this, "dashCharges"};
    Engine::Networked<bool> IsAttackingRanged{this, "IsAttackingRanged"};
    Engine::Networked<bool> IsAttacking{this, "IsAttacking"}; // a swing
    Engine::Networked<Engine::TickTimer> DelayedMeleeInputTimer{this, "DelayedMeleeInputTimer"};
    Engine::Networked<uint16_t> meleeQueueLast{this, "meleeQueueLast"}; // the queue's head
    Engine::NetworkedArray<MeleeAttackArgs, Queue> MeleeQueue{this, "MeleeQueue"};
    Engine::Networked<int32_t> comboCount{this, "comboCount"}; // the step, 0 to 3; -1: none
    Engine::Networked<uint8_t> meleeClipInfo{this, "meleeClipInfo"};
    Engine::Networked<uint16_t> meleeClipInfoLast{this, "meleeClipInfoLast"}; // how many there were
    // Searched anew in each tick: the phone and the server see others in slightly different places, and a
    // property would be corrected all the time.
    Engine::RolledBack<uint8_t> AutoAimTargetGUID{this};

    void BindClips();
    Engine::Vec3 GetAttackDirection(float horizontal, float vertical) const;
    Engine::Vec3 DirectionWithoutAim() const;                   // to the marked target, or ahead
    Engine::Vec3 WayTo(const Engine::SceneObject& other) const; // to where his player sees it
    void Enqueue(Engine::Vec3 direction, bool isDash);
    void FinishHead();
    void OnWeaponEquiped(Weapon& weapon);
    float PlaybackSpeed() const;

    // Swings
    void AttackMelee();
    void OnExitMelee();
    void OnApplyAttack();
    int GetTargetsMeleeNonAlloc(const WeaponData& weaponData);
    void DoDamageMelee(int count, const Weapon& weapon);
    void ProcessLastMeleeClipInfo();
    std::shared_ptr<Engine::Sound> GetAttackHitClip(size_t step, bool hit, bool melee) const; // or none

    // Rolls
    void DoDash();
    void OnExitDash();

    // Shots
    void AttackRanged(Engine::Vec3 direction);
    void OnShoot();
    void DoDamageRanged(IAttackable& target, std::optional<Engine::Vec3> direction, const Weapon& weapon,
                        float multiplier);
    int GetDamageWithBonus(int damage, WeaponSubType subType) const;
    void Hit(IAttackable& target, int damage, Engine::Vec3 direction, const Weapon& weapon);

    float AutoAimRange() const;
    uint8_t GetAutoAimTarget(uint8_t previous, float range);
    bool IsTargetValidForAutoAim(const IAttackable* target, float range) const;

    using Clips = std::vector<std::shared_ptr<Engine::Sound>>; // by combo step
    int maxAttacksQueue = Queue;
    float comboInputDelay = 0.5f; // seconds in which the next swing goes on with the combo
    int buffersSize = 30;
    Engine::LayerMask autoaimTargetsMask = 0, autoaimBlockingMask = 0;
    Engine::Vec2 autoaimRangeBounds{3, 15}; // metres
    uint8_t dashMaxCharges = 2;             // all come back at once
    float dashRefreshTime = 3;              // seconds
    TimerHandle dashRefreshTimerHandle = TimerHandle::DASH;
    Engine::Ref<Engine::AudioSource> attackHitAudioSource;
    Clips unarmedAttackHitClips, unarmedAttackMissClips, meleeAttackHitClips, meleeAttackMissClips;
    Engine::Ref<Engine::FeedbackSequence> onAttackHitFeedbacks, onAttackMissFeedbacks; // for who strikes
    std::shared_ptr<Engine::Template> targetIndicatorPrefab;

    Engine::RolledBack<bool> IsActive{this};
    bool hasAuthority = false;
    bool toldOfFullQueue = false; // the log, which a player could fill by pressing in each tick
    uint16_t meleeClipInfoProcessed = 0;
    std::vector<Engine::PastHit> hitsBuffer;
    std::vector<Engine::Ref<IAttackable>> attackablesBuffer;
    Engine::LayerMask targetLayermask = 0;
    DirectionTranslator directionTranslator;
    Engine::Ref<Inventory> inventory;
    Engine::Ref<NetworkMovementController> movement;
    Engine::Ref<IAnimEventPlayer> animEventPlayer;
    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<ITimersManager> timersManager;
    Engine::Ref<NetworkAnimatorSyncer> animatorSyncer;
    Engine::Ref<IBonusManager> bonusManager;
    Engine::Ref<IAttackable> attackable;
    Engine::Ref<TargetIndicator> targetIndicator; // on the player's own phone
};

} // namespace Tovak
