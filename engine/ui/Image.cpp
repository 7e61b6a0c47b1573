#include "engine/ui/Image.h"

#include "engine/content/Fields.h"
#include "engine/ui/Brush.h"
#include "engine/ui/Sprite.h"

namespace Engine {

namespace {
const RegisterComponent<Image> registration("Image");
const RegisterComponent<RawImage> rawRegistration("RawImage");
} // namespace

void Image::Describe(Fields& fields)
{
    Graphic::Describe(fields);
    fields("sprite", sprite_)("fill", fill_)("fillFrom", fillFrom_);
}

void Image::Draw(Brush& brush, const Area& area) const
{
    if (fill_ <= 0)
        return;
    Area shown = area;
    if (fillFrom_ == FillFrom::Left)
        shown.max.x = area.min.x + area.Size().x * fill_;
    else
        shown.max.y = area.min.y + area.Size().y * fill_;
    const bool isPart = fill_ < 1;
    if (isPart && fillFrom_ == FillFrom::Clock)
        brush.ShowClockwise(fill_, area);
    else if (isPart)
        brush.ShowOnly(&shown);
    if (sprite_)
        sprite_->Draw(brush, area);
    else
        brush.Box(area);
    if (isPart)
        brush.ShowOnly(nullptr);
}

void RawImage::Draw(Brush& brush, const Area& area) const
{
    if (texture_)
        brush.Draw(texture_, area);
}

} // namespace Engine
