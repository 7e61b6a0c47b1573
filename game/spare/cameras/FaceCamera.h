#pragma once

#include "engine/scene/Component.h"

namespace Tovak {

// Keeps its object turned towards the camera that shows the game.
class FaceCamera : public Engine::Component
{
public:
    void OnEnabled() override;
    void OnLateUpdate() override;
    void OnDisabled() override;

private:
    void OnCameraChanged(Engine::SceneObject& camera);
    Engine::Ref<Engine::SceneObject> cameraTransform;
};

} // namespace Tovak
