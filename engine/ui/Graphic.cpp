#include "engine/ui/Graphic.h"

#include "engine/content/Fields.h"
#include "engine/ui/Brush.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ThemeColor.h"
#include "engine/visual/Material.h"

namespace Engine {

void Graphic::Describe(Fields& fields)
{
    ThemeColor color;
    std::optional<float> alpha;
    fields("color", color)("alpha", alpha)("material", material_)("takesTaps", takesTaps_);
    if (!color.IsEmpty())
        color_ = color.Get();
    if (alpha)
        color_.a = *alpha;
}

Rect& Graphic::GetRect() const
{
    Rect* rect = Find<Rect>();
    return rect ? *rect : Object().AddComponent<Rect>();
}

void Graphic::Paint(Brush& brush, float alpha) const
{
    const Color color{color_.r * stateColor_.r, color_.g * stateColor_.g, color_.b * stateColor_.b,
                      color_.a * stateColor_.a * alpha};
    if (color.a <= 0)
        return;
    brush.color = color;
    brush.material = material_.get();
    Draw(brush, GetRect().LocalArea());
}

} // namespace Engine
