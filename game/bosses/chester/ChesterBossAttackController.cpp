#include "game/bosses/chester/ChesterBossAttackController.h"

#include "engine/animation/Animator.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/visual/Particles.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/SubMapInfo.h"
#include "game/combat/weapons/PlayWhenAsked.h"
#include "game/core/ServiceProvider.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/weapons/LiveWeaponRecord.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<ChesterBossAttackController> registration("ChesterBossAttackController");

} // namespace

void ChesterBossAttackController::OnStart()
{
    BossAttackController::OnStart();
    capsuleCollider = Find<CapsuleCollider>();
    MapRoot& arena = Service<IMapsManagerService>().GetCurrentMapRoot();
    mapMiddlePointModified = arena.GetWorldPosition();
    mapMiddlePointModified.y = chesterTransform->Position().y;
    mapRange = arena.SubMapInfo()->MapRange();
    onAttackHitCached = [this] {
        OnAttackHit(attackablesBuffer, 1, *inventory->EquipedWeaponRecord()->Weapon);
    };
    PlayWhenAsked(teleportVFX->Object());
    teleportVFX->Stop();
    MakeIndicators();
}

void ChesterBossAttackController::OnDestroyed()
{
    for (const auto& [type, pool] : balloonsPool)
        pool->Clear();
    BossAttackController::OnDestroyed();
}

std::vector<AttackType> ChesterBossAttackController::GetAvailableAttacks(IAttackable*)
{
    std::vector<AttackType> attacks;
    if (singleBalloonCooldown <= 0)
        attacks.push_back(AttackType::HEAVY);
    if (massBalloonsCooldown <= 0)
        attacks.push_back(AttackType::AREA);
    return attacks;
}

void ChesterBossAttackController::StartCoolDowns(const std::vector<AttackType>& attackTypes)
{
    for (const AttackType type : attackTypes)
        if (type == AttackType::AREA)
            StartRoutine(Cooldown(&massBalloonsCooldown, massBalloonsCooldownDefault, type));
        else if (type == AttackType::HEAVY)
            StartRoutine(Cooldown(&singleBalloonCooldown, singleBalloonCooldownDefault, type));
        else if (type == AttackType::NORMAL)
            inventory->EquipedWeaponRecord()->StartCooldown(type);
}

Vec3 ChesterBossAttackController::DirectionTo(const IAttackable& target) const
{
    const Vec3 way = target.GetWorldPosition() - chesterTransform->Position();
    return Normalized(Vec3(way.x, 0, way.z));
}

// Where he comes back is settled when the sign appears: whoever goes on running gets away.
Routine ChesterBossAttackController::AttackNormal(Ref<IAttackable> target)
{
    FaceTarget(*chesterTransform, target->transform());
    co_await NextFrame();
    animator->SetTrigger("Teleport");
    PlayAttackAudio(teleportAudioClip, false);
    co_await Seconds(shrinkingTime);
    capsuleCollider->SetEnabled(false);
    const float away = GetWorld().GetRandom().Float(teleportingTimeRange.x, teleportingTimeRange.y);
    co_await Seconds(away);

    teleportVFX->Play();
    Vec3 point = chesterTransform->Position();
    if (target)
        point = target->GetWorldPosition() - DirectionTo(*target) * UnshrinkingDistanceFromDiz;
    point.y = 0;
    teleportTargetIndicator->SetPosition(point + Up * teleportTargetIndicatorYOffset);
    teleportTargetIndicator->SetActive(true);
    StopFacing();
    co_await Seconds(teleportTargetIndicatorDuration);

    chesterTransform->SetPosition(point);
    teleportVFX->Play();
    animator->SetTrigger("Spin");
    capsuleCollider->SetEnabled(true);
    teleportTargetIndicator->SetActive(false);
    co_await Seconds(teleportRecoveryTime);
    teleportVFX->Stop();
    CompleteAttack();
}

void ChesterBossAttackController::OnApplyNormalAttack()
{
    const Vec3 position = GetTransform().Position(), forward = GetTransform().Forward();
    StrikeTargets(GetTargetsNonAloc(attackablesBuffer, position, forward, teleportAttackRadius, 180, true),
                  false);
}

void ChesterBossAttackController::OnApplyHeavyAttack()
{
    StrikeTargets(1, true);
}

void ChesterBossAttackController::OnAnimationAboutToExitNormal()
{
    BossAttackController::OnAnimationAboutToExitNormal();
    StopTurning();
}

void ChesterBossAttackController::OnAnimationAboutToExitHeavy()
{
    BossAttackController::OnAnimationAboutToExitHeavy();
    StopTurning();
}

void ChesterBossAttackController::OnBossDeath()
{
    BossAttackController::OnBossDeath();
    for (const auto& balloon : std::vector(spawnedBalloons))
        if (balloon)
            balloon->DestroyBalloon();
}

void ChesterBossAttackController::HideSigns()
{
    BossAttackController::HideSigns();
    teleportVFX->Stop();
}

void ChesterBossAttackController::BalloonPrefabData::Describe(Fields& f)
{
    f("BalloonType", BalloonType)("Prefab", Prefab);
}

void ChesterBossAttackController::Describe(Fields& f)
{
    BossAttackController::Describe(f);
    f("chesterTransform", chesterTransform)("shrinkingTime", shrinkingTime);
    f("teleportingTimeRange", teleportingTimeRange);
    f("UnshrinkingDistanceFromDiz", UnshrinkingDistanceFromDiz);
    f("teleportTargetIndicatorPrefab", teleportTargetIndicatorPrefab)("teleportVFX", teleportVFX);
    f("teleportTargetIndicatorDuration", teleportTargetIndicatorDuration);
    f("teleportTargetIndicatorYOffset", teleportTargetIndicatorYOffset);
    f("teleportAttackRadius", teleportAttackRadius)("teleportRecoveryTime", teleportRecoveryTime);
    f("teleportAudioClip", teleportAudioClip)("balloonsAudioClip", balloonsAudioClip);
    f("balloonsParentTransform", balloonsParentTransform)("balloonsPrefabs", balloonsPrefabs);

    f("massBalloonsBalloonTypes", massBalloonsBalloonTypes)("massBalloonsCount", massBalloonsCount);
    f("massBalloonsLifetimeRange", massBalloonsLifetimeRange);
    f("massBalloonsStartSize", massBalloonsStartSize)("massBalloonsMaxSize", massBalloonsMaxSize);
    f("massBalloonsHitsToPop", massBalloonsHitsToPop)("massBalloonsSpawnYOffset", massBalloonsSpawnYOffset);
    f("massBalloonsPopDamageRadius", massBalloonsPopDamageRadius);
    f("massBalloonsSpawnDelay", massBalloonsSpawnDelay);
    f("massBalloonsCooldownDefault", massBalloonsCooldownDefault);
    f("massBalloonsDamageRange", massBalloonsDamageRange);
    f("massBalloonsRecoveryTime", massBalloonsRecoveryTime);
    f("massBalloonsTargetIndicatorPrefab", massBalloonsTargetIndicatorPrefab);
    f("massBalloonsTargetIndicatorYOffset", massBalloonsTargetIndicatorYOffset);
    f("massBalloonsTargetIndicatorStartSize", massBalloonsTargetIndicatorStartSize);
    f("massBalloonsTargetIndicatorMaxSize", massBalloonsTargetIndicatorMaxSize);

    f("singleBalloonsBalloonTypes", singleBalloonsBalloonTypes);
    f("singleBalloonLifetimeRange", singleBalloonLifetimeRange);
    f("singleBalloonStartSize", singleBalloonStartSize)("singleBalloonMaxSize", singleBalloonMaxSize);
    f("singleBalloonCooldownDefault", singleBalloonCooldownDefault);
    f("singleBalloonHitsToPop", singleBalloonHitsToPop);
    f("singleBalloonSpawnYOffset", singleBalloonSpawnYOffset);
    f("singleBalloonPopDamageRadius", singleBalloonPopDamageRadius);
    f("singleBalloonSpawnDelay", singleBalloonSpawnDelay)("spawnDistanceFromDiz", spawnDistanceFromDiz);
    f("singleBalloonDamageRange", singleBalloonDamageRange);
    f("SingleBalloonsRecoveryTime", SingleBalloonsRecoveryTime);
    f("singleBalloonTargetIndicatorPrefab", singleBalloonTargetIndicatorPrefab);
    f("singleBalloonTargetIndicatorYOffset", singleBalloonTargetIndicatorYOffset);
    f("singleBalloonTargetIndicatorStartSize", singleBalloonTargetIndicatorStartSize);
    f("singleBalloonTargetIndicatorMaxSize", singleBalloonTargetIndicatorMaxSize);

    f.Check(massBalloonsCount >= 0, "massBalloonsCount", "at least 0");
    for (const auto& [types, field] : {std::pair(&massBalloonsBalloonTypes, "massBalloonsBalloonTypes"),
                                       {&singleBalloonsBalloonTypes, "singleBalloonsBalloonTypes"}})
        f.Check(!types->empty() &&
                    std::all_of(types->begin(), types->end(),
                                [this](BalloonType type) {
                                    return std::any_of(balloonsPrefabs.begin(), balloonsPrefabs.end(),
                                                       [type](const BalloonPrefabData& data) {
                                                           return data.BalloonType == type && data.Prefab;
                                                       });
                                }),
                field, "at least one, all with a template among balloonsPrefabs");
}

} // namespace Tovak
