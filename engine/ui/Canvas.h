#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Area.h"

#include <functional>

namespace Engine {

// The surface that rectangles below it are drawn on. A canvas inside another one is a layer of
// its own with its own order.
class Canvas final : public Component
{
public:
    enum class Mode
    {
        Screen, // fills the window; scaled so that the reference area always fits
        World   // stands in the world at its object's place, facing the camera; 100 units a metre
    };

    void Describe(Fields& fields) override;

    // Higher ones are drawn above and asked first for taps.
    int SortingOrder() const { return order_; }
    void SetSortingOrder(int order);
    Mode GetMode() const { return mode_; }
    bool IsNested() const; // laid out as an ordinary rectangle of the canvas above

    float ScaleFactor() const; // pixels in one canvas unit
    Area PixelArea() const;    // the whole window, in pixels
    static Area SafeArea();    // in pixels: what no notch or rounded corner hides

    // The object whose camera a world canvas is seen through; none means the active one.
    SceneObject* RenderCamera() const { return camera_.Get(); }
    void SetRenderCamera(SceneObject* camera) { camera_ = camera; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    Mode mode_ = Mode::Screen;
    int order_ = 0;
    Vec2 reference_{1920, 1080};
    Ref<SceneObject> camera_;
};

} // namespace Engine
