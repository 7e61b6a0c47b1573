/*
 * Runs a boss's attacks from the order to the report that they are over. Attack keeps the callback
 * and starts the routine for the AttackType, which bosses override. Meanwhile events in the
 * animation clips call the OnApply methods to deal damage, and the animator's exit events lead to
 * CompleteAttack, which runs the callback. Damage from the equipped weapon needs a weapon record
 * to be present. The rest are tools for the routines: finding targets, turning, cooldowns, signs
 * and sound.
 */
#include "game/bosses/common/BossAttackController.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ClipCall.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/math/Flat.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/WhileAlive.h"
#include "engine/scene/World.h"
#include "game/combat/ICombatService.h"
#include "game/combat/WeaponController.h"
#include "game/combat/targets/EnemyAttackable.h"
#include "game/core/AnimEventPublisher.h"
#include "game/core/ServiceProvider.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"

using namespace Engine;

namespace Tovak {

namespace {

// The strings have to match the event names in the clips. A pointer to a virtual method still
// calls the override, so a boss's own version runs.
const ClipCall<BossAttackController> onApplyNormal("OnApplyNormalAttack",
                                                   &BossAttackController::OnApplyNormalAttack);
const ClipCall<BossAttackController> onApplyHeavy("OnApplyHeavyAttack",
                                                  &BossAttackController::OnApplyHeavyAttack);

} // namespace

void BossAttackController::OnStart()
{
    targetsLayers = Service<ICombatService>().GetBulletCollisionsMask(true);
    // Publishers are told apart by name and others are ignored. The state called Attack_Ranged is
    // the one that ends a normal attack.
    for (AnimEventPublisher* publisher : animator->Behaviours<AnimEventPublisher>())
        if (publisher->Name() == "Heavy_Attack")
            publisher->OnExitAction.Add(this, &BossAttackController::OnAnimationAboutToExitHeavy);
        else if (publisher->Name() == "Attack_Ranged")
            publisher->OnExitAction.Add(this, &BossAttackController::OnAnimationAboutToExitNormal);
}

void BossAttackController::OnDestroyed()
{
    // The signs hang on an object of their own in the world, so they have to be destroyed
    // separately.
    if (signs)
        signs->Destroy();
}

void BossAttackController::OnWeaponEquiped(Weapon& weapon)
{
    BaseAttackController::OnWeaponEquiped(weapon);
    if (LiveWeaponRecord* const record = inventory->EquipedWeaponRecord()) {
        // Old subscriptions go first, or equipping the same record twice would report each
        // cooldown twice. This drops everything this controller has added to the event, so nothing
        // else of its own should be hooked there.
        record->OnCooldownFinished.RemoveAllOf(this);
        record->OnCooldownFinished.Add(this, [this] { OnAttackCooldownFinished(AttackType::NORMAL); });
        record->OnHeavyCooldownFinished.RemoveAllOf(this);
        record->OnHeavyCooldownFinished.Add(this, [this] { OnAttackCooldownFinished(AttackType::HEAVY); });
    }
}

void BossAttackController::Attack(IAttackable* target, std::function<void()> OnAttackCompleted,
                                  AttackType attackType)
{
    // Stored before the routine starts, because an attack may run to its end at once. It replaces
    // the callback of the attack before.
    OnAttackCompletedTemp = std::move(OnAttackCompleted);
    activeRoutine = StartRoutine(Attack(Ref<IAttackable>(target), attackType));
}

// Only launches the inner routine and ends, so the end of activeRoutine says nothing about the
// attack itself. The target is taken as a Ref because the coroutine outlives the call and the
// target may die meanwhile.
Routine BossAttackController::Attack(Ref<IAttackable> target, AttackType attackType)
{
    SetIsAttacking(true);
    switch (attackType) {
    case AttackType::NORMAL:
        currentAttack = StartRoutine(AttackNormal(target));
        break;
    case AttackType::HEAVY:
        currentAttack = StartRoutine(AttackHeavy(target));
        break;
    case AttackType::DASH:
        currentAttack = StartRoutine(AttackDash(target));
        break;
    case AttackType::AREA:
        currentAttack = StartRoutine(AttackArea(target));
        break;
    case AttackType::LOG_THROW:
        currentAttack = StartRoutine(AttackLogThrow(target));
        break;
    }
    co_return;
}

// This and the four below are empty defaults that never complete the attack. A boss who offers one
// of these kinds must override its routine, or the waiting state gets its callback only if an
// animation exit event happens to come.
Routine BossAttackController::AttackNormal(Ref<IAttackable>)
{
    co_return;
}
Routine BossAttackController::AttackHeavy(Ref<IAttackable>)
{
    co_return;
}
Routine BossAttackController::AttackDash(Ref<IAttackable>)
{
    co_return;
}
Routine BossAttackController::AttackArea(Ref<IAttackable>)
{
    co_return;
}
Routine BossAttackController::AttackLogThrow(Ref<IAttackable>)
{
    co_return;
}

void BossAttackController::OnAnimationAboutToExitNormal()
{
    CompleteAttack();
}

void BossAttackController::OnAnimationAboutToExitHeavy()
{
    CompleteAttack();
}

void BossAttackController::CompleteAttack()
{
    // Works on a copy, since the callback may call Attack, which overwrites the stored function
    // while it is still running. The stored one isn't cleared, so a second exit event calls it
    // again and the receiver has to be ready for that.
    if (const auto completed = OnAttackCompletedTemp) // which may begin the next attack
        completed();
}

void BossAttackController::StopAttackRoutine()
{
    BaseAttackController::StopAttackRoutine();
    StopAttackAudio();
}

void BossAttackController::_Reset()
{
    SetIsAttacking(false);
    StopAttackRoutine();
}

void BossAttackController::OnBossDeath()
{
    // A stopped coroutine runs none of its remaining lines, so the sound, the facing and the signs
    // it would have ended are each ended here.
    StopAttackAudio();
    currentAttack.Stop();
    StopFacing();
    HideSigns();
}

void BossAttackController::HideSigns()
{
    if (signs)
        signs->SetActive(false);
}

void BossAttackController::OnApplyNormalAttack()
{
    // A weapon must be equipped when the clip's event comes. The lambda holds the weapon itself,
    // so a change of weapon before the hit is told doesn't alter the damage, and WhileAlive guards
    // against the controller being gone by then.
    const LiveWeaponRecord& record = *inventory->EquipedWeaponRecord();
    const auto hit = [this, weapon = record.Weapon](IAttackable& target, std::optional<Vec3> way, float) {
        DoDamageRanged(target, way, *weapon);
    };
    record.WeaponController()->OnAttackHit(WhileAlive(*this, hit), false, nullptr);
}

void BossAttackController::OnApplyHeavyAttack()
{
    const LiveWeaponRecord& record = *inventory->EquipedWeaponRecord();
    const auto hit = [this, weapon = record.Weapon](IAttackable& target, std::optional<Vec3> way, float) {
        DoDamageHeavy(target, way, *weapon);
    };
    record.WeaponController()->OnAttackHit(WhileAlive(*this, hit), true, nullptr);
}

void BossAttackController::DoDamageRanged(IAttackable& target, std::optional<Vec3> direction,
                                          const Weapon& weapon)
{
    // A hit without a direction is passed on as a zero vector.
    target.TakeDamage(WithBonus(weapon.GetDamage(), bonusManager->GetBonus(BonusType::DAMAGE)),
                      direction.value_or(Vec3(0)), weapon.WeaponData->SubType, attackable->Team(), 0, true);
}

void BossAttackController::DoDamageHeavy(IAttackable& target, std::optional<Vec3> direction,
                                         const Weapon& weapon)
{
    target.TakeDamage(WithBonus(weapon.GetHeavyDamage(), bonusManager->GetBonus(BonusType::DAMAGE)),
                      direction.value_or(Vec3(0)), weapon.WeaponData->SubType, attackable->Team(), 0, true);
}

void BossAttackController::OnAttackHit(const Targets& targetsBuffer, int count, Weapon& weapon)
{
    const float bonus = bonusManager->GetBonus(BonusType::DAMAGE);
    // Only the first count entries belong to this search; those after them may be left from an
    // earlier one. A target can die from a blow before its own, hence the test.
    for (const auto& target : std::span(targetsBuffer).first(static_cast<size_t>(count)))
        if (target)
            Hit(*target, WithBonus(weapon.GetDamage(), bonus), weapon);
}

void BossAttackController::StrikeTargets(int count, bool isHeavy)
{
    const std::shared_ptr<Weapon> weapon = inventory->EquipedWeaponRecord()->Weapon;
    const auto& effects = weapon->WeaponData->effects;
    // Copied because a blow may lead to another search that refills attackablesBuffer during the
    // loop. The count must not exceed that buffer.
    const Targets struck(attackablesBuffer.begin(), attackablesBuffer.begin() + count);
    for (const auto& target : struck) {
        if (!target) // an earlier blow was his end
            continue;
        const Vec3 direction = target->transform().Position() - GetTransform().Position();
        // Naming the class calls these versions even where a boss has his own. The direction keeps
        // its full length and height difference.
        isHeavy ? BossAttackController::DoDamageHeavy(*target, direction, *weapon)
                : BossAttackController::DoDamageRanged(*target, direction, *weapon);
        // Tested again, as the damage just dealt may have ended him.
        if (target && !effects.empty())
            target->TakeEffects(effects);
    }
}

void BossAttackController::DoSpecialDamage(IAttackable& target, IntRange damageRange)
{
    // The bonus is applied after the roll, and no weapon is needed. The blow goes along the boss's
    // forward, wherever the target stands.
    const int roll = GetWorld().GetRandom().Int(damageRange[0], damageRange[1]);
    target.TakeDamage(WithBonus(roll, bonusManager->GetBonus(BonusType::DAMAGE)), GetTransform().Forward(),
                      WeaponSubType::UNARMED, attackable->Team(), 0, true);
}

// Fills the buffer with living targets around a position and returns how many there are; entries
// past that count are stale. With useWeaponRange the given attackRange is ignored. The buffer must
// have room for as many entries as collidersBuffer.
int BossAttackController::GetTargetsNonAloc(Targets& buffer, Vec3 position, Vec3 forward, float attackRange,
                                            float attackHalfAngle, bool useWeaponRange)
{
    const float radius =
        useWeaponRange ? inventory->EquipedWeaponRecord()->Weapon->WeaponData->range : attackRange;
    const Vec3 own = GetTransform().Position();
    const size_t near = Physics::OverlapSphere(position, radius, collidersBuffer, targetsLayers);
    int count = 0;
    for (size_t i = 0; i < near; ++i) {
        const SceneObject& object = collidersBuffer[i]->Object();
        // The sphere lies around the given position, but the angle is measured from the boss
        // himself and on the level. A half angle of 45 admits 45 degrees to either side, while 0
        // or anything from 360 up switches the test off.
        if (attackHalfAngle != 0 && attackHalfAngle < 360 &&
            AngleBetween(Flat(object.Position() - own), Flat(forward)) > attackHalfAngle)
            continue;
        IAttackable* const target = object.Find<IAttackable>();
        // Null is tested first because typeid throws on a null pointer. The comparison matches
        // that exact class, so classes derived from EnemyAttackable still count as targets.
        if (target && typeid(*target) != typeid(EnemyAttackable) && !target->IsDead())
            buffer[static_cast<size_t>(count++)] = target;
    }
    return count;
}

bool BossAttackController::IsInReach(IAttackable& target) const
{
    const float range = inventory->EquipedWeaponRecord()->Weapon->WeaponData->range;
    const Vec3 position = GetTransform().Position();
    const Vec3 way = target.transform().Position() - position;
    // Compares squares to save the root. Height counts here, and a target exactly at the range is
    // out: with a range of 2, a distance of 2 gives 4 >= 4.
    if (glm::dot(way, way) >= range * range)
        return false;
    const RayHit hit = Physics::Raycast({position.x, AimHeight, position.z}, Flat(way), range, DefaultLayers);
    // The first thing the ray meets must be the target, so anything solid in between puts him out
    // of reach.
    return hit && hit.collider->Find<IAttackable>() == &target;
}

Vec3 BossAttackController::GetNextStepMovePosition(Vec3 nextStep, Vec3 currentPosition, Vec3 targetPoint,
                                                   bool& hasReachedTarget) const
{
    const Vec3 left = targetPoint - currentPosition;
    // A step of 0.5 with 0.3 left gives 0.25 > 0.09, so he lands exactly on the point instead of
    // passing it. A step that just fits isn't reported until the next call, and a step of zero
    // never is.
    hasReachedTarget = glm::dot(nextStep, nextStep) > glm::dot(left, left);
    return hasReachedTarget ? targetPoint : currentPosition + nextStep;
}

ConditionWait BossAttackController::NextMovingFrame()
{
    // Waits out frames in which no time passes, such as when time is stopped.
    return Until([] { return World::Get().GetTime().Delta() > 0; });
}

Routine BossAttackController::LookFollowTarget(Ref<SceneObject> body, Ref<SceneObject> target)
{
    // Ends by itself once the target is gone. The body isn't tested, so it must outlive the
    // routine or StopFacing must come first.
    while (target) {
        const Vec3 way = target->Position() - body->Position();
        body->LookAt(body->Position() + Normalized(Flat(way)));
        co_await NextFrame();
    }
}

// The direction must be of unit length, since it is compared with the body's forward; with any
// other length the loop would never end. speedInversed is about the longest the turn may take, in
// seconds, and must be above zero.
Routine BossAttackController::TurnTo(Ref<SceneObject> body, Vec3 direction, float speedInversed)
{
    const Vec3 point = body->Position() + direction;
    const Quat goal = LookRotation(direction);
    for (float t = 0; Distance(direction, body->Forward()) > 0.01f;) {
        co_await NextFrame();
        t += GetWorld().GetTime().Delta() / speedInversed;
        // Blends from the current rotation with a growing weight, so the turn speeds up. With
        // speedInversed 0.5 and frames of 0.1 seconds the weights are 0.2, 0.4, 0.6, 0.8 and 1,
        // leaving about 80, 48, 19, 4 and 0 percent of the angle.
        body->SetRotation(NormalizedLerp(body->Rotation(), goal, Clamp01(t)));
    }
    body->LookAt(point);
}

void BossAttackController::FaceTarget(SceneObject& body, SceneObject& target)
{
    // Two such routines would pull the same body in different directions, so the old one ends
    // first.
    StopFacing();
    lookFollowRoutine = StartRoutine(LookFollowTarget(body, target));
}

void BossAttackController::StopFacing()
{
    lookFollowRoutine.Stop();
    lookFollowRoutine = {};
}

void BossAttackController::StopTurning()
{
    lookAtRoutine.Stop();
    lookAtRoutine = {};
}

// Writes through the pointer over many frames, so it must point to something that lives as long as
// the routine, such as a field of the controller.
Routine BossAttackController::Cooldown(float* cooldown, float seconds, AttackType attackType)
{
    *cooldown = seconds;
    // One second with frames of 0.4 goes 0.6, 0.2, -0.2, and the end is told on the frame after
    // that. The value may finish below zero, so ready means zero or less. A cooldown of zero is
    // told at once.
    while (*cooldown > 0) {
        *cooldown -= GetWorld().GetTime().Delta();
        co_await NextFrame();
    }
    OnAttackCooldownFinished(attackType);
}

SceneObject* BossAttackController::MakeIndicator(const std::shared_ptr<Template>& indicator)
{
    // The common parent is made with the first sign, so a boss without signs has none. Each sign
    // starts hidden, and the returned pointer doesn't own it.
    if (!signs)
        signs = GetWorld().AddObject("Signs");
    return &indicator->Instantiate(signs.Get(), [](SceneObject& object) { object.SetActive(false); });
}

float BossAttackController::YawOf(Vec3 direction)
{
    // AngleBetween has no sign, so the cross product's height tells the side. Straight behind,
    // that height is zero and the angle stays positive.
    const float angle = AngleBetween(Forward, direction);
    return glm::cross(Forward, direction).y < 0 ? -angle : angle;
}

void BossAttackController::PlayAttackAudio(const std::shared_ptr<Sound>& clip, bool loop)
{
    // Stops the old sound even when there is no new clip, so passing null simply silences him.
    StopAttackAudio();
    if (!clip || !attackAudioSource)
        return;
    attackAudioSource->SetClip(clip);
    attackAudioSource->loop = loop;
    attackAudioSource->Play();
}

void BossAttackController::StopAttackAudio()
{
    if (attackAudioSource)
        attackAudioSource->Stop();
}

void BossAttackController::Describe(Fields& f)
{
    BaseAttackController::Describe(f);
    f("attackAudioSource", attackAudioSource);
}

} // namespace Tovak
