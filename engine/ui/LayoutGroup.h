#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Area.h"

#include <vector>

namespace Engine {

class Rect;

// Whoever knows how large its object would like to be.
struct PreferredSized
{
    virtual ~PreferredSized() = default;
    // The height may depend on the width it gets; a negative width means as wide as it likes.
    virtual Vec2 PreferredSize(float width) const = 0;
};

// What decides on sizes by being there.
class LayoutPart : public Component
{
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void InvalidateLayout();
};

// Overrides what a widget asks of the group it stands in.
class LayoutElement final : public LayoutPart
{
public:
    void Describe(Fields& fields) override;
    static bool Ignores(const Rect& rect);

    bool ignoresLayout = false;
    Vec2 preferred{-1}; // negative: what it holds decides
    float grow = 0;     // its share of the room left over in a row or column
};

// Places the active children of its object, in their order.
class LayoutGroup : public LayoutPart, public PreferredSized
{
public:
    void Describe(Fields& fields) override;
    virtual void Arrange(Rect& own) = 0;

protected:
    std::vector<Rect*> Members() const;
    Vec2 PaddingSize() const { return {padding_.x + padding_.z, padding_.y + padding_.w}; }

    Vec4 padding_{0};     // left, bottom, right, top
    Vec2 align_{0.5f, 1}; // of the whole in the room there is: 0 left and bottom, 1 right and top
};

class RowOrColumn : public LayoutGroup
{
public:
    void Describe(Fields& fields) override;
    void Arrange(Rect& own) override;
    Vec2 PreferredSize(float width) const override;

protected:
    explicit RowOrColumn(int axis) : axis_(axis) {}

private:
    Vec2 SizeOf(const Rect& member, Vec2 room) const;

    int axis_;
    float spacing_ = 0;
    bool stretch_ = false;  // members are as wide as the column, as high as the row
    bool reversed_ = false; // from right to left, from bottom to top
};

class Row final : public RowOrColumn
{
public:
    Row() : RowOrColumn(0) { align_ = Vec2(0.5f); }
};

class Column final : public RowOrColumn
{
public:
    Column() : RowOrColumn(1) {}
};

// Cells of one size, line by line.
class Grid final : public LayoutGroup
{
public:
    void Describe(Fields& fields) override;
    void Arrange(Rect& own) override;
    Vec2 PreferredSize(float width) const override;

private:
    size_t Columns(float width, size_t members) const;
    Vec2 SizeFor(size_t columns, size_t members) const;

    Vec2 cell_{100}, spacing_{0};
    int columns_ = 0; // 0: as many as fit
};

// Makes its rectangle as large as what it holds wants to be.
class FitSize final : public LayoutPart
{
public:
    void Describe(Fields& fields) override;
    bool width = false, height = true;
};

} // namespace Engine
