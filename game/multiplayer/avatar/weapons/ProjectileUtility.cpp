#include "game/multiplayer/avatar/weapons/ProjectileUtility.h"

#include "engine/net/NetworkObject.h"

#include <algorithm>
#include <numbers>

using namespace Engine;

namespace Tovak::ProjectileUtility {

bool ProjectileCast(const Runner& runner, PlayerRef owner, Vec3 firePosition, Vec3 direction, float distance,
                    LayerMask hitMask, PastHit& hit)
{
    hit = Past::Raycast(runner, owner, firePosition, direction, distance, hitMask);
    return static_cast<bool>(hit);
}

bool ProjectileCastAll(const Runner& runner, PlayerRef owner, const SceneObject* ownerObject,
                       Vec3 firePosition, Vec3 direction, float distanceToTarget, float raycastDistance,
                       LayerMask hitMask, Hits& validHits)
{
    constexpr float NearShooter = 3, NearTarget = 1; // metres in which scenery always stands in the way
    const float free = std::max(distanceToTarget - NearTarget, NearShooter);
    Past::RaycastAll(runner, owner, firePosition, direction, raycastDistance, validHits, hitMask);
    size_t kept = 0;
    for (const PastHit hit : validHits) {
        if (distanceToTarget > 0 && hit.distance >= NearShooter && hit.distance < free &&
            hit.layer == Layer::Default)
            continue;
        const auto end = validHits.begin() + static_cast<long>(kept);
        if (hit.root && (&hit.root->Object() == ownerObject ||
                         std::any_of(validHits.begin(), end,
                                     [&hit](const PastHit& known) { return known.root == hit.root; })))
            continue;
        validHits[kept++] = hit;
    }
    validHits.resize(kept);
    return kept > 0;
}

size_t OverlapSphere(const Runner& runner, PlayerRef owner, Vec3 position, float radius, LayerMask hitMask,
                     Hits& hitsBuffer)
{
    Past::OverlapSphere(runner, owner, position, radius, hitsBuffer, hitMask);
    return hitsBuffer.size();
}

bool CircleCast(const Runner& runner, PlayerRef owner, Vec3 firePosition, Vec3 direction, float distance,
                float radius, int numberOfRays, LayerMask hitMask, PastHit& hit)
{
    hit = {};
    const Quat facing = LookRotation(direction);
    const float step =
        numberOfRays > 2 ? 2 * std::numbers::pi_v<float> / static_cast<float>(numberOfRays - 1) : 0;
    for (int i = 0; i < numberOfRays; ++i) {
        const float angle = step * static_cast<float>(i - 1);
        const Vec3 offset = i ? Vec3(std::cos(angle), std::sin(angle), 0) * radius : Vec3(0);
        PastHit found;
        if (ProjectileCast(runner, owner, firePosition + facing * offset, direction, distance, hitMask,
                           found) &&
            (!hit || found.distance < hit.distance))
            hit = found;
    }
    return static_cast<bool>(hit);
}

} // namespace Tovak::ProjectileUtility
