#pragma once

#include "engine/content/Asset.h"
#include "engine/scene/Component.h"
#include "engine/ui/Area.h"

#include <memory>

namespace Engine {

class Brush;
class Rect;

// How images are tinted beyond their colour; greyscale tells locked things apart.
class ImageMaterial final : public Asset
{
public:
    void Describe(Fields& fields) override;
    float saturation = 1;
    float brightness = 1;
};

// Anything that is drawn into a rectangle.
class Graphic : public Component
{
public:
    // Content: "color" is "#RRGGBB", "#RRGGBBAA" or a name from the theme.
    void Describe(Fields& fields) override;

    Color GetColor() const { return color_; }
    void SetColor(Color color) { color_ = color; }
    float Alpha() const { return color_.a; }
    void SetAlpha(float alpha) { color_.a = alpha; }
    // A control's state colours its graphic through this, so that the colour stays its owner's.
    void SetTint(Color tint) { tint_ = tint; }
    Color ShownColor() const;

    // None draws it as it is.
    const std::shared_ptr<ImageMaterial>& Material() const { return material_; }
    void SetMaterial(std::shared_ptr<ImageMaterial> material) { material_ = std::move(material); }

    bool TakesTaps() const { return takesTaps_; }
    void SetTakesTaps(bool takes) { takesTaps_ = takes; }

    Rect& GetRect() const;

    virtual void Draw(Brush& brush, const Area& area) const = 0;

protected:
    Color color_, tint_;
    std::shared_ptr<ImageMaterial> material_;
    bool takesTaps_ = true;
};

} // namespace Engine
