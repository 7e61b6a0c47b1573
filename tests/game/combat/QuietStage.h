#pragma once

#include "game/core/ServiceProvider.h"
#include "game/core/audio/IAudioService.h"
#include "game/core/camera/ICameraService.h"

namespace Tovak::Test {

// Sound and camera for a fight that nobody watches.
struct SilentAudio : IAudioService
{
    std::shared_ptr<Engine::MixerGroup> group;
    const std::shared_ptr<Engine::MixerGroup>& SfxMixerGroup() const override { return group; }
    void FadeClip(std::shared_ptr<Engine::Sound>, bool, float, float) override {}
    void FadeMusicOutIn(float, std::shared_ptr<Engine::Sound>, float) override {}
    void TransitionMusicVolume(float, float, float) override {}
};

struct StillCamera : ICameraService
{
    int impulses = 0;
    Engine::Event<Engine::SceneObject&> changed;
    Engine::SceneObject* ActiveCamera() const override { return nullptr; }
    void SwitchToLocalCamera(const std::string&) override {}
    void SwitchToMainCamera() override {}
    void RegisterCamera(Engine::SceneObject&, const std::string&) override {}
    void InitCameraTarget(Engine::SceneObject&) override {}
    void ActivateCameraTarget(bool) override {}
    void FollowAs(const CameraConfig&) override {}
    void ActivateCameraBlur(bool) override {}
    void SetCameraDamping(float) override {}
    void PlayImpulse(const Engine::Transform&, float) override { ++impulses; }
    void ToggleActiveCamera(bool) override {}
    void EnableBossMapCameraOffset(bool) override {}
    Engine::Event<Engine::SceneObject&>& OnCameraChanged() override { return changed; }
};

inline void AddQuietStage()
{
    ServiceProvider::AddOrReplaceService<IAudioService>(std::make_shared<SilentAudio>());
    ServiceProvider::AddOrReplaceService<ICameraService>(std::make_shared<StillCamera>());
}

} // namespace Tovak::Test
