/*
 * Switches between the main camera and the cameras that maps register by name, and announces the
 * active one after each switch. What concerns following goes on to the camera target, and damping
 * to the virtual camera. Registered cameras are tested before use, since nothing here takes their
 * names out again.
 */
#include "game/core/camera/CameraService.h"

#include "engine/scene/World.h"
#include "engine/visual/CameraEffects.h"
#include "engine/visual/VirtualCamera.h"
#include "game/core/camera/CameraImpulseConfig.h"
#include "game/core/camera/CameraTarget.h"

namespace Tovak {

CameraService::CameraService(Engine::SceneObject& mainCamera, CameraTarget& cameraTarget,
                             Engine::VirtualCamera& virtualCamera,
                             std::shared_ptr<CameraImpulseConfig> cameraImpulseConfig)
    : mainGameCamera(mainCamera), activeCamera(mainCamera), cameraTarget(cameraTarget),
      mainVirtualCamera(virtualCamera), cameraImpulseConfig(std::move(cameraImpulseConfig)),
      mainCameraBlur(mainCamera.Find<Engine::CameraBlur>())
{
    // The target must have it before a map starts, because its event handlers set the damping
    // without testing the reference.
    cameraTarget.SetVirtualCamera(virtualCamera);
}

void CameraService::RegisterCamera(Engine::SceneObject& camera, const std::string& cameraName)
{
    localMapCameras[cameraName] = camera;
    // Only the camera of this name supplies the local blur; if it has none, the reference becomes
    // empty.
    if (cameraName == "Main Camera")
        localCameraBlur = camera.Find<Engine::CameraBlur>();
}

void CameraService::SwitchToLocalCamera(const std::string& cameraName)
{
    const auto found = localMapCameras.find(cameraName);
    // Null for an unknown name. No camera then equals it, so the loop below switches off each one
    // registered.
    const Engine::Ref<Engine::SceneObject> chosen = found == localMapCameras.end() ? nullptr : found->second;
    if (chosen) {
        activeCamera = chosen;
        chosen->SetActive(true);
        if (mainGameCamera)
            mainGameCamera->SetActive(false);
    }
    for (const auto& [name, camera] : localMapCameras)
        if (camera && !(camera == chosen))
            camera->SetActive(false);
    // Also raised after an unknown name, then with the camera that was active before.
    Announce();
}

void CameraService::SwitchToMainCamera()
{
    // Off comes before on: if the main camera is already the active one, both calls reach the same
    // object, and the other order would leave it switched off.
    if (activeCamera)
        activeCamera->SetActive(false);
    activeCamera = mainGameCamera;
    if (activeCamera)
        activeCamera->SetActive(true);
    Announce();
}

void CameraService::Announce()
{
    if (activeCamera)
        onCameraChanged(*activeCamera);
}

void CameraService::ToggleActiveCamera(bool enable)
{
    if (activeCamera)
        activeCamera->SetActive(enable);
}

void CameraService::InitCameraTarget(Engine::SceneObject& target)
{
    cameraTarget->Init(target);
}

void CameraService::ActivateCameraTarget(bool active)
{
    cameraTarget->Activate(active);
}

void CameraService::FollowAs(const CameraConfig& config)
{
    cameraTarget->UpdateFromConfig(config);
}

void CameraService::EnableBossMapCameraOffset(bool enable)
{
    cameraTarget->EnableBossCameraOffset(enable);
}

void CameraService::ActivateCameraBlur(bool active)
{
    if (mainCameraBlur && mainGameCamera->IsActiveSelf())
        mainCameraBlur->SetEnabled(active);
    if (localCameraBlur)
        localCameraBlur->SetEnabled(active);
}

void CameraService::SetCameraDamping(float damping)
{
    mainVirtualCamera->SetDamping(damping);
}

void CameraService::PlayImpulse(const Engine::Transform& transform, float intensity)
{
    // Both strengths scale the velocity: with the default settings, an intensity of 2 gives {0,
    // -1, 0} * (1 * 2) = {0, -2, 0}.
    if (cameraImpulseConfig)
        Engine::World::Get().System<Engine::CameraImpulses>().Play(
            cameraImpulseConfig->m_ImpulseDefinition, transform.Position(),
            cameraImpulseConfig->velocity * (cameraImpulseConfig->impulseIntensity * intensity));
}

} // namespace Tovak
