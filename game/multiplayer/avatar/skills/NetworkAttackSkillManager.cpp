#include "game/multiplayer/avatar/skills/NetworkAttackSkillManager.h"

#include "engine/animation/Animator.h"
#include "engine/net/NetworkObject.h"
#include "engine/scene/WhileAlive.h"
#include "game/combat/IAttackable.h"
#include "game/combat/WeaponController.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/combat/clips/IAnimEventPlayer.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/multiplayer/avatar/body/NetworkAnimatorSyncer.h"
#include "game/multiplayer/avatar/body/NetworkMovementController.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkAttackSkillManager> registration("NetworkAttackSkillManager");

} // namespace

void NetworkAttackSkillManager::OnCreated()
{
    animatorSyncer = Find<NetworkAnimatorSyncer>();
    animEventPlayer = Find<IAnimEventPlayer>();
    animator = FindInChildren<Animator>();
    inventory = Find<Inventory>();
    attackable = Find<IAttackable>();
}

void NetworkAttackSkillManager::OnSpawned()
{
    using namespace AnimConstants;
    Find<NetworkMovementController>()->OnMoveStateChanged.Add(
        this, &NetworkAttackSkillManager::OnMovementStateChanged);
    animEventPlayer->SubscribeToEvents(THROW, ON_THROW, [this] { OnThrow(); });
    animEventPlayer->SetOnExitCallback(THROW, [this] { EndThrow(); });
}

bool NetworkAttackSkillManager::PerformWeaponSkill(uint16_t)
{
    if (IsProxy() || isPerformingSkill || !isActive)
        return false;
    animEventPlayer->Play(WeaponSubType::THROWABLE, 0, 1);
    animatorSyncer->SetTrigger(AnimConstants::THROW);
    isPerformingSkill = true;
    return true;
}

void NetworkAttackSkillManager::OnThrow()
{
    const LiveWeaponRecord* const record = inventory->ActiveSkillWeaponRecord();
    if (IsProxy() || !isActive || !record || !record->WeaponController())
        return;
    if (!isPerformingSkill) // he has died over it, and is back already
        return;
    // When it explodes, its thrower may have gone or hold another one.
    const auto hit = [this, thrown = record->Weapon](IAttackable& target, std::optional<Vec3> direction,
                                                     float multiplier) {
        DoDamageGrenade(target, direction, *thrown, multiplier);
    };
    record->WeaponController()->OnAttackHit(WhileAlive(*this, hit), false, nullptr);
}

void NetworkAttackSkillManager::DoDamageGrenade(IAttackable& target, std::optional<Vec3> direction,
                                                const Weapon& thrown, float multiplier)
{
    const float damage = static_cast<float>(thrown.GetDamage()) * multiplier;
    target.TakeDamage(static_cast<int>(std::nearbyint(damage)), direction.value_or(Vec3(0)),
                      WeaponSubType::THROWABLE, attackable->Team(), GetNetworkObject().InputAuthority().Id());
}

void NetworkAttackSkillManager::EndThrow()
{
    if (IsSpawned() && GetNetworkObject().IsSimulated())
        isPerformingSkill = false;
}

void NetworkAttackSkillManager::Activate(bool active)
{
    isActive = active;
    if (!active)
        EndThrow();
}

// Each frame: who runs is seen to throw on the run.
void NetworkAttackSkillManager::OnMovementStateChanged(float speed)
{
    if (animator)
        animator->SetLayerWeight(AnimConstants::THROW_LAYER_INDEX,
                                 isActive && isPerformingSkill && speed > 0 ? 1.0f : 0.0f);
}

} // namespace Tovak
