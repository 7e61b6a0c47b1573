#include "engine/content/Fields.h"
#include "engine/scene/Component.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Material.h"

#include <memory>

namespace Tovak {

namespace {

// Sends the finished picture of the camera on its object through a material.
class PostProcessingMaterialAssigner : public Engine::Component
{
public:
    std::shared_ptr<Engine::Material> material; // none: as it is

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Engine::Fields& fields) override;
};

const Engine::RegisterComponent<PostProcessingMaterialAssigner>
    registration("PostProcessingMaterialAssigner");

} // namespace

void PostProcessingMaterialAssigner::OnEnabled()
{
    if (auto* camera = Find<Engine::Camera>())
        camera->filter = material;
}

void PostProcessingMaterialAssigner::OnDisabled()
{
    if (auto* camera = Find<Engine::Camera>())
        camera->filter.reset();
}

void PostProcessingMaterialAssigner::Describe(Engine::Fields& f)
{
    f("material", material);
}

} // namespace Tovak
