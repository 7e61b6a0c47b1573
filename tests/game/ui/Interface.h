#pragma once

#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiDriver.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"

namespace Tovak::Test {

// Tells only whether the picture is blurred.
struct Camera : ICameraService
{
    bool isBlurred = false;
    Engine::SceneObject* ActiveCamera() const override { return nullptr; }
    void SwitchToLocalCamera(const std::string&) override {}
    void SwitchToMainCamera() override {}
    void RegisterCamera(Engine::SceneObject&, const std::string&) override {}
    void InitCameraTarget(Engine::SceneObject&) override {}
    void ActivateCameraTarget(bool) override {}
    void ActivateCameraBlur(bool active) override { isBlurred = active; }
    void SetCameraDamping(float) override {}
    void PlayImpulse(const Engine::Transform&, float) override {}
    void ToggleActiveCamera(bool) override {}
    void EnableBossMapCameraOffset(bool) override {}
    Engine::Event<Engine::SceneObject&>& OnCameraChanged() override { return changed; }
    Engine::Event<Engine::SceneObject&> changed;
};

// A canvas with the game's own templates on it, and a finger.
struct Interface
{
    Interface()
    {
        Engine::Localization::Load(SOURCE_FOLDER "/content/texts");
        Engine::Content::Load(SOURCE_FOLDER "/content");
        ServiceProvider::AddOrReplaceService<ICameraService>(camera);
        canvas.AddComponent<Engine::Canvas>();
    }

    template <class T> T& Add(const char* templateName)
    {
        return *Engine::Instantiate(templateName, &canvas).FindInChildren<T>();
    }
    void Advance(double seconds)
    {
        for (int i = 0; i < static_cast<int>(seconds * 60 + 0.5); ++i)
            world.Frame();
    }

    Engine::World world;
    std::shared_ptr<Camera> camera = std::make_shared<Camera>();
    Engine::SceneObject& canvas = world.AddObject("Canvas");
    Engine::UiDriver finger{world};
};

} // namespace Tovak::Test
