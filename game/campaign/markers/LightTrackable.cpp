#include "game/campaign/markers/LightTrackable.h"

#include "engine/visual/Light.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<LightTrackable> registration("LightTrackable");
}

void LightTrackable::OnStart()
{
    ServiceProvider::GetService<ITracker<LightTrackable>>().Register(this);
}

void LightTrackable::OnDestroyed()
{
    if (auto* tracker = ServiceProvider::FindService<ITracker<LightTrackable>>())
        tracker->Unregister(this);
}

Engine::Vec3 LightTrackable::GetWorldPosition() const
{
    return GetTransform().Position();
}

void LightTrackable::Enable(bool enable)
{
    if (!_light)
        _light = Find<Engine::Light>();
    _light->SetEnabled(enable);
}

} // namespace Tovak
