/*
 * Holds a rectangle as anchors, pivot, position and extent, and keeps its transform in step with
 * them. Changes of size or anchoring mark it and the rectangles above it dirty, and the layout
 * later writes size_ and the place. Size, Position and the areas flush that layout first, so an
 * active object answers with current values. The transform may also be moved directly: laid_
 * remembers where the layout last put it, and AdoptMove turns any difference into a new position_.
 */
#include "engine/ui/Rect.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Ui.h"

namespace Engine {

namespace {

const RegisterComponent<Rect> registration("Rect");

struct Preset
{
    Vec2 min, max;
};
// Relies on the order of Anchor: nine points line by line from the top left, then the horizontal
// bands, the vertical bands and the full area. Number 5 gives x = thirds[2] = 1 and y = thirds[1]
// = 0.5, the middle of the right edge.
Preset PresetOf(Anchor anchor)
{
    const auto number = static_cast<int>(anchor);
    const float thirds[] = {0, 0.5f, 1};
    if (number <= static_cast<int>(Anchor::BottomRight)) {
        const Vec2 point(thirds[number % 3], thirds[2 - number / 3]);
        return {point, point};
    }
    if (number <= static_cast<int>(Anchor::StretchBottom)) {
        const float y = thirds[2 - (number - static_cast<int>(Anchor::StretchTop))];
        return {{0, y}, {1, y}};
    }
    if (number <= static_cast<int>(Anchor::StretchRight)) {
        const float x = thirds[number - static_cast<int>(Anchor::StretchLeft)];
        return {{x, 0}, {x, 1}};
    }
    return {{0, 0}, {1, 1}};
}

} // namespace

void Rect::Describe(Fields& fields)
{
    std::optional<Anchor> anchor;
    fields("anchor", anchor);
    // Comes first, so that anchors, pivot, position and size given one by one override the preset.
    if (anchor)
        Fasten(*anchor);
    fields("anchorMin", anchorMin_)("anchorMax", anchorMax_)("pivot", pivot_);
    fields("position", position_)("size", extent_);
    std::optional<Vec4> margins;
    fields("margins", margins);
    // Needs the final anchors and pivot, so it comes last, and it counts only on stretched axes.
    // Margins of 10 and 30 with pivot 0.5 give extent -40 and position 10 - 20 = -10; in a parent
    // of 200 that spans 10 to 170.
    if (margins) {
        const Vec2 low(margins->x, margins->y), high(margins->z, margins->w);
        for (int axis = 0; axis < 2; ++axis)
            if (anchorMin_[axis] != anchorMax_[axis]) {
                extent_[axis] = -low[axis] - high[axis];
                position_[axis] = low[axis] + extent_[axis] * pivot_[axis];
            }
    }
}

void Rect::OnEnabled()
{
    // A plain object between two rectangles stands for the upper one.
    SceneObject* parent = Object().Parent();
    if (parent && !parent->Find<Rect>() && !Object().Find<Canvas>())
        parent->AddComponent<Rect>().FillParent();
    InvalidateLayout();
}

void Rect::OnDisabled()
{
    // The neighbours may have to close up. Below an inactive parent nothing is laid out anyway.
    if (Object().Parent() && Object().Parent()->IsActive())
        InvalidateLayout();
}

void Rect::OnTreeChanged(SceneObject* parentBefore, bool keptWorldPose)
{
    if (parentBefore == Object().Parent()) {
        InvalidateLayout();
        return;
    }
    // The former parent has to be marked here, because InvalidateLayout below climbs only through
    // the new one.
    if (parentBefore)
        if (Rect* before = parentBefore->Find<Rect>()) {
            before->dirty_ = true;
            before->InvalidateLayout();
        }
    const Rect* parent = ParentRect();
    if (keptWorldPose && parent) {
        // Solves the layout's own sums for extent and position, so that the next run yields the
        // same size and place. Being 100 wide and stretched over a new parent of 300 gives an
        // extent of -200.
        extent_ = size_ - (anchorMax_ - anchorMin_) * parent->size_;
        position_ = Vec2(GetTransform().LocalPosition()) - AnchorPoint(parent);
        // Keeps AdoptMove from adding the same move a second time.
        laid_ = Vec2(GetTransform().LocalPosition());
        placed_ = true;
    } else if (parent)
        PlaceAt(AnchorPoint(parent) + position_);
    InvalidateLayout();
}

void Rect::Fasten(Anchor anchor)
{
    const Preset preset = PresetOf(anchor);
    // On an axis that begins to stretch, an old width of 100 would mean 100 more than the parent,
    // so extent and position start from 0. An axis that stretched before keeps its margins.
    for (int axis = 0; axis < 2; ++axis)
        if (preset.min[axis] != preset.max[axis] && anchorMin_[axis] == anchorMax_[axis])
            extent_[axis] = position_[axis] = 0;
    pivot_ = (preset.min + preset.max) * 0.5f;
    anchorMin_ = preset.min;
    anchorMax_ = preset.max;
}

void Rect::SetAnchor(Anchor anchor)
{
    // A pending move belongs to the old anchors; taken up later, it would be added to a position
    // that Fasten may have cleared.
    AdoptMove();
    Fasten(anchor);
    InvalidateLayout();
}

void Rect::SetAnchors(Vec2 min, Vec2 max)
{
    AdoptMove();
    anchorMin_ = min;
    anchorMax_ = max;
    InvalidateLayout();
}

void Rect::SetPivot(Vec2 pivot)
{
    // Keeps the rectangle where it is: from pivot 0 to 0.5 with an extent of 100, the position
    // grows by 50. On a stretched axis AnchorPoint shifts by itself for the part that the parent
    // gives.
    SetAnchoredPosition(AnchoredPosition() + (pivot - pivot_) * extent_);
    pivot_ = pivot;
    InvalidateLayout();
}

Vec2 Rect::AnchoredPosition() const
{
    AdoptMove();
    return position_;
}

void Rect::SetAnchoredPosition(Vec2 position)
{
    position_ = position;
    const Rect* parent = ParentRect();
    // Moving changes no size, so this needs no layout. Before the first placing, laid_ takes the
    // present transform instead, or AdoptMove would replace the new position with it.
    if (parent && placed_)
        PlaceAt(AnchorPoint(parent) + position_);
    else
        laid_ = Vec2(GetTransform().LocalPosition());
}

void Rect::SetOffsets(Vec2 min, Vec2 max)
{
    extent_ = max - min;
    SetAnchoredPosition(min + extent_ * pivot_);
    InvalidateLayout();
}

void Rect::FillParent()
{
    anchorMin_ = Vec2(0);
    anchorMax_ = Vec2(1);
    SetOffsets(Vec2(0), Vec2(0));
}

Vec2 Rect::Size() const
{
    // An inactive object isn't laid out, so its size is worked out from the anchors alone, without
    // groups or FitSize.
    if (Object().IsActive()) {
        GetWorld().System<Ui>().Flush();
        return size_;
    }
    const Rect* parent = ParentRect();
    return parent ? (anchorMax_ - anchorMin_) * parent->Size() + extent_ : extent_;
}

void Rect::SetSize(Vec2 size)
{
    const Rect* parent = ParentRect();
    // The parent's size, which may cost a layout, is asked for only when the anchors span some of
    // it.
    const Vec2 spanned = anchorMin_ == anchorMax_ || !parent ? Vec2(0) : parent->Size();
    const Vec2 extent = size - (anchorMax_ - anchorMin_) * spanned;
    if (extent == extent_)
        return;
    extent_ = extent;
    InvalidateLayout();
}

Area Rect::LocalArea() const
{
    const Vec2 size = Size();
    // The pivot is the origin: a size of 100 by 40 with pivot (0.5, 0) reaches from (-50, 0) to
    // (50, 40).
    return {-pivot_ * size, (Vec2(1) - pivot_) * size};
}

Vec3 Rect::Position() const
{
    GetWorld().System<Ui>().Flush();
    return GetTransform().Position();
}

Area Rect::ScreenArea() const
{
    const Area local = LocalArea();
    // Starts inside out, so the first corner sets both bounds. All four corners count, as the
    // rectangle may be turned.
    Area bounds{Vec2(1e9f), Vec2(-1e9f)};
    for (const Vec2 corner :
         {local.min, local.max, Vec2(local.min.x, local.max.y), Vec2(local.max.x, local.min.y)}) {
        const Vec2 pixel(GetTransform().ToWorld(Vec3(corner, 0)));
        bounds = {glm::min(bounds.min, pixel), glm::max(bounds.max, pixel)};
    }
    return bounds;
}

bool Rect::Contains(Vec2 pixel) const
{
    const Area local = LocalArea();
    const Vec3 scale = GetTransform().Scale();
    // A scale of 0 can't be undone by ToLocal. The pixel takes the rectangle's depth, so that it
    // lies in its plane.
    return scale.x != 0 && scale.y != 0 &&
           local.Contains(Vec2(GetTransform().ToLocal(Vec3(pixel, Position().z))));
}

Rect* Rect::ParentRect() const
{
    return Object().Parent() ? Object().Parent()->Find<Rect>() : nullptr;
}

Canvas* Rect::FindCanvas() const
{
    return FindInParents<Canvas>();
}

void Rect::InvalidateLayout()
{
    dirty_ = true;
    // Whoever is sized or arranged by what it holds may change with it.
    Rect* rect = this;
    while (Rect* parent = rect->ParentRect()) {
        // The parent places this one and is marked in any case; the climb goes on only while the
        // parent's own size may follow from its content.
        parent->dirty_ = true;
        if (!parent->Find<LayoutGroup>() && !parent->Find<FitSize>())
            break;
        rect = parent;
    }
    MarkPath();
    GetWorld().System<Ui>().Invalidate();
}

void Rect::MarkPath()
{
    // Stops at the first marked one and counts on those above being marked too. Layout::Visit
    // finds dirty rectangles only along these marks.
    for (Rect* above = ParentRect(); above && !above->dirtyBelow_; above = above->ParentRect())
        above->dirtyBelow_ = true;
}

Vec2 Rect::AnchorPoint(const Rect* parent) const
{
    // The point position_ is counted from, relative to the parent's pivot: anchors at 1 in a
    // parent of 200 with pivot 0.5 give 100.
    return parent ? (anchorMin_ + (anchorMax_ - anchorMin_) * pivot_ - parent->pivot_) * parent->size_
                  : Vec2(0);
}

// Whoever moved the transform since the last layout meant the rectangle.
void Rect::AdoptMove() const
{
    const Vec2 local(GetTransform().LocalPosition());
    if (local == laid_)
        return;
    // Once placed, the difference is the move. Before that there is no place to compare with, so
    // the transform itself gives the position.
    if (placed_)
        position_ += local - laid_;
    else
        position_ = local - AnchorPoint(ParentRect());
    laid_ = local;
    placed_ = true;
}

void Rect::PlaceAt(Vec2 local) const
{
    laid_ = local;
    placed_ = true;
    const Vec3 now = GetTransform().LocalPosition();
    // Depth isn't the layout's to decide and stays as it was.
    if (Vec2(now) != local)
        GetTransform().SetLocalPosition(Vec3(local, now.z));
}

} // namespace Engine
