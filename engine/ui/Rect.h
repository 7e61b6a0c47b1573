#pragma once

#include "engine/feedback/FeedbackTargets.h"
#include "engine/scene/Component.h"
#include "engine/ui/Area.h"

namespace Engine {

class Canvas;

// Common ways to fasten a rectangle to its parent; each sets the anchors and the pivot.
enum class Anchor
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
    StretchTop, // as wide as the parent
    StretchMiddle,
    StretchBottom,
    StretchLeft, // as high as the parent
    StretchCenter,
    StretchRight,
    Fill
};

// The rectangle of a widget. Its object's transform stands at the pivot, so that the world position
// is in pixels from the window's lower left corner; moving the transform moves the rectangle for good.
// Sizes are in canvas units, and right whenever they are read: pending layout is done first.
class Rect final : public Component, public Placeable
{
public:
    // Content: "anchor", or "anchorMin", "anchorMax" and "pivot"; "position" and "size", or "margins"
    // [left, bottom, right, top] where it stretches.
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnTreeChanged(SceneObject* parentBefore, bool keptWorldPose) override;

    void SetAnchor(Anchor anchor);
    Vec2 AnchorMin() const { return anchorMin_; } // fractions of the parent
    Vec2 AnchorMax() const { return anchorMax_; }
    void SetAnchors(Vec2 min, Vec2 max); // the offsets stay
    Vec2 Pivot() const { return pivot_; }
    void SetPivot(Vec2 pivot); // the corners stay

    // From the anchors to the pivot.
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 position);
    Vec3 Place() const override { return Vec3(AnchoredPosition(), 0); }
    void SetPlace(Vec3 place) override { SetAnchoredPosition(Vec2(place)); }
    // From the anchors to the corners.
    void SetOffsets(Vec2 min, Vec2 max);
    void FillParent();

    Vec2 Size() const;
    void SetSize(Vec2 size); // whatever the anchors are

    Area LocalArea() const;  // about the pivot
    Vec3 Position() const;   // of the pivot, in pixels
    Area ScreenArea() const; // upright bounds in pixels
    bool Contains(Vec2 pixel) const;

    Rect* ParentRect() const;
    Canvas* FindCanvas() const; // the nearest one, its own included

    // Something that decides on sizes here has changed.
    void InvalidateLayout();

private:
    friend class Layout;
    void Fasten(Anchor anchor);
    Vec2 AnchorPoint(const Rect* parent) const; // about the parent's pivot
    void AdoptMove() const;
    void PlaceAt(Vec2 local) const;
    void MarkPath();

    Vec2 anchorMin_{0.5f}, anchorMax_{0.5f}, pivot_{0.5f};
    Vec2 extent_{100}; // the size beyond what the anchors span
    mutable Vec2 position_{0};

    Vec2 size_{0};         // what layout found
    mutable Vec2 laid_{0}; // the transform's place as layout wrote it
    mutable bool placed_ = false;
    bool dirty_ = true; // what it holds needs arranging
    bool dirtyBelow_ = true;
};

} // namespace Engine
