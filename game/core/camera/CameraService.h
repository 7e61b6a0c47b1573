/*
 * Tracks which camera is active and offers one place to control following, blur and shake. The
 * switching methods change activeCamera and end in Announce, while the methods for following only
 * forward to the camera target. Scene objects are held through Ref, and the impulse configuration
 * is shared.
 */
#pragma once

#include "engine/scene/Ref.h"
#include "game/core/camera/ICameraService.h"

#include <map>
#include <memory>

namespace Engine {
class CameraBlur;
class VirtualCamera;
} // namespace Engine

namespace Tovak {

class CameraImpulseConfig;
class CameraTarget;

class CameraService : public ICameraService
{
public:
    // Without an impulse configuration nothing shakes.
    CameraService(Engine::SceneObject& mainCamera, CameraTarget& cameraTarget,
                  Engine::VirtualCamera& virtualCamera,
                  std::shared_ptr<CameraImpulseConfig> cameraImpulseConfig);

    Engine::SceneObject* ActiveCamera() const override { return activeCamera.Get(); }
    void SwitchToLocalCamera(const std::string& cameraName) override;
    void SwitchToMainCamera() override;
    void RegisterCamera(Engine::SceneObject& camera, const std::string& cameraName) override;
    void InitCameraTarget(Engine::SceneObject& target) override;
    void ActivateCameraTarget(bool active) override;
    // The target copies the settings, so a later change to the configuration needs another call.
    void FollowAs(const CameraConfig& config) override;
    void ActivateCameraBlur(bool active) override;
    void SetCameraDamping(float damping) override;
    void PlayImpulse(const Engine::Transform& transform, float intensity) override;
    void ToggleActiveCamera(bool enable) override;
    // Lasts until the target is activated or deactivated, play starts or the map is about to exit;
    // each of these resets it.
    void EnableBossMapCameraOffset(bool enable) override;
    Engine::Event<Engine::SceneObject&>& OnCameraChanged() override { return onCameraChanged; }

private:
    // Raises nothing when there is no active camera.
    void Announce();

    // Both start as the same object; afterwards only activeCamera changes.
    Engine::Ref<Engine::SceneObject> mainGameCamera, activeCamera;
    // Registering a name again replaces the camera that had it.
    std::map<std::string, Engine::Ref<Engine::SceneObject>> localMapCameras;
    Engine::Ref<CameraTarget> cameraTarget;
    Engine::Ref<Engine::VirtualCamera> mainVirtualCamera;
    std::shared_ptr<CameraImpulseConfig> cameraImpulseConfig;
    Engine::Ref<Engine::CameraBlur> mainCameraBlur, localCameraBlur; // either may be missing
    Engine::Event<Engine::SceneObject&> onCameraChanged;
};

} // namespace Tovak
