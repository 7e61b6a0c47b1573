/*
 * Listens to the camera service from its start on and passes each announced camera to the canvas
 * on the same object.
 */
#include "engine/scene/Component.h"
#include "engine/ui/Canvas.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"

namespace Tovak {

namespace {

// Keeps the canvas beside it with whichever camera shows the game.
class CanvasCameraAssigner : public Engine::Component
{
public:
    void OnStart() override;

private:
    void OnCameraChanged(Engine::SceneObject& camera);
};

const Engine::RegisterComponent<CanvasCameraAssigner> registration("CanvasCameraAssigner");

} // namespace

void CanvasCameraAssigner::OnStart()
{
    Service<ICameraService>().OnCameraChanged().Add(this, &CanvasCameraAssigner::OnCameraChanged);
}

// Looks the canvas up at every change instead of keeping it, so one that is added later is found
// too, and an object without a canvas is left alone.
void CanvasCameraAssigner::OnCameraChanged(Engine::SceneObject& camera)
{
    if (Engine::Canvas* canvas = Find<Engine::Canvas>())
        canvas->SetRenderCamera(&camera);
}

} // namespace Tovak
