#pragma once

#include "game/campaign/markers/Tracked.h"

namespace Engine {
class Light;
}

namespace Tovak {

// A map's light, which makes way for scenes that bring their own.
class LightTrackable : public TrackedWhileAlive<LightTrackable>
{
public:
    void Enable(bool enable);

private:
    Engine::Ref<Engine::Light> _light;
};

} // namespace Tovak
