/*
 * Switches the inner root of one sub-map on and off, while its own object is left alone and runs
 * the delayed hiding of the water. The water is therefore moved out of the inner root at the first
 * switch.
 */
#include "game/campaign/maps/MapRoot.h"

#include "engine/content/Fields.h"
#include "engine/visual/WaterSurface.h"
#include "game/campaign/maps/SubMapInfo.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<MapRoot> registration("MapRoot");
}

void MapRoot::Describe(Fields& f)
{
    f("Index", index)("mapInnerRoot", mapInnerRoot);
}

void MapRoot::OnStart()
{
    Service<ITracker<MapRoot>>().Register(this);
}

SubMapInfo* MapRoot::SubMapInfo()
{
    // A failed search is not remembered, so it runs again at the next call.
    if (!subMapInfo)
        subMapInfo = FindInChildren<Tovak::SubMapInfo>();
    return subMapInfo.Get();
}

Vec3 MapRoot::GetWorldPosition() const
{
    return GetTransform().Position();
}

void MapRoot::Enable(bool enable, float waterDisappearDelay)
{
    mapInnerRoot->SetActive(enable);
    if (!std::exchange(soughtWater, true))
        if (const auto* surface = mapInnerRoot->FindInChildren<WaterSurface>()) {
            water = surface->Object();
            water->SetParent(&Object());
        }
    if (!water)
        return;
    // A hiding that still waits from an earlier call would otherwise switch off the water of a
    // sub-map just entered again.
    StopAllRoutines();
    if (enable)
        water->SetActive(true);
    else
        StartRoutine(HideWater(waterDisappearDelay));
}

Routine MapRoot::HideWater(float delay)
{
    co_await Seconds(delay);
    if (water)
        water->SetActive(false);
}

} // namespace Tovak
