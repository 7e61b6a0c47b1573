#pragma once

#include "engine/physics/Layer.h"
#include "engine/scene/Component.h"
#include "game/combat/AttackType.h"
#include "game/combat/IAttackable.h"
#include "game/core/IResetable.h"

#include <functional>
#include <memory>
#include <vector>

namespace Engine {
class Animator;
class Collider;
class FeedbackSequence;
} // namespace Engine

namespace Tovak {

class IBonusManager;
class Inventory;
class Weapon;
class WeaponData;

// How a character attacks: faces its target, pulls the animator's trigger, and strikes when the
// animation says so. Those who derive from it decide when, and what a hit does beyond its damage.
class BaseAttackController : public Engine::Component, public IResetable
{
public:
    using Targets = std::vector<Engine::Ref<IAttackable>>;

    BaseAttackController();
    ~BaseAttackController() override;

    void OnCreated() override;
    void Describe(Engine::Fields& fields) override;

    // Calls back when the attack's animation ends, not when it is stopped.
    virtual void Attack(IAttackable* target, std::function<void()> OnAttackCompleted,
                        AttackType attackType = AttackType::NORMAL);
    virtual void StopAttackRoutine();
    virtual bool CanAttack(IAttackable* target) = 0;
    virtual bool CanAttack(IAttackable* target, bool& weaponReady, bool& inRange, bool& clearPath);
    virtual void OnApplyAttack();         // the hit moment
    virtual void OnAttackAnimationExit(); // the animation's end
    void _Reset() override;

    bool IsAttacking() const { return isAttacking; }
    void SetIsAttacking(bool attacking) { isAttacking = attacking; }

protected:
    virtual Engine::Routine Attack(Engine::Ref<IAttackable> attackable, AttackType attackType);
    virtual Engine::Routine LookAtRoutine(Engine::Ref<Engine::SceneObject> target); // until it is stopped
    virtual void SetupAnimator(const WeaponData&) {}
    virtual void OnWeaponEquiped(Weapon& weapon);
    // Hits the first `count` of the targets.
    virtual void OnAttackHit(const Targets& targetsBuffer, int count, Weapon& weapon);
    // The living targets in a cone ahead, written from the buffer's start. A range of 0 or less is that of
    // the equipped weapon. Returns how many there are.
    virtual int GetTargetsMeleeNonAlloc(Targets& buffer, const WeaponData& weaponData,
                                        Engine::LayerMask layerMask, float overrideRange);

    // Hits one target and passes on what else the weapon does to it.
    void Hit(IAttackable& target, int damage, const Weapon& weapon);
    // The damage and the bonus on it, a fraction, which is rounded up.
    static int WithBonus(int damage, float bonus);

    Engine::Ref<Engine::FeedbackSequence> onAttackHitFeedback;
    int buffersSize = 30;
    Engine::Ref<Inventory> inventory;
    Engine::RoutineHandle activeRoutine, lookAtRoutine, currentAttack;
    Engine::Ref<Engine::Animator> animator;
    std::function<void()> OnAttackCompletedTemp;
    std::function<void()> onAttackHitCached;
    bool hitTarget = true;     // the last melee hit found somebody
    Targets attackablesBuffer; // the first also holds the current target
    std::vector<Engine::Collider*> collidersBuffer;
    Engine::Ref<IAttackable> attackable; // its own
    Engine::Ref<IBonusManager> bonusManager;
    Engine::Ref<IAttackable> cachedTarget;

private:
    void FinishWeaponAttack();

    bool isAttacking = false;
};

} // namespace Tovak
