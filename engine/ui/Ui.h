#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/System.h"
#include "engine/ui/Area.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace Engine {

class Canvas;
class Control;
class Graphic;
class PointerEvent;
class SceneObject;

// The interface as a whole: its canvases, their layout, and the fingers on them.
class Ui final : public System
{
public:
    Ui();
    int Order() const override { return -50; } // after input
    void BeginFrame() override;

    // Active canvases, the lowest first.
    const std::vector<Canvas*>& Canvases();
    void Add(Canvas& canvas);
    void Remove(Canvas& canvas);
    void SortAgain() { sorted_ = false; }

    // Whatever takes a tap at this pixel: the topmost graphic that is neither clipped away, let
    // through by its canvas group, nor holed by a tap filter. None when the world is tapped.
    Graphic* HitTest(Vec2 pixel);

    // Fingers that are down.
    const std::vector<std::shared_ptr<PointerEvent>>& Fingers() const { return fingers_; }

    void Invalidate() { pending_ = true; }
    void Flush();                                    // lays out what is pending
    uint64_t PlacedCount() const { return placed_; } // rectangles placed since the start

private:
    void Press(int finger, Vec2 position);
    void Move(PointerEvent& event, Vec2 position);
    void Release(PointerEvent& event, bool clicks);
    void Scroll(Vec2 position, Vec2 steps);
    void Hover(Vec2 position);
    PointerEvent* Finger(int finger);

    std::vector<Canvas*> canvases_;
    bool sorted_ = true;
    bool pending_ = true;
    bool flushing_ = false;
    uint64_t placed_ = 0;
    Vec2 display_{0};

    std::vector<std::shared_ptr<PointerEvent>> fingers_;
    Ref<Control> hovered_;
    Vec2 pointer_{-1};
};

} // namespace Engine
