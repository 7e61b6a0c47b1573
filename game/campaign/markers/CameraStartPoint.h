#pragma once

#include "engine/scene/Component.h"
#include "game/core/ITrackable.h"

namespace Tovak {

// Where the camera stands when a map begins.
class CameraStartPoint : public Engine::Component, public ITrackable
{
public:
    void OnEnabled() override;
    void OnDisabled() override;
    Engine::Vec3 GetWorldPosition() const override;
};

} // namespace Tovak
