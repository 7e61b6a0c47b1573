/*
 * Follows the camera service while enabled and turns the object in the late update.
 */
#include "game/spare/cameras/FaceCamera.h"

#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<FaceCamera> registration("FaceCamera");
}

void FaceCamera::OnEnabled()
{
    auto& cameras = Service<ICameraService>();
    cameras.OnCameraChanged().Add(this, &FaceCamera::OnCameraChanged);
    // The event tells only of later changes, so the camera already in use has to be fetched here.
    cameraTransform = cameras.ActiveCamera();
}

void FaceCamera::OnLateUpdate()
{
    if (cameraTransform)
        GetTransform().LookAt(cameraTransform->Position());
}

void FaceCamera::OnDisabled()
{
    // The service may be gone by now, so it is looked up in the form that can answer null.
    if (auto* cameras = ServiceProvider::FindService<ICameraService>())
        cameras->OnCameraChanged().Remove(this, &FaceCamera::OnCameraChanged);
}

void FaceCamera::OnCameraChanged(Engine::SceneObject& camera)
{
    cameraTransform = camera;
}

} // namespace Tovak
