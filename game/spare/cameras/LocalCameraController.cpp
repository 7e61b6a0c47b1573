/*
 * Registers its object with the camera service under cameraName, then switches the object off.
 * Both happen in OnStart, so the camera is unknown by name until then.
 */
#include "game/spare/cameras/LocalCameraController.h"

#include "engine/content/Fields.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<LocalCameraController> registration("LocalCameraController");
}

void LocalCameraController::OnStart()
{
    Service<ICameraService>().RegisterCamera(Object(), cameraName);
    Object().SetActive(false);
}

void LocalCameraController::Describe(Engine::Fields& f)
{
    f("cameraName", cameraName);
}

} // namespace Tovak
