#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/System.h"
#include "engine/ui/Area.h"
#include "engine/ui/PointerEvent.h"

#include <functional>
#include <memory>
#include <vector>

namespace Engine {

class Canvas;
class Control;
class Graphic;
class World;

// The interface as a whole: the window's size, the canvases, and the fingers on them.
class Ui final : public System
{
public:
    static Ui& Of(World& world);
    static Ui& Get(); // of the one world there is

    int Order() const override { return -50; } // after input
    void BeginFrame() override;

    // The window tells its size; without one it is 1280×720.
    Vec2 ScreenSize() const { return screen_; }
    Area SafeArea() const { return safe_.IsEmpty() ? Area{Vec2(0), screen_} : safe_; }
    void SetScreen(Vec2 pixels, Area safeArea = {});

    // Active canvases, the lowest first.
    const std::vector<Canvas*>& Canvases();
    void Add(Canvas& canvas);
    void Remove(Canvas& canvas);
    void SortAgain() { sorted_ = false; }

    // The topmost graphic that takes a tap at this pixel; none when there is none.
    Graphic* HitTest(Vec2 pixel);
    bool IsOverWidget(Vec2 pixel) { return HitTest(pixel) != nullptr; }
    std::vector<std::shared_ptr<PointerEvent>> Fingers() const;

    // Layout
    void Flush(); // does what is pending
    void Invalidate() { pending_ = true; }
    uint64_t LayoutCount() const { return layouts_; } // rectangles arranged since the start

    // Where a place in the world is seen: pixels, and the pixels of one metre there; false when it
    // is behind the camera. The screen sets it.
    std::function<bool(SceneObject* camera, Vec3 place, Vec2& pixel, float& pixelsPerMetre)> Project;

private:
    Vec2 screen_{1280, 720};
    Area safe_;
    std::vector<Canvas*> canvases_;
    bool sorted_ = true;
    bool pending_ = true;
    bool flushing_ = false;
    uint64_t layouts_ = 0;
    std::vector<std::shared_ptr<PointerEvent>> fingers_;
    Ref<Control> hovered_;
    Vec2 hoverPosition_{-1};

    void Press(int finger, Vec2 position);
    void Move(PointerEvent& event, Vec2 position);
    void Release(PointerEvent& event, bool cancelled);
    void Scroll(Vec2 position, Vec2 steps);
    void Hover(Vec2 position);
};

} // namespace Engine
