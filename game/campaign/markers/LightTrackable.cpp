/*
 * Switches a map's light on and off.
 */
#include "game/campaign/markers/LightTrackable.h"

#include "engine/visual/Light.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<LightTrackable> registration("LightTrackable");
}

void LightTrackable::Enable(bool enable)
{
    // Looked up on first use, then kept for later calls.
    if (!_light)
        _light = Find<Engine::Light>();
    _light->SetEnabled(enable);
}

} // namespace Tovak
