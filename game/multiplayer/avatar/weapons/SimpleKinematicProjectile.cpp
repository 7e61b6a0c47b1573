#include "game/multiplayer/avatar/weapons/SimpleKinematicProjectile.h"

#include "engine/audio/AudioSource.h"
#include "engine/net/Runner.h"
#include "engine/visual/Particles.h"
#include "game/combat/IAttackable.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"
#include "game/multiplayer/avatar/weapons/ProjectileUtility.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<SimpleKinematicProjectile> registration("SimpleKinematicProjectile");

} // namespace

void SimpleKinematicProjectile::OnFixedUpdate(ProjectileContext& context, ProjectileData& data)
{
    CheckImpact(context, data);
    KinematicProjectile::OnFixedUpdate(context, data);
}

SimpleKinematicProjectile::Way SimpleKinematicProjectile::WayOf(const ProjectileContext& context,
                                                                const ProjectileData& data) const
{
    const auto tick = static_cast<float>(context.Runner->Tick());
    const Vec3 before = GetMovePosition(data, tick - 1), now = GetMovePosition(data, tick);
    const Vec3 direction = Normalized(now - before);
    const float back = std::min(std::max(raycastRange, 0.0f), Distance(before, Vec3(data.FirePosition)));
    return {before - direction * back, direction, Distance(before, now) + back,
            LookRotation(direction == Vec3(0) ? Vec3(data.FireVelocity) : direction)};
}

float SimpleKinematicProjectile::DamageMultiplier(const ProjectileContext& context,
                                                  const ProjectileData& data) const
{
    const bool isFar = data.Age(context.Runner->Tick()) > context.GetRangeTicks(_startSpeed);
    return isFar ? context.ExtendedRangeDamageMultiplier : 1;
}

IAttackable* SimpleKinematicProjectile::AttackableOf(const PastHit& hit)
{
    return hit.object->FindInParents<IAttackable>();
}

bool SimpleKinematicProjectile::IsShooter(const ProjectileContext& context, const PastHit& hit)
{
    return hit.root && context.InputAuthority && hit.root->InputAuthority() == context.InputAuthority;
}

void SimpleKinematicProjectile::CheckImpact(ProjectileContext& context, ProjectileData& data)
{
    const Way way = WayOf(context, data);
    for (const Vec3 offset : raycastOffsets) {
        PastHit hit;
        if (!ProjectileUtility::ProjectileCast(*context.Runner, context.InputAuthority,
                                               way.from + way.orientation * offset, way.direction, way.length,
                                               context.TargetsLayerMask, hit) ||
            IsShooter(context, hit))
            continue;
        IAttackable* const target = AttackableOf(hit);
        if (target && target->Team() == context.Team)
            continue;
        data._state |= ProjectileData::Finished | ProjectileData::Impact;
        if (target && context.OnHitTarget)
            context.OnHitTarget(*target, hit.normal, DamageMultiplier(context, data));
        return;
    }
}

Routine SimpleKinematicProjectile::OnImpactRoutine()
{
    isPlayingImpact = true;
    if (trailParticles) {
        trailParticles->Stop();
        trailParticles->Clear();
    }
    if (meshRenderer)
        meshRenderer->SetActive(false);
    if (audioSource)
        audioSource->Play();
    if (hitParticles) {
        hitParticles->Clear();
        hitParticles->Restart();
    }
    if (auto* camera = ServiceProvider::FindService<ICameraService>(); camera && cameraImpulseIntensity > 0)
        camera->PlayImpulse(GetTransform(), cameraImpulseIntensity);
    co_await Seconds(hitEffectsDuration);
    Release();
}

} // namespace Tovak
