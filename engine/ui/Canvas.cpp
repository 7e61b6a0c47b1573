#include "engine/ui/Canvas.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"
#include "engine/visual/Display.h"

namespace Engine {

namespace {
const RegisterComponent<Canvas> registration("Canvas");
}

void Canvas::Describe(Fields& fields)
{
    fields("order", order_)("reference", reference_);
    fields.Check(reference_.x > 0 && reference_.y > 0, "reference", "a size above 0");
}

void Canvas::OnEnabled()
{
    if (!Find<Rect>())
        Object().AddComponent<Rect>();
    GetWorld().System<Ui>().Add(*this);
}

void Canvas::OnDisabled()
{
    GetWorld().System<Ui>().Remove(*this);
}

void Canvas::SetSortingOrder(int order)
{
    order_ = order;
    GetWorld().System<Ui>().SortAgain();
}

bool Canvas::IsNested() const
{
    return Object().Parent() && Object().Parent()->FindInParents<Canvas>();
}

float Canvas::ScaleFactor() const
{
    const Vec2 display = PixelArea().Size();
    return std::min(display.x / reference_.x, display.y / reference_.y);
}

Area Canvas::PixelArea() const
{
    return {Vec2(0), GetWorld().System<Display>().Size()};
}

Area Canvas::SafeArea() const
{
    const Display::Margins& taken = GetWorld().System<Display>().SafeMargins();
    const Vec2 size = PixelArea().Size();
    return {{taken.left, taken.bottom}, {size.x - taken.right, size.y - taken.top}};
}

} // namespace Engine
