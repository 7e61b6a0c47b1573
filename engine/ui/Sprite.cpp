/*
 * Reads the descriptions of icons and panels and leaves the drawing to the brush, to which each
 * passes itself. An icon's shapes are held as plain numbers and text until AddTo turns them into
 * outlines.
 */
#include "engine/ui/Sprite.h"

#include "engine/content/Fields.h"
#include "engine/ui/Brush.h"
#include "engine/ui/Path2D.h"

namespace Engine {

namespace {
const RegisterAsset<Icon> iconRegistration("Icon");
const RegisterAsset<Panel> panelRegistration("Panel");
} // namespace

void Icon::Shape::Describe(Fields& fields)
{
    fields("path", path)("circle", circle)("box", box)("star", star);
    fields("color", color)("toColor", toColor)("line", line)("rim", rim);
    // A trial outline, thrown away afterwards: it only shows whether the numbers and the path just
    // read make a shape.
    Path2D drawn;
    fields.Check(AddTo(drawn), "",
                 "a path of M, L, Q, C and Z, a circle of 3, a box of 5 or a star of 6 numbers");
}

bool Icon::Shape::AddTo(Path2D& drawn) const
{
    // The kinds add up in one outline. A list of the wrong length gives false at once, and what
    // was added before it stays in the outline.
    if (!circle.empty()) {
        if (circle.size() != 3)
            return false;
        drawn.AddCircle({circle[0], circle[1]}, circle[2]);
    }
    if (!box.empty()) {
        if (box.size() != 5)
            return false;
        drawn.AddBox({box[0], box[1]}, {box[2], box[3]}, box[4]);
    }
    if (!star.empty()) {
        if (star.size() != 6)
            return false;
        drawn.AddStar({star[0], star[1]}, star[2], star[3], static_cast<int>(star[4]), star[5]);
    }
    // A shape that names none of the kinds yields no lines and so counts as unreadable too.
    return drawn.Add(path) && !drawn.lines.empty();
}

void Icon::Describe(Fields& fields)
{
    fields("over", over)("shapes", shapes)("rim", rim)("rimColor", rimColor)("turn", turn)("size", size);
}

void Icon::Draw(Brush& brush, const Area& area) const
{
    brush.Draw(*this, area);
}

void Panel::Describe(Fields& fields)
{
    fields("color", color)("toColor", toColor)("radius", radius)("border", border)("borderColor",
                                                                                   borderColor);
    fields("lip", lip)("lipColor", lipColor)("gloss", gloss);
    fields("shadow", shadow)("shadowDrop", shadowDrop)("shadowColor", shadowColor);
}

void Panel::Draw(Brush& brush, const Area& area) const
{
    brush.Draw(*this, area);
}

} // namespace Engine
