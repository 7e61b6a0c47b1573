#pragma once

#include "engine/scene/Component.h"
#include "game/core/ITrackable.h"

namespace Engine {
class Light;
}

namespace Tovak {

// A map's light, which makes way for scenes that bring their own.
class LightTrackable : public Engine::Component, public ITrackable
{
public:
    void OnStart() override;
    void OnDestroyed() override;
    Engine::Vec3 GetWorldPosition() const override;

    void Enable(bool enable);

private:
    Engine::Ref<Engine::Light> _light;
};

} // namespace Tovak
