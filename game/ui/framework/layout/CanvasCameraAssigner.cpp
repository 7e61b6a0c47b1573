/*
 * Subscribes to the camera service at its start and passes each camera announced there to the
 * canvas on its own object.
 */
#include "game/ui/framework/layout/CanvasCameraAssigner.h"

#include "engine/ui/Canvas.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CanvasCameraAssigner> registration("CanvasCameraAssigner");
}

void CanvasCameraAssigner::OnStart()
{
    ServiceProvider::GetService<ICameraService>().OnCameraChanged().Add(
        this, &CanvasCameraAssigner::OnCameraChanged);
}

void CanvasCameraAssigner::OnCameraChanged(Engine::SceneObject& camera)
{
    // Looked up anew at each change; without a canvas the change is ignored.
    if (Engine::Canvas* canvas = Find<Engine::Canvas>())
        canvas->SetRenderCamera(&camera);
}

} // namespace Tovak
