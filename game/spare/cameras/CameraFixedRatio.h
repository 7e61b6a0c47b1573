#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Camera;
}

namespace Tovak {

// Keeps the picture of the camera on its object in one shape: bars at the sides of a wider screen,
// cut sides on a narrower one.
class CameraFixedRatio : public Engine::Component
{
public:
    float targetAspectWidth = 16, targetAspectHeight = 9;

    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

private:
    void Fit();
    void AddBars(const Engine::Camera& camera);

    bool hasBars = false;
};

} // namespace Tovak
