#pragma once

#include "engine/math/Math.h"
#include "engine/ui/Area.h"

#include <string>

namespace Engine {

class FontMaterial;
class Icon;
class Panel;
class TextLayout;

// What graphics draw with. Areas are in the units of their own rectangle, about its pivot.
class Brush
{
public:
    virtual ~Brush() = default;
    virtual void Box(const Area& area) = 0;
    virtual void DrawIcon(const Icon& icon, const Area& area, float degrees = 0) = 0;
    virtual void DrawPanel(const Panel& panel, const Area& area) = 0;
    virtual void DrawText(const TextLayout& text, const FontMaterial* material, Vec2 lowerLeft) = 0;
    virtual void DrawTexture(const std::string& name, const Area& area) = 0;

    // Only this part of the drawing that follows is seen; without an area, all of it.
    virtual void ShowOnly(const Area* area) = 0;
    virtual void ShowClockwise(float part) = 0; // 1 shows all of it

    void SetColor(Color color) { color_ = color; }
    Color GetColor() const { return color_; }

protected:
    Color color_;
};

} // namespace Engine
