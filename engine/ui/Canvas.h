#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Area.h"

namespace Engine {

// The surface that the rectangles below it are drawn on: the whole display, scaled so that its
// reference area always fits. A canvas inside another one is a layer of its own: it is laid out
// with the outer one, but has its own order.
class Canvas final : public Component
{
public:
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // Higher ones are drawn above, and asked first for taps.
    int SortingOrder() const { return order_; }
    void SetSortingOrder(int order);
    bool IsNested() const;

    float ScaleFactor() const; // pixels in one canvas unit
    Area PixelArea() const;    // the whole display, in pixels
    Area SafeArea() const;     // in pixels: what no notch or rounded corner hides

    // The object whose camera this canvas belongs to; taps are seen through it.
    SceneObject* RenderCamera() const { return camera_.Get(); }
    void SetRenderCamera(SceneObject* camera) { camera_ = camera; }

private:
    int order_ = 0;
    Vec2 reference_{1920, 1080};
    Ref<SceneObject> camera_;
};

} // namespace Engine
