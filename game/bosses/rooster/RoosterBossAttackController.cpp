/*
 * Runs the rooster's attacks: a peck with the equipped weapon, a dash that bounces through the
 * arena, listed as DASH, and the laying of eggs, listed as AREA. OnStart measures the arena and
 * makes the signs and eggs that the attacks need, so it must come before them. Dash and eggs have
 * cooldowns in this class, while the peck's is kept by the weapon record. The strikes pass their
 * victims through a shared buffer, which must be filled before it is used.
 */
#include "game/bosses/rooster/RoosterBossAttackController.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/physics/Collider.h"
#include "engine/visual/Particles.h"
#include "game/bosses/rooster/RoosterEggController.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/SubMapInfo.h"
#include "game/campaign/units/PhysicsEventsPublisher.h"
#include "game/combat/aim/MultiLineThreatArea.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/combat/weapons/PlayWhenAsked.h"
#include "game/core/AnimEventPublisher.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<RoosterBossAttackController> registration("RoosterBossAttackController");

} // namespace

RoosterBossAttackController::RoosterBossAttackController() = default;
RoosterBossAttackController::~RoosterBossAttackController() = default;

void RoosterBossAttackController::OnCreated()
{
    BossAttackController::OnCreated();
    PlayWhenAsked(pingPongVFX->Object());
}

void RoosterBossAttackController::OnEnabled()
{
    // Not every animator need have this animation, and without it there is nothing to listen to.
    // The event is cleared before adding because this runs at each enabling; otherwise the handler
    // would be called several times for one peck.
    if (auto* peck = AnimEventPublisher::Find(*animator, "Attack_Melee")) {
        peck->OnBeforeExit.Clear();
        peck->OnBeforeExit.Add(this, &RoosterBossAttackController::OnAttackAnimationExit);
    }
    // Hidden at each enabling, in case the rooster was disabled in the middle of a dash.
    pingPongRadiusIndicator->SetActive(false);
    pingPongVFX->Stop();
}

void RoosterBossAttackController::OnStart()
{
    BossAttackController::OnStart();
    MapRoot& arena = Service<IMapsManagerService>().GetCurrentMapRoot();
    mapMiddlePointModified = arena.GetWorldPosition();
    // Brought to the rooster's own height, so that a line from him to the middle is level.
    mapMiddlePointModified.y = roosterTransform->Position().y;
    // Without this information mapRange keeps the value it had.
    if (const SubMapInfo* ground = arena.SubMapInfo())
        mapRange = ground->MapRange();
    // Hits the first entry of the buffer. The weapon is looked up at each call and not when this
    // is made, so a change of weapon counts.
    onAttackHitCached = [this] {
        OnAttackHit(attackablesBuffer, 1, *inventory->EquipedWeaponRecord()->Weapon);
    };
    // One place more than there are bounces: 3 bounces need 4 points, and none still needs 1.
    pingPongPoints.resize(static_cast<size_t>(pingPongBounceCount) + 1);
    pingPongCollider->SetEnabled(false);
    normalAttackTargetIndicator = MakeIndicator(normalAttackTargetIndicatorPrefab);
    pingPongTargetIndicator = MakeIndicator(pingPongTargetIndicatorPrefab)->Find<MultiLineThreatArea>();
    MakeEggs();
}

void RoosterBossAttackController::OnDestroyed()
{
    BossAttackController::OnDestroyed();
    // There may be no pool yet if this goes before OnStart has run.
    if (eggsPool)
        eggsPool->Clear();
}

bool RoosterBossAttackController::CanAttack(IAttackable* target)
{
    // Answers for the weapon's attack, whose cooldown is the one read here. The target is
    // dereferenced as soon as the first two tests pass, so it must not be null.
    return !IsAttacking() && inventory->EquipedWeaponRecord()->RemainingCooldown() <= 0 && IsInReach(*target);
}

std::vector<AttackType> RoosterBossAttackController::GetAvailableAttacks(IAttackable*)
{
    // With 3 s left for the dash and none for the eggs, the list holds AREA alone. It is empty
    // while both cool down, so the caller has to expect that. NORMAL is not offered here, and the
    // target plays no part.
    std::vector<AttackType> attacks;
    if (pingPongCooldown <= 0)
        attacks.push_back(AttackType::DASH);
    if (eggSpawnCooldown <= 0)
        attacks.push_back(AttackType::AREA);
    return attacks;
}

void RoosterBossAttackController::StartCoolDowns(const std::vector<AttackType>& attackTypes)
{
    // The first two get a routine each that works on a field of this object; the third is left to
    // the weapon record. Other types are passed over without a word.
    for (const AttackType type : attackTypes)
        if (type == AttackType::AREA)
            StartRoutine(Cooldown(&eggSpawnCooldown, eggSpawnCooldownDefault, type));
        else if (type == AttackType::DASH)
            StartRoutine(Cooldown(&pingPongCooldown, pingPongCooldownDefault, type));
        else if (type == AttackType::NORMAL)
            inventory->EquipedWeaponRecord()->StartCooldown(type);
}

Routine RoosterBossAttackController::AttackNormal(Ref<IAttackable> target)
{
    // He turns towards his target for a single frame and then keeps that heading. The sign and the
    // peck therefore stay where they were aimed, and the target has time to step aside.
    FaceTarget(*roosterTransform, target->transform());
    co_await NextFrame();
    StopFacing();
    animator->SetTrigger(AnimConstants::ATTACK);
    const Vec3 position = GetTransform().Position();
    const float yaw = YawOf(roosterTransform->Forward()); // whoever he turned to may be gone
    // The sign lies at a height of its own, whatever the rooster's.
    normalAttackTargetIndicator->SetPose({position.x, normalAttackTargetIndicatorYOffset, position.z},
                                         FromEuler({0, yaw, 0}));
    normalAttackTargetIndicator->SetLocalScale(
        {normalAttackTargetIndicatorXSize, 1, normalAttackTargetIndicatorZSize});
    normalAttackTargetIndicator->SetActive(true);
    co_await Seconds(normalAttackTargetIndicatorDuration);
    // It goes by the clock and not with the blow, so its duration has to be matched to the
    // animation by hand.
    normalAttackTargetIndicator->SetActive(false);
}

void RoosterBossAttackController::OnApplyNormalAttack()
{
    const Vec3 position = GetTransform().Position(), forward = GetTransform().Forward();
    // Victims are sought at the moment of the blow, not when the sign appeared. The search fills
    // the buffer, and its result tells StrikeTargets how many entries count.
    StrikeTargets(
        GetTargetsNonAloc(attackablesBuffer, position, forward, 0, normalAttackAttackHalfAngle, true), false);
}

void RoosterBossAttackController::OnApplyHeavyAttack()
{
    // No search here: it strikes whoever stands first in the buffer, so that place must be filled
    // beforehand.
    StrikeTargets(1, true);
}

void RoosterBossAttackController::OnBossDeath()
{
    BossAttackController::OnBossDeath();
    // The eggs are objects apart from him and have to be cleared away separately.
    RemoveEggs();
}

void RoosterBossAttackController::HideSigns()
{
    BossAttackController::HideSigns();
    // Made in OnStart, so this must not be called before it.
    pingPongTargetIndicator->Disable();
    pingPongRadiusIndicator->SetActive(false);
    pingPongVFX->Stop();
}

void RoosterBossAttackController::Describe(Fields& f)
{
    BossAttackController::Describe(f);
    f("roosterTransform", roosterTransform)("normalAttackAttackHalfAngle", normalAttackAttackHalfAngle);
    f("normalAttackTargetIndicatorDuration", normalAttackTargetIndicatorDuration);
    f("normalAttackTargetIndicatorXSize", normalAttackTargetIndicatorXSize);
    f("normalAttackTargetIndicatorZSize", normalAttackTargetIndicatorZSize);
    f("normalAttackTargetIndicatorPrefab", normalAttackTargetIndicatorPrefab);
    f("normalAttackTargetIndicatorYOffset", normalAttackTargetIndicatorYOffset);
    f("pingPongRadiusIndicator", pingPongRadiusIndicator)("pingPongVFX", pingPongVFX);
    f("pingPongBounceCount", pingPongBounceCount)("pingPongCooldownDefault", pingPongCooldownDefault);
    f("raisingFromGroundTime", raisingFromGroundTime)("pingPongMaxSpeed", pingPongMaxSpeed);
    f("pingPongAcceleration", pingPongAcceleration)("pingPongTurnSpeed", pingPongTurnSpeed);
    f("pingPongDamageRange", pingPongDamageRange)("pingPongRecoveryTime", pingPongRecoveryTime);
    f("pingPongMinDeflectionAngle", pingPongMinDeflectionAngle);
    f("pingPongMaxDeflectionAngle", pingPongMaxDeflectionAngle);
    f("pingPongHitWallAudioClip", pingPongHitWallAudioClip);
    f("pingPongTargetIndicatorPrefab", pingPongTargetIndicatorPrefab);
    DescribeMask(f, "pingPongStopLayers", pingPongStopLayers);
    f("pingPongCollider", pingPongCollider)("physicsEventPublisher", physicsEventPublisher);
    f("pingPongDisableTraversedPaths", pingPongDisableTraversedPaths);
    f("eggCount", eggCount)("eggLifetimeRange", eggLifetimeRange)("eggHitsToBreak", eggHitsToBreak);
    f("eggSpawnYOffset", eggSpawnYOffset)("minDistanceBetweenEggs", minDistanceBetweenEggs);
    f("eggTargetIndicatorDuration", eggTargetIndicatorDuration)("eggSpawnDelay", eggSpawnDelay);
    f("eggSpawnCooldownDefault", eggSpawnCooldownDefault);
    f("eggSpawnTargetIndicatorSize", eggSpawnTargetIndicatorSize);
    f("eggSpawnRecoveryTime", eggSpawnRecoveryTime)("eggPrefab", eggPrefab);
    f("eggSpawnTargetIndicatorPrefab", eggSpawnTargetIndicatorPrefab);
    f("eggSpawnTargetIndicatorYOffset", eggSpawnTargetIndicatorYOffset);
    // OnStart turns this into an unsigned size. A count of -2 would wrap round and ask for a
    // gigantic list, while 0 is fine and gives one point.
    f.Check(pingPongBounceCount >= 0, "pingPongBounceCount", "0 or more");
    f.Check(eggCount >= 0, "eggCount", "0 or more");
    f.Check(pingPongMaxSpeed > 0 && pingPongAcceleration > 0, "pingPongMaxSpeed", "to get anywhere");
}

} // namespace Tovak
