#include "game/multiplayer/avatar/weapons/KinematicProjectile.h"

#include "engine/content/Fields.h"
#include "engine/net/Runner.h"
#include "engine/scene/World.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

namespace {

constexpr float Nowhere = 1e-5f; // metres: no way at all

} // namespace

void KinematicProjectile::Describe(Fields& f)
{
    Projectile::Describe(f);
    f("startSpeed", _startSpeed)("interpolationDuration", _interpolationDuration);
    f("interpolationEase", _interpolationEase)("raycastRange", raycastRange);
    f("raycastOffsets", raycastOffsets);
    f.Check(_startSpeed > 0, "startSpeed", "metres per second");
    f.Check(_interpolationDuration > 0, "interpolationDuration", "seconds");
}

void KinematicProjectile::TakeFlight(const BulletFlight& flight)
{
    _startSpeed = flight.speed;
    raycastRange = flight.raycastRange;
    raycastOffsets = flight.raycastOffsets;
}

ProjectileData KinematicProjectile::GetFireData(const Runner&, Vec3 firePosition, Vec3 fireDirection)
{
    return {0, 0, firePosition, {fireDirection, _startSpeed * Length(fireDirection)}};
}

void KinematicProjectile::OnFixedUpdate(ProjectileContext& context, ProjectileData& data)
{
    const int32_t longest = std::max(0, context.GetExtendedRangeTicks(_startSpeed));
    if (data.Age(context.Runner->Tick()) > longest)
        data._state |= ProjectileData::Finished;
}

Vec3 KinematicProjectile::GetMovePosition(const ProjectileData& data, float tick)
{
    const float seconds = (tick - static_cast<float>(data.FireTick)) * SecondsPerTick;
    return Vec3(data.FirePosition) + Vec3(data.FireVelocity) * std::max(seconds, 0.0f);
}

Vec3 KinematicProjectile::GetRenderPosition(const ProjectileContext& context,
                                            const ProjectileData& data) const
{
    return GetMovePosition(data, context.FloatTick);
}

void KinematicProjectile::OnActivated(ProjectileContext& context, const ProjectileData& data)
{
    Projectile::OnActivated(context, data);
    const Vec3 barrel = context.GetWeaponBarrelPosition();
    GetTransform().SetPose(barrel, LookRotation(Vec3(data.FireVelocity)));
    _interpolationTime = 0;
    _startOffset = barrel - Vec3(data.FirePosition);
}

void KinematicProjectile::OnRender(ProjectileContext& context, const ProjectileData& data)
{
    if (data.IsOver()) {
        // Who only watches lets it fly until it ends at the moment that he sees.
        const ProjectileInterpolationData& between = context.InterpolationData;
        if (!context.Interpolate || (between.Alpha > 0.7f ? between.To : between.From).IsOver()) {
            IsFinished = data.IsFinished();
            IsImpact = data.IsImpact();
            return;
        }
    }
    const Vec3 reckoned = GetRenderPosition(context, data);
    float joined = 0;
    if (Distance(reckoned, Vec3(data.FirePosition)) > Nowhere) {
        _interpolationTime += GetWorld().GetTime().Delta();
        joined = Clamp01(_interpolationEase(Clamp01(_interpolationTime / _interpolationDuration)));
    }
    const Vec3 before = GetTransform().Position();
    const Vec3 now = reckoned + _startOffset * (1 - joined);
    GetTransform().SetPosition(now);
    if (Distance(before, now) > Nowhere)
        GetTransform().SetRotation(LookRotation(now - before));
}

} // namespace Tovak
