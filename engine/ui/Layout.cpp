/*
 * Walks the rectangles from the root and places the active children of those marked dirty. Resize
 * marks a child whose size changed, and Visit then goes down into it, so a change spreads only as
 * far as sizes change. The count of placements is static, so one Run has to end before another
 * starts.
 */
#include "engine/ui/Layout.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Rect.h"

namespace Engine {

int Layout::Run(Rect& root, Vec2 size)
{
    placed_ = 0;
    Resize(root, size);
    Visit(root);
    return placed_;
}

void Layout::Visit(Rect& rect)
{
    // Runs before dirtyBelow_ is read, because placing the children may set that flag through
    // Resize.
    if (std::exchange(rect.dirty_, false))
        Arrange(rect);
    if (!std::exchange(rect.dirtyBelow_, false))
        return;
    const SceneObject& object = rect.Object();
    for (size_t i = 0; i < object.ChildCount(); ++i)
        if (object.Child(i).IsActive())
            if (Rect* child = object.Child(i).Find<Rect>(); child && (child->dirty_ || child->dirtyBelow_))
                Visit(*child);
}

void Layout::Arrange(Rect& rect)
{
    LayoutGroup* group = rect.Find<LayoutGroup>();
    if (group && !group->IsEnabled())
        group = nullptr;
    const SceneObject& object = rect.Object();
    for (size_t i = 0; i < object.ChildCount(); ++i)
        if (object.Child(i).IsActive())
            if (Rect* child = object.Child(i).Find<Rect>())
                if (!group || LayoutElement::Ignores(*child))
                    PlaceByAnchors(*child, rect);
    if (group)
        group->Arrange(rect);
}

void Layout::PlaceByAnchors(Rect& child, const Rect& parent)
{
    // Takes up a move of the transform before PlaceAt overwrites it.
    child.AdoptMove();
    // Anchors from 0 to 1 in a parent 300 wide, with an extent of -20, give 300 - 20 = 280.
    Vec2 size = (child.anchorMax_ - child.anchorMin_) * parent.size_ + child.extent_;
    if (const FitSize* fit = child.Find<FitSize>()) {
        // Width comes before height, since the height is asked for at the final width.
        if (fit->width)
            size.x = PreferredSize(child).x;
        if (fit->height)
            size.y = PreferredSize(child, size.x).y;
    }
    Resize(child, size);
    child.PlaceAt(child.AnchorPoint(&parent) + child.position_);
    ++placed_;
}

void Layout::Place(Rect& child, const Rect& parent, Vec2 corner, Vec2 size)
{
    Resize(child, size);
    // Goes from the corner to the child's pivot and counts from the parent's. With both pivots at
    // 0.5, corner 10, size 40 and a parent of 200 give 10 + 20 - 100 = -70.
    child.PlaceAt(corner + size * child.pivot_ - parent.size_ * parent.pivot_);
    ++placed_;
}

void Layout::Resize(Rect& rect, Vec2 size)
{
    if (rect.size_ == size)
        return;
    rect.size_ = size;
    rect.dirty_ = true;
    if (Rect* parent = rect.ParentRect())
        parent->dirtyBelow_ = true;
}

Vec2 Layout::PreferredSize(const Rect& rect, float width)
{
    // Stays negative when no component has a wish; the rectangle's own extent is used then.
    Vec2 size(-1);
    for (const PreferredSized* sized : rect.Object().FindAll<PreferredSized>())
        size = glm::max(size, sized->PreferredSize(width));
    if (size.x < 0)
        size = rect.extent_;
    if (const LayoutElement* element = rect.Find<LayoutElement>()) {
        if (element->preferred.x >= 0)
            size.x = element->preferred.x;
        if (element->preferred.y >= 0)
            size.y = element->preferred.y;
    }
    return size;
}

} // namespace Engine
