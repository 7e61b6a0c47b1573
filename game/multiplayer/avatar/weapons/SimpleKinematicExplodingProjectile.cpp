#include "game/multiplayer/avatar/weapons/SimpleKinematicExplodingProjectile.h"

#include "engine/content/Fields.h"
#include "game/combat/IAttackable.h"
#include "game/multiplayer/avatar/weapons/ProjectileUtility.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<SimpleKinematicExplodingProjectile>
    registration("SimpleKinematicExplodingProjectile");

} // namespace

void SimpleKinematicExplodingProjectile::Describe(Fields& f)
{
    SimpleKinematicProjectile::Describe(f);
    f("explosionRange", explosionRange)("bufferSize", bufferSize);
    f.Check(bufferSize > 0, "bufferSize", "how many it may hit at once");
}

void SimpleKinematicExplodingProjectile::TakeFlight(const BulletFlight& flight)
{
    SimpleKinematicProjectile::TakeFlight(flight);
    explosionRange = flight.explosionRange;
}

ProjectileData SimpleKinematicExplodingProjectile::GetFireData(const Runner& runner, Vec3 firePosition,
                                                               Vec3 fireDirection)
{
    hitsBuffer.reserve(static_cast<size_t>(bufferSize));
    return SimpleKinematicProjectile::GetFireData(runner, firePosition, fireDirection);
}

void SimpleKinematicExplodingProjectile::CheckImpact(ProjectileContext& context, ProjectileData& data)
{
    const Way way = WayOf(context, data);
    const auto cast = [&](Vec3 from, Vec3 direction, PastHit& hit) {
        return ProjectileUtility::ProjectileCast(*context.Runner, context.InputAuthority, from, direction,
                                                 way.length, context.TargetsLayerMask, hit);
    };
    for (const Vec3 offset : raycastOffsets) {
        const Vec3 from = way.from + way.orientation * offset;
        PastHit hit;
        // Back again: a ray misses the wall that it starts in.
        if (!cast(from, way.direction, hit) && !cast(from + way.direction * way.length, -way.direction, hit))
            continue;
        const IAttackable* target = AttackableOf(hit);
        if (target && target->Team() == context.Team)
            continue;
        return Explode(context, data, hit, way.from);
    }
}

void SimpleKinematicExplodingProjectile::Explode(ProjectileContext& context, ProjectileData& data,
                                                 const PastHit& cause, Vec3 place)
{
    data._state |= ProjectileData::Finished | ProjectileData::Impact;
    if (!context.OnHitTarget)
        return;
    const float multiplier = DamageMultiplier(context, data);
    ProjectileUtility::OverlapSphere(*context.Runner, context.InputAuthority, place, explosionRange,
                                     context.TargetsLayerMask, hitsBuffer);
    // Each is looked up when its turn comes: a hit may destroy others.
    for (size_t i = 0; i < hitsBuffer.size(); ++i) {
        auto* target = hitsBuffer[i].object->Find<IAttackable>();
        if (target && !target->IsDead() && !IsShooter(context, hitsBuffer[i]))
            context.OnHitTarget(*target, cause.normal, multiplier);
    }
}

} // namespace Tovak
