#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"

#include <string>

namespace Engine {
class SceneObject;
class Transform;
} // namespace Engine

namespace Tovak {

class CameraConfig;

// The main camera, the cameras that maps bring along, and what the main one follows.
class ICameraService : public IService
{
public:
    virtual Engine::SceneObject* ActiveCamera() const = 0;
    // An unknown name hides the maps' cameras and changes nothing else.
    virtual void SwitchToLocalCamera(const std::string& cameraName) = 0;
    virtual void SwitchToMainCamera() = 0;
    virtual void RegisterCamera(Engine::SceneObject& camera, const std::string& cameraName) = 0;
    virtual void InitCameraTarget(Engine::SceneObject& target) = 0;
    virtual void ActivateCameraTarget(bool active) = 0;
    virtual void FollowAs(const CameraConfig& config) = 0; // as a map wants it
    virtual void ActivateCameraBlur(bool active) = 0;
    virtual void SetCameraDamping(float damping) = 0;
    virtual void PlayImpulse(const Engine::Transform& transform, float intensity) = 0;
    virtual void ToggleActiveCamera(bool enable) = 0;
    virtual void EnableBossMapCameraOffset(bool enable) = 0;
    virtual Engine::Event<Engine::SceneObject&>& OnCameraChanged() = 0; // with the new camera
};

} // namespace Tovak
