#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {
class Material;
}

namespace Tovak {

// Sends the finished picture of the camera on its object through a material.
class PostProcessingMaterialAssigner : public Engine::Component
{
public:
    std::shared_ptr<Engine::Material> material; // none: as it is

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
