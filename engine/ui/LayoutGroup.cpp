/*
 * Works out where the members of a row, column or grid go and how large the whole would like to
 * be. Layout calls Arrange once the group's own rectangle has its size, and the group hands each
 * member back to Layout::Place. PreferredSize answers the opposite question, from the members up,
 * for a parent group or a FitSize. Arrange and PreferredSize share the same helpers, so that a
 * rectangle of the preferred size fits its content.
 */
#include "engine/ui/LayoutGroup.h"

#include "engine/content/Fields.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"

namespace Engine {

namespace {
const RegisterComponent<LayoutElement> elementRegistration("LayoutElement");
const RegisterComponent<Row> rowRegistration("Row");
const RegisterComponent<Column> columnRegistration("Column");
const RegisterComponent<Grid> gridRegistration("Grid");
const RegisterComponent<FitSize> fitRegistration("FitSize");
} // namespace

void LayoutPart::OnEnabled()
{
    InvalidateLayout();
}

void LayoutPart::OnDisabled()
{
    InvalidateLayout();
}

void LayoutPart::InvalidateLayout()
{
    if (Rect* rect = Find<Rect>())
        rect->InvalidateLayout();
}

void LayoutElement::Describe(Fields& fields)
{
    fields("ignoresLayout", ignoresLayout)("preferred", preferred)("grow", grow);
}

bool LayoutElement::Ignores(const Rect& rect)
{
    const LayoutElement* element = rect.Find<LayoutElement>();
    return element && element->ignoresLayout;
}

void LayoutGroup::Describe(Fields& fields)
{
    fields("padding", padding_)("align", align_);
}

// Leaves out what Ignores names. Layout::Arrange asks the same question and places those by their
// anchors, so the two must agree or a child is placed twice or not at all.
std::vector<Rect*> LayoutGroup::Members() const
{
    std::vector<Rect*> members;
    for (size_t i = 0; i < Object().ChildCount(); ++i)
        if (Object().Child(i).IsActiveSelf())
            if (Rect* rect = Object().Child(i).Find<Rect>(); rect && !LayoutElement::Ignores(*rect))
                members.push_back(rect);
    return members;
}

void RowOrColumn::Describe(Fields& fields)
{
    LayoutGroup::Describe(fields);
    fields("spacing", spacing_)("stretch", stretch_)("reversed", reversed_);
}

// A negative room leaves the member its wish.
Vec2 RowOrColumn::SizeOf(const Rect& member, Vec2 room) const
{
    Vec2 size = Layout::PreferredSize(member);
    if (axis_ == 1 && room.x >= 0) {
        size.x = stretch_ ? room.x : std::min(size.x, room.x);
        // The height may depend on the width: a member that wishes for 320 in a room of 200 gets
        // 200 and is asked again how high it is then.
        size.y = Layout::PreferredSize(member, size.x).y;
    } else if (axis_ == 0 && room.y >= 0)
        size.y = stretch_ ? room.y : std::min(size.y, room.y);
    return size;
}

void RowOrColumn::Arrange(Rect& own)
{
    std::vector<Rect*> members = Members();
    if (members.empty())
        return;
    const Vec2 room = own.Size() - PaddingSize();
    std::vector<Vec2> sizes;
    // What the members leave free. In a row 300 wide with spacing 10, three members of 60 leave
    // 300 - 20 - 180 = 100.
    float left = room[axis_] - spacing_ * static_cast<float>(members.size() - 1);
    float growing = 0;
    for (const Rect* member : members) {
        sizes.push_back(SizeOf(*member, room));
        left -= sizes.back()[axis_];
        if (const LayoutElement* element = member->Find<LayoutElement>())
            growing += element->grow;
    }
    if (growing > 0 && left > 0) {
        // With 100 left, members with grow 1 and 3 get 25 and 75. Nothing is left to align
        // afterwards.
        for (size_t i = 0; i < members.size(); ++i)
            if (const LayoutElement* element = members[i]->Find<LayoutElement>())
                sizes[i][axis_] += left * element->grow / growing;
        left = 0;
    }
    // Places are handed out from the low end of the axis, so a column starts with its last member.
    // The sizes turn with the members to keep the pairs together.
    if (reversed_ != (axis_ == 1)) { // y grows upwards, a column downwards
        std::reverse(members.begin(), members.end());
        std::reverse(sizes.begin(), sizes.end());
    }
    const Vec2 corner(padding_.x, padding_.y);
    const int across = 1 - axis_;
    // Members that need too much aren't shrunk. Then left is negative, and at -40 with an
    // alignment of 0.5 they start 20 before the corner and stick out evenly.
    float along = left * align_[axis_];
    for (size_t i = 0; i < members.size(); ++i) {
        Vec2 place = corner;
        place[axis_] += along;
        place[across] += (room[across] - sizes[i][across]) * align_[across];
        Layout::Place(*members[i], own, place, sizes[i]);
        along += sizes[i][axis_] + spacing_;
    }
}

Vec2 RowOrColumn::PreferredSize(float width) const
{
    Vec2 size(0);
    // The height stays open, so a row's members keep their wishes while a column's are held to the
    // width.
    const Vec2 room(width < 0 ? -1 : width - PaddingSize().x, -1);
    const std::vector<Rect*> members = Members();
    for (const Rect* member : members) {
        const Vec2 wish = SizeOf(*member, room);
        size[axis_] += wish[axis_];
        size[1 - axis_] = std::max(size[1 - axis_], wish[1 - axis_]);
    }
    if (!members.empty())
        size[axis_] += spacing_ * static_cast<float>(members.size() - 1);
    return size + PaddingSize();
}

void Grid::Describe(Fields& fields)
{
    LayoutGroup::Describe(fields);
    fields("cell", cell_)("spacing", spacing_)("columns", columns_);
    fields.Check(cell_.x > 0 && cell_.y > 0, "cell", "a size above 0");
}

size_t Grid::Columns(float width, size_t members) const
{
    if (columns_ > 0)
        return static_cast<size_t>(columns_);
    // No width given: everything goes into one line. At least 1, because SizeFor divides by the
    // result.
    if (width < 0)
        return std::max<size_t>(members, 1);
    // n cells have n - 1 gaps, hence one spacing more in the room. Cells of 100 with spacing 10 in
    // 320 give 330.01 / 110, so 3 columns. The 0.01 keeps rounding from losing a column that fits
    // exactly.
    const float fitting = (width - PaddingSize().x + spacing_.x + 0.01f) / (cell_.x + spacing_.x);
    return static_cast<size_t>(std::max(fitting, 1.0f));
}

Vec2 Grid::SizeFor(size_t columns, size_t members) const
{
    // Rounds up: 7 members in 3 columns need (7 + 2) / 3 = 3 lines.
    const size_t lines = (members + columns - 1) / columns;
    // Without this the gaps would count as -1 and the size would turn negative.
    if (members == 0)
        return Vec2(0);
    const Vec2 count(std::min(columns, members), lines);
    return count * cell_ + (count - Vec2(1)) * spacing_;
}

void Grid::Arrange(Rect& own)
{
    const std::vector<Rect*> members = Members();
    const size_t columns = Columns(own.Size().x, members.size());
    const Vec2 room = own.Size() - PaddingSize();
    const Vec2 used = SizeFor(columns, members.size());
    const Vec2 corner = Vec2(padding_.x, padding_.y) + (room - used) * align_;
    for (size_t i = 0; i < members.size(); ++i) {
        // Lines count from 1, because a place is the cell's lower corner and y falls from the top
        // of the block. With 3 columns, cells of 100, spacing 10 and a block 320 high, member 4
        // sits at x 110 and y 320 - 200 - 10 = 110.
        const Vec2 steps(i % columns, i / columns + 1);
        const Vec2 place(corner.x + steps.x * (cell_.x + spacing_.x),
                         corner.y + used.y - steps.y * cell_.y - (steps.y - 1) * spacing_.y);
        Layout::Place(*members[i], own, place, cell_);
    }
}

Vec2 Grid::PreferredSize(float width) const
{
    const size_t members = Members().size();
    return SizeFor(Columns(width, members), members) + PaddingSize();
}

void FitSize::Describe(Fields& fields)
{
    fields("width", width)("height", height);
}

} // namespace Engine
