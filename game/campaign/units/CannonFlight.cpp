#include "game/campaign/units/CannonFlight.h"

#include "engine/scene/World.h"
#include "game/campaign/markers/Cannon.h"

using namespace Engine;

namespace Tovak {

Routine FlyFromCannon(Ref<SceneObject> unit, Ref<Cannon> cannon, Vec3 landingPoint)
{
    const Curve curve = cannon->FlyCurve();
    const float flyTime = cannon->FlyTime(), height = cannon->MaxFlyHeight();
    const Vec3 start = unit->Position();
    for (float timer = 0; timer <= flyTime && Distance(unit->Position(), landingPoint) >= 0.1f;
         timer += unit->GetWorld().GetTime().Delta()) {
        const float progress = timer / flyTime;
        unit->SetPosition(
            {start.x + progress * (landingPoint.x - start.x), curve(progress) * height, start.z});
        co_await NextFrame();
    }
    unit->SetPosition(landingPoint);
}

} // namespace Tovak
