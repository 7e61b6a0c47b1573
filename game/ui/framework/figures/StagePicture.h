#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class RenderTexture;
class Template;
} // namespace Engine

namespace Tovak {

// Puts living figures into the interface: the RawImage on this object shows a little stage far from
// the map. The stage is a template with a camera in it, and stands only while the picture is shown.
class StagePicture : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

    Engine::SceneObject* Stage() const { return built.Get(); }

private:
    std::shared_ptr<Engine::Template> stage;
    Engine::Vec2 pixels{1024, 512}; // as sharp as the picture gets
    std::shared_ptr<Engine::RenderTexture> texture;
    Engine::Ref<Engine::SceneObject> built;
};

} // namespace Tovak
