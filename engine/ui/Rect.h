#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Area.h"

namespace Engine {

class Canvas;
class Ui;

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
// Sizes are in canvas units. They are right whenever they are read: pending layout is done first.
class Rect final : public Component
{
public:
    // Content: "anchor" or "anchorMin"/"anchorMax"/"pivot"; "position" and "size", or "margins"
    // [left, bottom, right, top] on stretched axes.
    void Describe(Fields& fields) override;

    void SetAnchor(Anchor anchor);
    Vec2 AnchorMin() const { return anchorMin_; } // fractions of the parent
    Vec2 AnchorMax() const { return anchorMax_; }
    void SetAnchors(Vec2 min, Vec2 max); // offsets stay
    Vec2 Pivot() const { return pivot_; }
    void SetPivot(Vec2 pivot); // the rectangle stays where it is

    // From the anchors' pivot point to the own pivot.
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 position);
    // From the anchors to the corners.
    Vec2 OffsetMin() const;
    Vec2 OffsetMax() const;
    void SetOffsets(Vec2 min, Vec2 max);
    void FillParent(); // anchors at the parent's corners, no margins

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

    void OnEnabled() override;
    void OnDisabled() override;
    void OnTreeChanged(SceneObject* parentBefore, bool keptWorldPose) override;

private:
    friend class Layout;
    Vec2 ParentSize() const;
    Vec2 AnchorPoint(Vec2 parentSize, Vec2 parentPivot) const;
    void AdoptMove() const;

    Vec2 anchorMin_{0.5f}, anchorMax_{0.5f}, pivot_{0.5f};
    Vec2 extent_{100}; // size beyond what the anchors span
    mutable Vec2 position_{0};

    // What layout found
    Vec2 size_{0};
    mutable Vec2 laid_{0}; // the transform's place as layout wrote it
    mutable bool everLaid_ = false;
    bool dirty_ = true; // its children need arranging
    bool dirtyBelow_ = true;
};

} // namespace Engine
