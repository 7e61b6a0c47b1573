#include "game/combat/turret/Turret.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/WhileAlive.h"
#include "engine/scene/World.h"
#include "game/campaign/spawning/SpawnableTargetAssigner.h"
#include "game/combat/IAttackable.h"
#include "game/combat/WeaponController.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/time/ITimersManager.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/SpawnSkillData.h"
#include "game/items/weapons/LiveWeaponRecord.h"

#include <cmath>

namespace Tovak {

namespace {

const Engine::RegisterComponent<Turret> registration("Turret");

} // namespace

void Turret::OnEnabled()
{
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnSubMapWinConditionReached>(this);
    Service<ITracker<Turret>>().Register(this);
    events.Invoke(this, OnTurretSpawnedEventArgs{this});
}

void Turret::OnUpdate()
{
    if (!isActive)
        return;
    const float seconds = GetWorld().GetTime().Delta();
    updateTargetsTimer += seconds;
    const bool isValid = IsValid(currentTarget.Get());
    if (!(fixToValidTarget && isValid) && updateTargetsTimer >= updateTargetsTime) {
        UpdateTarget();
        updateTargetsTimer = 0;
    }
    if (!isValid) {
        turretHeadTransform->Rotate({0, rotationSpeed * seconds, 0});
        return;
    }
    if (!currentTarget) // the new look found nobody
        return;
    Engine::Vec3 direction = currentTarget->transform().Position() - turretHeadTransform->Position();
    direction.y = 0;
    const float angle = Engine::AngleBetween(turretHeadTransform->Forward(), direction);
    turretHeadTransform->SetRotation(Engine::Slerp(turretHeadTransform->Rotation(),
                                                   Engine::LookRotation(direction), rotationSpeed * seconds));
    if (angle <= maxShootAngle && inventory->ActiveWeapon()->CanAttackNow())
        Shoot();
}

void Turret::OnDisabled()
{
    if (auto* events = ServiceProvider::FindService<IEventAggregator>()) {
        events->Unsubscribe<OnSubMapWinConditionReached>(this);
        if (auto* tracker = ServiceProvider::FindService<ITracker<Turret>>())
            tracker->Unregister(this);
        events->Invoke(this, OnTurretDestroyedEventArgs{this});
    }
}

Engine::Vec3 Turret::GetWorldPosition() const
{
    return GetTransform().Position();
}

void Turret::Setup(std::shared_ptr<SpawnSkillData> skillData, Engine::SceneObject& owner, int level,
                   uint8_t team)
{
    turretCollider = Find<Engine::Collider>();
    attackable = Find<IAttackable>();
    inventory = Find<Inventory>();
    timerManager = Find<ITimersManager>();
    attackable->OnDeath().Add(this, &Turret::OnDestruction);
    if (auto* ownerAttackable = owner.Find<IAttackable>())
        ownerAttackable->OnDeath().Add(this, &Turret::OnOwnerDeath);
    lifetime = skillData->Duration;
    attackable->SetTeam(team);

    inventory->Init(false);
    inventory->EquipWeaponToSlot(
        std::make_shared<Weapon>(turretWeaponData, level,
                                 [skillData](int weaponLevel, WeaponQuality quality) {
                                     return skillData->GetWeaponDamagePercFromLevel(weaponLevel, quality);
                                 }),
        0);
    inventory->EquipedWeaponSlots().front()->SpawnWeaponObject();
}

void Turret::Init(std::function<void(ISpawnable&)> Release)
{
    ReleaseToPool = std::move(Release);
}

void Turret::OnRequested()
{
    ResetAll();
    Object().SetActive(true);
    isLifetimeOver = false;
    timerManager->RegisterTimer(lifeTimeTimerHandle, lifetime, [this] { OnLifetimeEnd(); });
    StartRoutine(Appear());
}

void Turret::OnRelease()
{
    ResetAll();
    Object().SetActive(false);
}

void Turret::Clear()
{
    Object().Destroy();
}

void Turret::ResetAll()
{
    for (IResetable* part : Object().FindAll<IResetable>())
        part->_Reset();
}

void Turret::_Reset()
{
    isActive = false;
    currentTarget = nullptr;
    for (const auto& feedback : {onSpawnFeedback, onPopOffFeedback, onDeathFeedback})
        if (feedback)
            feedback->Stop();
    StopAllRoutines();
}

void Turret::Handler(const void*, const OnSubMapWinConditionReached&)
{
    StartPopOff();
}

void Turret::OnLifetimeEnd()
{
    isLifetimeOver = true;
    StartPopOff();
}

void Turret::OnDestruction()
{
    StartRoutine(Leave(onDeathFeedback));
}

void Turret::StartPopOff()
{
    if (isActive)
        StartRoutine(Leave(onPopOffFeedback));
}

Engine::Routine Turret::Appear()
{
    if (turretCollider)
        turretCollider->SetEnabled(false);
    if (onSpawnFeedback) {
        onSpawnFeedback->Play();
        co_await Engine::Seconds(onSpawnFeedback->TotalDuration());
    }
    if (turretCollider)
        turretCollider->SetEnabled(true);
    isActive = true;
    inventory->SetActiveWeapon(0, true, true);
    if (isLifetimeOver)
        StartPopOff();
}

Engine::Routine Turret::Leave(Engine::Ref<Engine::FeedbackSequence> feedback)
{
    if (turretCollider)
        turretCollider->SetEnabled(false);
    currentTarget = nullptr;
    isActive = false;
    timerManager->StopTimer(lifeTimeTimerHandle);
    if (feedback) {
        feedback->Play();
        co_await Engine::Seconds(feedback->TotalDuration());
    }
    if (ReleaseToPool)
        ReleaseToPool(*this);
    else
        Object().Destroy();
}

bool Turret::IsValid(IAttackable* target) const
{
    if (!target || target->IsDead())
        return false;
    const Engine::Vec3 position = GetTransform().Position();
    const Engine::RayHit hit = Engine::Physics::Raycast(position, target->transform().Position() - position,
                                                        targetDetectingDistance, targetsLayerMask);
    return hit && hit.collider->FindInChildren<IAttackable>() == target;
}

void Turret::UpdateTarget()
{
    currentTarget = nullptr;
    const Engine::Vec3 position = GetTransform().Position();
    float nearest = targetDetectingDistance;
    for (const Engine::SceneObject* candidate : targetsTargetAssigner->GetTargets()) {
        auto* target = candidate->Find<IAttackable>();
        if (!IsValid(target))
            continue;
        const float distance = Engine::Distance(target->transform().Position(), position);
        if (distance < nearest) {
            currentTarget = target;
            nearest = distance;
        }
    }
}

void Turret::Shoot()
{
    LiveWeaponRecord& gun = *inventory->ActiveWeapon();
    gun.StartAttack(AttackType::NORMAL, 0, turretHeadTransform->Forward());
    // Its bullets may fly longer than it stands.
    gun.WeaponController()->OnAttackHit(WhileAlive(*this, &Turret::ApplyHit), false, nullptr);
}

void Turret::ApplyHit(IAttackable& target, std::optional<Engine::Vec3> direction, float damageMultiplier)
{
    const Weapon& gun = *inventory->ActiveWeapon()->Weapon;
    const float damage = static_cast<float>(gun.GetDamage()) * damageMultiplier;
    target.TakeDamage(static_cast<int>(std::nearbyint(damage)), direction.value_or(Engine::Vec3(0)),
                      gun.WeaponData->SubType, attackable->Team());
    if (!gun.WeaponData->effects.empty())
        target.TakeEffects(gun.WeaponData->effects);
}

void Turret::Describe(Engine::Fields& f)
{
    f("turretHeadTransform", turretHeadTransform)("targetsTargetAssigner", targetsTargetAssigner);
    f("rotationSpeed", rotationSpeed)("updateTargetsTime", updateTargetsTime);
    f("targetDetectingDistance", targetDetectingDistance)("maxShootAngle", maxShootAngle);
    f("fixToValidTarget", fixToValidTarget)("turretWeaponData", turretWeaponData);
    Engine::DescribeMask(f, "targetsLayerMask", targetsLayerMask);
    f("lifeTimeTimerHandle", lifeTimeTimerHandle)("onSpawnFeedback", onSpawnFeedback);
    f("onPopOffFeedback", onPopOffFeedback)("onDeathFeedback", onDeathFeedback);
    f.Check(turretWeaponData != nullptr, "turretWeaponData", "its gun");
    f.Check(targetsTargetAssigner != nullptr, "targetsTargetAssigner", "whom it shoots");
}

} // namespace Tovak
