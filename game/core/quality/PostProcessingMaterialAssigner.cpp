/*
 * Sets the camera's filter while the component is enabled and clears it afterwards; an object
 * without a camera is left alone.
 */
#include "game/core/quality/PostProcessingMaterialAssigner.h"

#include "engine/content/Fields.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Material.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<PostProcessingMaterialAssigner>
    registration("PostProcessingMaterialAssigner");
}

void PostProcessingMaterialAssigner::OnEnabled()
{
    // The material is read here once, so a change to it shows at the next enabling.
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
