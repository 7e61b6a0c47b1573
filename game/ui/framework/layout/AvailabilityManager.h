#pragma once

#include "engine/scene/Component.h"

#include <memory>
#include <vector>

namespace Engine {
class Button;
class CanvasGroup;
class Image;
class Label;
class Material;
} // namespace Engine

namespace Tovak {

// Shows a whole widget as available or not.
class AvailabilityManager : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void SetAvailable(bool available);
    // Collects what is below; the first SetAvailable does it. What comes later is left alone.
    void Init();

private:
    bool IsIgnored(const Engine::Component& part) const;

    std::shared_ptr<Engine::Material> grayScaleMaterial;
    float imageAlphaUnavailable = 0.6f;
    float textAlphaUnavailable = 0.6f;
    bool affectButtons = false;
    bool affectCanvasGroup = false;
    std::vector<Engine::Ref<Engine::SceneObject>> ignoreElements;
    Engine::Ref<Engine::SceneObject> mark; // shown while it isn't available; may be none

    bool isInited = false;
    std::vector<Engine::Ref<Engine::Image>> images;
    std::vector<Engine::Ref<Engine::Label>> texts;
    std::vector<Engine::Ref<Engine::Button>> buttons;
    Engine::Ref<Engine::CanvasGroup> canvasGroup;
};

} // namespace Tovak
