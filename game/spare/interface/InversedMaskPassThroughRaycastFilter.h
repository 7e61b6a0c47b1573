#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

#include <vector>

namespace Engine {
class Rect;
}

namespace Tovak {

// Lets taps through the overlay beside it, but only inside its holes.
class InversedMaskPassThroughRaycastFilter : public Engine::Component, public Engine::TapFilter
{
public:
    void Describe(Engine::Fields& fields) override;
    void SetMaskObjects(std::vector<Engine::Ref<Engine::Rect>> masks) { this->masks = std::move(masks); }
    bool TakesTap(Engine::Vec2 pixel) const override;

private:
    std::vector<Engine::Ref<Engine::Rect>> masks;
};

} // namespace Tovak
