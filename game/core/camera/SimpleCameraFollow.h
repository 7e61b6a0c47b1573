#pragma once

#include "engine/scene/Component.h"

namespace Tovak {

// Stays at one distance from its target, and at one height whatever the target does.
class SimpleCameraFollow : public Engine::Component
{
public:
    Engine::Ref<Engine::SceneObject> targetTransform;
    Engine::Vec3 offset{0}; // from here to the target

    void OnLateUpdate() override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
