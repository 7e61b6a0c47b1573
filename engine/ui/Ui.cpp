/*
 * Turns the touches, scrolls and pointer moves of a frame into calls on the handler components of
 * scene objects, and lays out the canvases when something has changed. Each finger that goes down
 * gets a PointerEvent in fingers_, which remembers the objects it began on; Press creates it, Move
 * updates it and Release takes it out again. They find their objects with HitTest, which flushes
 * pending layout and then searches the canvases from the topmost down. The canvas list is sorted
 * only when somebody asks for it after a change.
 */
#include "engine/ui/Ui.h"

#include "engine/input/Input.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Control.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "engine/visual/Display.h"

namespace Engine {

namespace {

// A drag begins this far from the press, as a part of the display's height.
constexpr float DragThreshold = 0.012f;

// The nearest object at or above this one with an enabled handler.
template <class Handler> SceneObject* FindHandler(SceneObject* object)
{
    // An inactive object or a disabled handler is passed over and the search goes on with the
    // parent, so the result may lie several levels above the start.
    for (; object; object = object->Parent())
        if (object->IsActive())
            for (const auto& component : object->Components())
                if (component->IsActiveAndEnabled() && component->Type().Cast<Handler>(component.get()))
                    return object;
    return nullptr;
}

// Calls the method on the object's enabled handlers of this kind, one after another, until one
// sets event.used. A handler may destroy components, its own included, so they are held as Refs
// and checked again just before their turn. An exception is logged and the next handler still gets
// its call.
template <class Handler>
void Send(const Ref<SceneObject>& to, PointerEvent& event, void (Handler::*method)(PointerEvent&))
{
    if (!to)
        return;
    std::vector<Ref<Component>> handlers;
    for (const auto& component : to->Components())
        if (component->Type().Cast<Handler>(component.get()))
            handlers.emplace_back(*component);
    event.used = false;
    for (const Ref<Component>& component : handlers) {
        if (!component || !component->IsActiveAndEnabled())
            continue;
        try {
            (component->Type().Cast<Handler>(component.Get())->*method)(event);
        } catch (...) {
            Log::Failure(component ? component->Object().Path() : "a destroyed widget",
                         std::current_exception());
        }
        if (event.used)
            return;
    }
}

bool FiltersAllow(const Graphic& graphic, Vec2 pixel)
{
    // The walk starts at the graphic's own object, so one refusing filter or one enabled group
    // that doesn't block taps, at any level, lets the tap through.
    for (const SceneObject* object = &graphic.Object(); object; object = object->Parent()) {
        for (const TapFilter* filter : object->FindAll<TapFilter>())
            if (!filter->TakesTap(pixel))
                return false;
        if (const CanvasGroup* group = object->Find<CanvasGroup>();
            group && group->IsEnabled() && !group->BlocksTaps())
            return false;
    }
    return true;
}

// Later siblings lie above earlier ones, children above their parent.
Graphic* Topmost(const SceneObject& object, Vec2 pixel)
{
    const Rect* rect = object.Find<Rect>();
    // A clip area cuts off its whole subtree, so it is tested before the children. Without one,
    // children are searched even where the pixel lies outside this rectangle, as they may reach
    // beyond it.
    if (rect && object.Find<ClipArea>() && !rect->Contains(pixel))
        return nullptr;
    // Children with a Canvas of their own are skipped here because HitTest visits each canvas by
    // itself, in sorting order.
    for (size_t i = object.ChildCount(); i-- > 0;) {
        const SceneObject& child = object.Child(i);
        if (child.IsActive() && !child.Find<Canvas>())
            if (Graphic* found = Topmost(child, pixel))
                return found;
    }
    if (rect && rect->Contains(pixel))
        for (Graphic* graphic : object.FindAll<Graphic>())
            if (graphic->TakesTaps() && graphic->IsEnabled() && FiltersAllow(*graphic, pixel))
                return graphic;
    return nullptr;
}

// A nested canvas may lie in a clipped area of the outer one.
bool IsClippedAbove(const Canvas& canvas, Vec2 pixel)
{
    // Topmost starts at the nested canvas and so never sees the clip areas of its ancestors; they
    // are tested here instead.
    for (const SceneObject* above = canvas.Object().Parent(); above; above = above->Parent())
        if (const Rect* rect = above->Find<Rect>(); rect && above->Find<ClipArea>() && !rect->Contains(pixel))
            return true;
    return false;
}

} // namespace

// Both must take their turn before this one from the first frame on.
Ui::Ui()
{
    World::Get().System<Input>();
    World::Get().System<Display>();
}

void Ui::Add(Canvas& canvas)
{
    canvases_.push_back(&canvas);
    sorted_ = false;
    pending_ = true;
}

void Ui::Remove(Canvas& canvas)
{
    std::erase(canvases_, &canvas);
}

const std::vector<Canvas*>& Ui::Canvases()
{
    // The flag is set before sorting, and the sort is stable: canvases of equal order stay as they
    // were, which for new ones means that the one added later lies above.
    if (!std::exchange(sorted_, true))
        std::stable_sort(canvases_.begin(), canvases_.end(), [](const Canvas* a, const Canvas* b) {
            return a->SortingOrder() < b->SortingOrder();
        });
    return canvases_;
}

// Lays out every canvas that has a Rect and isn't nested. pending_ is cleared before the work, so
// an Invalidate() during layout is kept for the next call, while flushing_ turns a nested call
// into nothing. The guard resets flushing_ even when layout throws; otherwise no later call would
// do anything.
void Ui::Flush()
{
    if (!pending_ || flushing_)
        return;
    pending_ = false;
    flushing_ = true;
    const std::unique_ptr<bool, void (*)(bool*)> done(&flushing_, [](bool* flushing) { *flushing = false; });
    for (size_t i = 0; i < canvases_.size(); ++i) {
        const Canvas& canvas = *canvases_[i];
        Rect* root = canvas.Find<Rect>();
        if (!root || canvas.IsNested())
            continue;
        const Vec2 pixels = canvas.PixelArea().Size();
        const float scale = canvas.ScaleFactor();
        // Layout works in canvas units and the root's scale brings them back to pixels: for 1920 x
        // 1080 pixels at scale 1.5 the root is laid out as 1280 x 720, and a pivot of 0.5 puts it
        // at (960, 540).
        root->GetTransform().SetLocal(Vec3(pixels * root->Pivot(), 0), NoRotation, Vec3(scale));
        placed_ += static_cast<uint64_t>(Layout::Run(*root, pixels / scale));
    }
}

Graphic* Ui::HitTest(Vec2 pixel)
{
    Flush();
    const std::vector<Canvas*>& canvases = Canvases();
    for (size_t i = canvases.size(); i-- > 0;)
        if (!canvases[i]->IsNested() || !IsClippedAbove(*canvases[i], pixel))
            if (Graphic* found = Topmost(canvases[i]->Object(), pixel))
                return found;
    return nullptr;
}

void Ui::BeginFrame()
{
    World& world = World::Get();
    // The exchange stores the new size in any case; a different one makes all canvases due for
    // layout. Move also takes its drag threshold from display_.
    if (const Vec2 size = world.System<Display>().Size(); std::exchange(display_, size) != size)
        pending_ = true;
    // A finger without a touch in this frame has not moved, so the delta of the frame before must
    // not linger.
    for (const auto& event : fingers_)
        event->delta = Vec2(0);
    const Input& input = world.System<Input>();
    for (const Touch& touch : input.Touches()) {
        if (touch.phase == TouchPhase::Down) {
            // A finger that goes down while it still counts as down has lost its end: the old
            // event is cancelled without a click, so that fingers_ holds one event per finger.
            if (PointerEvent* lost = Finger(touch.finger))
                Release(*lost, false);
            Press(touch.finger, touch.position);
            continue;
        }
        if (PointerEvent* event = Finger(touch.finger)) {
            // Release erases the event from fingers_; this reference keeps it alive until the
            // touch is done. An Up moves to its last position first, a Cancel does not.
            const auto kept = event->Keep();
            if (touch.phase != TouchPhase::Cancel)
                Move(*event, touch.position);
            if (touch.phase != TouchPhase::Move)
                Release(*event, touch.phase == TouchPhase::Up);
        }
    }
    for (const auto& [position, steps] : input.Scrolls())
        Scroll(position, steps);
    // Only a mouse moves without touching anything.
    if (std::exchange(pointer_, input.PointerPosition()) != input.PointerPosition() &&
        input.Touches().empty())
        Hover(pointer_);
    // Handlers called above may have invalidated the layout again.
    Flush();
}

PointerEvent* Ui::Finger(int finger)
{
    for (const auto& event : fingers_)
        if (event->finger == finger)
            return event.get();
    return nullptr;
}

void Ui::Press(int finger, Vec2 position)
{
    const auto event = std::make_shared<PointerEvent>();
    fingers_.push_back(event);
    event->finger = finger;
    event->position = event->pressPosition = position;
    event->isDown = true;
    Graphic* hit = HitTest(position);
    SceneObject* over = hit ? &hit->Object() : nullptr;
    event->over = over;
    event->clicks = FindHandler<PointerClickHandler>(over);
    event->pressed = FindHandler<PointerDownHandler>(over);
    event->dragged = FindHandler<DragHandler>(over);
    // An object that takes clicks but no presses still counts as pressed; the Send below then
    // finds no handler on it and does nothing.
    if (!event->pressed)
        event->pressed = event->clicks;
    Send(event->pressed, *event, &PointerDownHandler::OnPointerDown);
    Send(event->dragged, *event, &PotentialDragHandler::OnPotentialDrag);
}

void Ui::Move(PointerEvent& event, Vec2 position)
{
    event.delta = position - event.position;
    event.position = position;
    if (event.delta == Vec2(0) || !event.dragged)
        return;
    if (!event.isDragging) {
        // Measured from the press and not from the last position, so many small steps add up. On a
        // display 1000 pixels high a drag begins 12 pixels away.
        const float threshold = DragThreshold * display_.y;
        if (glm::distance(position, event.pressPosition) < threshold)
            return;
        event.isDragging = true;
        Send(event.dragged, event, &BeginDragHandler::OnBeginDrag);
        // The gesture belongs to whoever is dragged: a button below a moving list is let go.
        if (event.pressed != event.dragged) {
            Send(event.pressed, event, &PointerUpHandler::OnPointerUp);
            event.pressed = nullptr;
            event.clicks = nullptr;
        }
    }
    Send(event.dragged, event, &DragHandler::OnDrag);
}

void Ui::Release(PointerEvent& event, bool clicks)
{
    const auto kept = event.Keep();
    std::erase(fingers_, kept);
    Graphic* hit = HitTest(event.position);
    SceneObject* over = hit ? &hit->Object() : nullptr;
    event.over = over;
    event.isDown = false;
    event.isCancelled = !clicks;
    // The drop target is settled before the handlers run, since the pointer-up below may move or
    // destroy things. The Ref turns empty if the object is destroyed, and Send then does nothing.
    const Ref<SceneObject> under = FindHandler<DropHandler>(over);
    Send(event.pressed, event, &PointerUpHandler::OnPointerUp);
    // Looked up anew: a held button is smaller than the one that the finger went down on.
    hit = HitTest(event.position);
    const Ref<SceneObject> clicked = FindHandler<PointerClickHandler>(hit ? &hit->Object() : nullptr);
    // A click needs the finger to end on the very object it began on, without a drag or a cancel:
    // pressing one button and lifting over another clicks neither.
    if (clicks && clicked && clicked == event.clicks && !event.isDragging)
        Send(clicked, event, &PointerClickHandler::OnPointerClick);
    if (event.isDragging) {
        // A cancelled drag skips the drop but still gets its end, so whoever received OnBeginDrag
        // can put things back. The drop comes first.
        if (clicks)
            Send(under, event, &DropHandler::OnDrop);
        Send(event.dragged, event, &EndDragHandler::OnEndDrag);
    }
    event.isDragging = false;
    event.delta = Vec2(0);
}

void Ui::Scroll(Vec2 position, Vec2 steps)
{
    // This event lives for one call and never enters fingers_, so a scroll doesn't count as a
    // finger that is down.
    const auto event = std::make_shared<PointerEvent>();
    event->position = event->pressPosition = position;
    event->scroll = steps;
    if (Graphic* hit = HitTest(position)) {
        event->over = hit->Object();
        Send(Ref<SceneObject>(FindHandler<ScrollHandler>(&hit->Object())), *event, &ScrollHandler::OnScroll);
    }
}

void Ui::Hover(Vec2 position)
{
    Graphic* hit = HitTest(position);
    Control* control = hit ? hit->FindInParents<Control>() : nullptr;
    // Moving within one control changes nothing; otherwise the old one loses its highlight before
    // the new one gains it.
    if (hovered_ == control)
        return;
    if (hovered_)
        hovered_->SetHighlighted(false);
    hovered_ = control;
    if (control)
        control->SetHighlighted(true);
}

} // namespace Engine
