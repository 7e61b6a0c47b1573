#include "game/campaign/markers/CameraStartPoint.h"

#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CameraStartPoint> registration("CameraStartPoint");
}

void CameraStartPoint::OnEnabled()
{
    ServiceProvider::GetService<ITracker<CameraStartPoint>>().Register(this);
}

void CameraStartPoint::OnDisabled()
{
    if (auto* tracker = ServiceProvider::FindService<ITracker<CameraStartPoint>>())
        tracker->Unregister(this);
}

Engine::Vec3 CameraStartPoint::GetWorldPosition() const
{
    return GetTransform().Position();
}

} // namespace Tovak
