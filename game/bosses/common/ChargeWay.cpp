#include "game/bosses/common/ChargeWay.h"

#include "engine/log/Log.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "engine/visual/GroundMarker.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/SubMapInfo.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

ChargeWay ChargeWay::Aim(Vec3 from, Vec3 victim, LayerMask stopLayers, float shortest, float longest)
{
    constexpr float LookAhead = 100;
    ChargeWay way;
    way.direction = Normalized(Vec3(victim.x - from.x, 0, victim.z - from.z));
    Vec3 end = victim;
    if (const RayHit obstacle = Physics::Raycast({from.x, 1, from.z}, way.direction, LookAhead, stopLayers)) {
        end = obstacle.point;
        if (SubMapInfo* const ground = Service<IMapsManagerService>().GetCurrentMapRoot().SubMapInfo()) {
            // Whoever stands outside himself may have the edge behind him: then the obstacle ends his way.
            const Vec3 edge = ground->KeepWithinBounds(way.direction, end);
            if (glm::dot(edge - from, way.direction) > 0)
                end = edge;
        }
    } else
        Log::Info("NO HIT KEEPING DIZ AS TARGET!");
    way.length = std::max(std::min(longest, glm::dot(end - from, way.direction)), shortest);
    way.target = from + way.direction * way.length;
    return way;
}

void ChargeWay::Show(SceneObject& indicator, Vec3 start, float ahead) const
{
    const float angle = AngleBetween(Forward, direction);
    indicator.SetPose(start + direction * ahead, FromEuler({0, direction.x < 0 ? -angle : angle, 0}));
    const auto* strip = indicator.FindInChildren<GroundMarker>();
    const Vec3 scale = indicator.LocalScale();
    indicator.SetLocalScale({scale.x, scale.y, (length - ahead) / (strip ? strip->size.y : 1)});
    indicator.SetActive(true);
}

} // namespace Tovak
