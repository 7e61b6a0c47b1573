#pragma once

#include "engine/math/Math.h"
#include "engine/ui/Area.h"

#include <memory>

namespace Engine {

class FontMaterial;
class Icon;
class Material;
class Panel;
class RenderTexture;
class TextLayout;

// What graphics draw with. Places are in the units of their own rectangle, about its pivot, y up.
class Brush
{
public:
    virtual ~Brush() = default;

    Color color; // multiplies everything
    const Material* material = nullptr;

    virtual void Box(const Area& area) = 0;
    virtual void Around(const Area& area) = 0; // the whole display but for the disc in this area
    virtual void Draw(const Icon& icon, const Area& area, float degrees = 0) = 0;
    virtual void Draw(const Panel& panel, const Area& area) = 0;
    virtual void Draw(const TextLayout& text, const FontMaterial* material, Vec2 lowerLeft) = 0;
    virtual void Draw(const std::shared_ptr<RenderTexture>& texture, const Area& area) = 0;

    // What follows is seen only inside this area; none ends it.
    virtual void ShowOnly(const Area* area) = 0;
    // What follows is seen only from twelve o'clock clockwise, for this part of the circle.
    virtual void ShowClockwise(float part, const Area& area) = 0;
};

} // namespace Engine
