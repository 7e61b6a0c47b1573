#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {
class Animator;
class Asset;
class Camera;
class Model;
class RenderTexture;
} // namespace Engine

namespace Tovak {

class HeroData;

// A stage on which a hero is looked at: its camera draws into a picture for the interface.
class MannequinViewManager : public Engine::Component
{
public:
    void OnDestroyed() override;
    void Describe(Engine::Fields& fields) override;

    // Shows this hero instead of the one before. Sizes are those of the widget.
    std::shared_ptr<Engine::RenderTexture> Init(float width, float height,
                                                std::shared_ptr<HeroData> heroData);

private:
    void Release();
    void OnMeshLoaded(const std::shared_ptr<Engine::Asset>& loaded);
    void OnMaterialLoaded(const std::shared_ptr<Engine::Asset>& loaded);

    Engine::Ref<Engine::Camera> _camera;
    float textureUpscale = 1;
    Engine::Ref<Engine::Model> skinnedRenderer;
    Engine::Ref<Engine::Animator> animator;
    std::shared_ptr<HeroData> heroData;
};

} // namespace Tovak
