#include "engine/visual/Display.h"

namespace Engine {

void Display::SetSize(Vec2 size)
{
    if (size.x < 1 || size.y < 1 || size == size_) // a minimised window has no size worth knowing
        return;
    size_ = size;
    Resized();
}

void Display::SetSafeMargins(Margins margins)
{
    margins_ = margins;
    Resized();
}

} // namespace Engine
