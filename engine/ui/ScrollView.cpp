/*
 * Drags, wheel steps, glides and inertia all work on one quantity, the offset, which SetOffset
 * turns into a move of the content. The offset is measured from the transforms at each use rather
 * than stored. During a drag the handlers set it and OnLateUpdate derives a speed from it; after
 * the release OnLateUpdate alone carries on the motion and brings the content back to its ends.
 * OnDrag has no effect unless OnBeginDrag came first.
 */
#include "engine/ui/ScrollView.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/Rect.h"

#include <cmath>

namespace Engine {

namespace {

const RegisterComponent<ScrollView> registration("ScrollView");
const RegisterComponent<ClipArea> clipRegistration("ClipArea");

constexpr float Deceleration = 0.135f; // the part of its speed that a motion keeps for a second
constexpr float ReturnSeconds = 0.1f;

// Where a place of an object lies in the frame of one above it, even while a screen has shrunk to nothing.
Vec2 PlaceIn(const SceneObject& above, const SceneObject& object, Vec2 place)
{
    Vec3 point(place, 0);
    // Climbs parent by parent instead of inverting a world matrix, so a zero scale on or beyond
    // the upper object does no harm. The upper object must be an ancestor, or the climb runs on to
    // the root.
    for (const SceneObject* at = &object; at && at != &above; at = at->Parent())
        point = at->LocalPosition() + at->LocalRotation() * (at->LocalScale() * point);
    return Vec2(point);
}

} // namespace

void ScrollView::Describe(Fields& fields)
{
    fields("content", content_)("viewport", viewport_);
    fields("horizontal", horizontal_)("vertical", vertical_)("inertia", inertia_);
    fields("wheelStep", wheelStep_);
}

void ScrollView::OnDisabled()
{
    dragging_ = false;
    StopMotion();
}

Rect& ScrollView::Viewport() const
{
    return viewport_ ? *viewport_ : *Find<Rect>();
}

void ScrollView::StopMotion()
{
    velocity_ = Vec2(0);
    gliding_ = false;
}

Vec2 ScrollView::Room() const
{
    // Zero along an axis where the content is the smaller: 300 by 900 in a viewport of 400 by 600
    // gives (0, 300).
    return content_ ? glm::max(content_->Size() - Viewport().Size(), Vec2(0)) : Vec2(0);
}

// How far the viewport has moved into the content from its upper left corner, both ways positive.
Vec2 ScrollView::Offset() const
{
    if (!content_)
        return Vec2(0);
    const Area content = content_->LocalArea(), view = Viewport().LocalArea();
    const Vec2 corner = PlaceIn(Viewport().Object(), content_->Object(), {content.min.x, content.max.y});
    return {view.min.x - corner.x, corner.y - view.max.y};
}

void ScrollView::SetOffset(Vec2 offset)
{
    if (!content_)
        return;
    Vec2 change = offset - Offset();
    if (!horizontal_)
        change.x = 0;
    if (!vertical_)
        change.y = 0;
    if (std::abs(change.x) + std::abs(change.y) < 0.001f)
        return;
    // Y points up but the offset counts down, hence the two signs: 50 more in y lifts the content
    // by 50, 50 more in x shifts it left. Scrolled follows the move, so listeners already find the
    // new place.
    content_->SetAnchoredPosition(content_->AnchoredPosition() + Vec2(-change.x, change.y));
    Scrolled(NormalizedPosition());
}

// Beyond its ends the content follows more and more slowly.
Vec2 ScrollView::Resisted(Vec2 offset) const
{
    const Vec2 room = Room(), view = Viewport().Size();
    for (int axis = 0; axis < 2; ++axis) {
        const float inside = std::max(0.0f, std::min(offset[axis], room[axis]));
        const float beyond = offset[axis] - inside;
        const float size = std::max(view[axis], 1.0f);
        // With a viewport of 900, a pull of 500 beyond the end shows as 500 / (1 + 1) = 250;
        // however far the pull, it stays below 900 / 1.8 = 500.
        offset[axis] = inside + beyond / (1 + std::abs(beyond) * 1.8f / size);
    }
    return offset;
}

Vec2 ScrollView::NormalizedPosition() const
{
    const Vec2 room = Room(), offset = Offset();
    // Without room there is nothing to divide by, and the content counts as being at the left and
    // the top.
    return {room.x > 0 ? offset.x / room.x : 0, room.y > 0 ? 1 - offset.y / room.y : 1};
}

void ScrollView::SetNormalizedPosition(Vec2 position)
{
    StopMotion();
    const Vec2 room = Room();
    SetOffset({position.x * room.x, (1 - position.y) * room.y});
}

void ScrollView::Focus(const Rect& element, float speed)
{
    StopMotion();
    const Vec2 middle = element.LocalArea().Center();
    const Vec2 away =
        PlaceIn(Viewport().Object(), element.Object(), middle) - Viewport().LocalArea().Center();
    // An element 200 below the viewport's middle has away.y = -200 and so adds 200 to the offset.
    // The clamp keeps elements near an end from pulling the content past it.
    const Vec2 target = glm::clamp(Offset() + Vec2(away.x, -away.y), Vec2(0), Room());
    if (speed <= 0) {
        SetOffset(target);
        return;
    }
    glideTo_ = target;
    glideSpeed_ = speed;
    gliding_ = true;
}

void ScrollView::OnPotentialDrag(PointerEvent&)
{
    StopMotion();
}

void ScrollView::OnBeginDrag(PointerEvent& event)
{
    if (!IsActiveAndEnabled())
        return;
    StopMotion();
    dragging_ = true;
    dragFrom_ = event.position;
    // OnDrag reckons from this start and not from the last event, so that resistance applies once
    // to the whole pull.
    offsetFrom_ = lastOffset_ = Offset();
}

void ScrollView::OnDrag(PointerEvent& event)
{
    const Vec2 scale(Viewport().GetTransform().Scale());
    if (!dragging_ || scale.x == 0 || scale.y == 0)
        return;
    // Pixels become canvas units: at scale 2, 100 pixels move the content by 50.
    const Vec2 moved = (event.position - dragFrom_) / scale;
    SetOffset(Resisted(offsetFrom_ + Vec2(-moved.x, moved.y)));
}

void ScrollView::OnEndDrag(PointerEvent&)
{
    dragging_ = false;
    if (!inertia_)
        velocity_ = Vec2(0);
}

void ScrollView::OnScroll(PointerEvent& event)
{
    StopMotion();
    // A view that does not scroll vertically takes the vertical wheel as well: scroll.y = -1 goes
    // one step to the right.
    const Vec2 steps = vertical_ ? event.scroll : Vec2(event.scroll.x - event.scroll.y, 0);
    SetOffset(glm::clamp(Offset() + Vec2(steps.x, -steps.y) * wheelStep_, Vec2(0), Room()));
}

void ScrollView::OnLateUpdate()
{
    if (!content_)
        return;
    const float passed = GetWorld().GetTime().UnscaledDelta();
    if (passed <= 0)
        return;
    if (dragging_) {
        const Vec2 offset = Offset();
        // Each frame counts for 0.3, which smooths uneven input: from rest, a steady 1000 gives
        // 300, then 510.
        velocity_ = glm::mix(velocity_, (offset - lastOffset_) / passed, 0.3f);
        lastOffset_ = offset;
        return;
    }
    Vec2 offset = Offset();
    if (gliding_) {
        const Vec2 way = glideTo_ - offset;
        const float left = glm::length(way), step = glideSpeed_ * passed;
        // The last step lands exactly on the target. The division by left happens only while left
        // exceeds the step, so it cannot be by zero.
        gliding_ = left > step;
        SetOffset(gliding_ ? offset + way * (step / left) : glideTo_);
        return;
    }
    const Vec2 inside = glm::clamp(offset, Vec2(0), Room());
    if (velocity_ == Vec2(0) && glm::distance(inside, offset) < 0.01f)
        return;
    // Each axis is in one of three states: more than half a unit outside it returns and loses its
    // speed, otherwise it coasts while it has speed, and at rest it snaps to the nearest end if
    // slightly outside.
    for (int axis = 0; axis < 2; ++axis) {
        if (std::abs(offset[axis] - inside[axis]) > 0.5f) {
            offset[axis] += (inside[axis] - offset[axis]) * std::min(1.0f, passed / ReturnSeconds);
            velocity_[axis] = 0;
        } else if (velocity_[axis] != 0) {
            // The power makes the slowing independent of the frame rate.
            velocity_[axis] *= std::pow(Deceleration, passed);
            offset[axis] += velocity_[axis] * passed;
            if (std::abs(velocity_[axis]) < 10)
                velocity_[axis] = 0;
        } else
            offset[axis] = inside[axis];
    }
    SetOffset(offset);
}

} // namespace Engine
