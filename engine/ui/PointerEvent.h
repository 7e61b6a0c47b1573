#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Ref.h"

#include <memory>

namespace Engine {

class SceneObject;

// One finger on the screen, from its press to its release. The record lives on while somebody
// keeps it, and always tells the finger's latest state.
class PointerEvent : public std::enable_shared_from_this<PointerEvent>
{
public:
    int finger = 0;
    Vec2 position{0}; // pixels, y up
    Vec2 delta{0};    // since the event before; zero in a frame without movement
    Vec2 pressPosition{0};
    Vec2 scroll{0}; // wheel steps, y up

    Ref<SceneObject> pressed; // what got the press
    Ref<SceneObject> dragged; // what gets the drags
    Ref<SceneObject> clicks;  // what gets the click when the finger is still there
    Ref<SceneObject> over;    // the topmost graphic below the finger
    bool isDragging = false;
    bool isDown = false;
    bool isCancelled = false; // the system took it away: whatever was meant, it isn't done

    // No further handler gets this event.
    void Use() { used = true; }
    bool used = false;

    bool IsMoving() const { return delta != Vec2(0); }
    std::shared_ptr<PointerEvent> Keep() { return shared_from_this(); }
};

// A component takes the events whose handler it derives from. An event goes to the nearest object
// at or above the graphic under the finger that has a handler for it.
// On release the order is: up, click, drop, end of drag.
struct PointerDownHandler
{
    virtual ~PointerDownHandler() = default;
    virtual void OnPointerDown(PointerEvent& event) = 0;
};
struct PointerUpHandler // to the pressed object, wherever the finger is
{
    virtual ~PointerUpHandler() = default;
    virtual void OnPointerUp(PointerEvent& event) = 0;
};
struct PointerClickHandler // pressed and released on the same object, with no drag between
{
    virtual ~PointerClickHandler() = default;
    virtual void OnPointerClick(PointerEvent& event) = 0;
};
struct PotentialDragHandler // pressed where a drag may follow
{
    virtual ~PotentialDragHandler() = default;
    virtual void OnPotentialDrag(PointerEvent& event) = 0;
};
struct BeginDragHandler // the finger left a small circle around the press
{
    virtual ~BeginDragHandler() = default;
    virtual void OnBeginDrag(PointerEvent& event) = 0;
};
struct DragHandler
{
    virtual ~DragHandler() = default;
    virtual void OnDrag(PointerEvent& event) = 0;
};
struct EndDragHandler
{
    virtual ~EndDragHandler() = default;
    virtual void OnEndDrag(PointerEvent& event) = 0;
};
struct DropHandler // to the object under a finger that drags another one
{
    virtual ~DropHandler() = default;
    virtual void OnDrop(PointerEvent& event) = 0;
};
struct ScrollHandler // mouse wheel
{
    virtual ~ScrollHandler() = default;
    virtual void OnScroll(PointerEvent& event) = 0;
};

// Beside a graphic or above it: decides whether a tap at this place is taken or goes through.
struct TapFilter
{
    virtual ~TapFilter() = default;
    virtual bool TakesTap(Vec2 pixel) const = 0;
};

} // namespace Engine
