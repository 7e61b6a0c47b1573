#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Event.h"
#include "engine/scene/System.h"

namespace Engine {

// The surface that the game is seen on. Without a window it has a size all the same, so that
// layout and cameras answer alike.
class Display : public System
{
public:
    Vec2 Size() const { return size_; } // pixels
    float Aspect() const { return size_.x / size_.y; }
    void SetSize(Vec2 size);
    Event<> Resized;

    // What notches and rounded corners take from each side, in pixels.
    struct Margins
    {
        float left = 0, right = 0, top = 0, bottom = 0;
    };
    const Margins& SafeMargins() const { return margins_; }
    void SetSafeMargins(Margins margins);

    // Effort of drawing, 0 (plain) to 3 (everything). The window follows.
    int Quality() const { return quality_; }
    void SetQuality(int quality) { quality_ = quality; }

private:
    Vec2 size_{1280, 720};
    Margins margins_;
    int quality_ = 2;
};

} // namespace Engine
