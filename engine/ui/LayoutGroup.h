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

// Overrides what a widget asks of the group it stands in. Negative values leave it as it is.
class LayoutElement final : public Component
{
public:
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    bool ignoresLayout = false;
    Vec2 preferred{-1};
    float grow = 0; // share of the space that is left over in a row or column
};

// Places the active children of its object, in their order.
class LayoutGroup : public Component, public PreferredSized
{
public:
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    virtual void Arrange(Rect& own) = 0;

protected:
    std::vector<Rect*> Members() const;
    Vec4 padding_{0};  // left, bottom, right, top
    Vec2 align_{0, 1}; // of the whole in the space there is: 0 left and bottom, 1 right and top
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
    int axis_;
    float spacing_ = 0;
    bool fitAcross_ = true; // children are as wide as the column, as high as the row
    bool keepSizes_ = true; // children keep their own sizes along the axis unless they know better
    bool reversed_ = false; // from right to left, from bottom to top
};

class Row final : public RowOrColumn
{
public:
    Row() : RowOrColumn(0) {}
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
    int Columns(float width) const;
    Vec2 cell_{100}, spacing_{0};
    int columns_ = 0; // 0: as many as fit
};

// Makes its rectangle as large as what it holds wants to be.
class FitSize final : public Component
{
public:
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    bool width = false, height = true;
};

} // namespace Engine
