#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {
class Image;
class Sprite;
} // namespace Engine

namespace Tovak {

// One segment of a ProgressBarController.
class ProgressUIElement : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void Init();
    void SetLocked() { Show(locked); }
    void SetCurrent() { Show(current); }
    void SetCompleted() { Show(completed); }

private:
    void Show(const std::shared_ptr<Engine::Sprite>& sprite);

    std::shared_ptr<Engine::Sprite> current, completed, locked;
    Engine::Ref<Engine::Image> image;
};

} // namespace Tovak
