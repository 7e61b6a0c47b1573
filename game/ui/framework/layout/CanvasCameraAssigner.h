#pragma once

#include "engine/scene/Component.h"

namespace Tovak {

// Keeps the canvas beside it with whichever camera shows the game.
class CanvasCameraAssigner : public Engine::Component
{
public:
    void OnStart() override;

private:
    void OnCameraChanged(Engine::SceneObject& camera);
};

} // namespace Tovak
