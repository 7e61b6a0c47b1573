#pragma once

#include "engine/math/Math.h"

namespace Engine {

class Rect;

// Arranges rectangles from the top down, and only where something changed.
class Layout
{
public:
    // Returns how many rectangles it placed.
    static int Run(Rect& root, Vec2 size);
    // How large a widget would like to be; the height may depend on the width it gets.
    static Vec2 PreferredSize(const Rect& rect, float width = -1);
    // Lower left corner and size, in the parent's units from its lower left corner.
    static void Place(Rect& child, const Rect& parent, Vec2 corner, Vec2 size);

private:
    static void Visit(Rect& rect);
    static void Arrange(Rect& rect);
    static void PlaceByAnchors(Rect& child, const Rect& parent);
    static void Resize(Rect& rect, Vec2 size);
    static inline int placed_ = 0;
};

} // namespace Engine
