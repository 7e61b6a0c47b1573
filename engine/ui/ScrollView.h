#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/ui/Area.h"
#include "engine/ui/PointerEvent.h"

namespace Engine {

class Rect;

// Nothing below its object is drawn or tapped outside its rectangle.
class ClipArea final : public Component
{
};

// Moves its content under a finger, with a little swing at the ends. The gesture handlers may be
// called by hand: widgets inside that take drags themselves forward them.
class ScrollView final : public Component,
                         public PotentialDragHandler,
                         public BeginDragHandler,
                         public DragHandler,
                         public EndDragHandler,
                         public ScrollHandler
{
public:
    void Describe(Fields& fields) override;
    void OnLateUpdate() override;
    void OnDisabled() override; // drops a drag in progress

    void OnPotentialDrag(PointerEvent& event) override; // stops the motion
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;

    Rect* Content() const { return content_.Get(); }
    void SetContent(Rect* content) { content_ = content; }
    Rect& Viewport() const;

    // x: 0 left, 1 right; y: 0 bottom, 1 top. Setting it cancels any motion.
    Vec2 NormalizedPosition() const;
    void SetNormalizedPosition(Vec2 position);
    void SetVerticalPosition(float position) { SetNormalizedPosition({NormalizedPosition().x, position}); }
    void SetHorizontalPosition(float position) { SetNormalizedPosition({position, NormalizedPosition().y}); }
    void JumpToTop() { SetVerticalPosition(1); }
    // Brings an element to the middle, as far as the content reaches: at once, or with a speed in
    // canvas units per real second.
    void Focus(const Rect& element, float speed = 0);
    void StopMotion();
    bool IsGliding() const { return gliding_; } // to an element
    Vec2 Velocity() const { return velocity_; }

    Event<Vec2> Scrolled; // with the normalized position

private:
    Vec2 Room() const; // how much larger the content is than the viewport
    Vec2 Offset() const;
    void SetOffset(Vec2 offset);
    Vec2 Resisted(Vec2 offset) const;

    Ref<Rect> content_, viewport_;
    bool horizontal_ = false, vertical_ = true, inertia_ = true;
    float wheelStep_ = 90; // canvas units for each notch
    bool dragging_ = false, gliding_ = false;
    Vec2 dragFrom_{0}, offsetFrom_{0}, lastOffset_{0};
    Vec2 velocity_{0}, glideTo_{0};
    float glideSpeed_ = 0;
};

} // namespace Engine
