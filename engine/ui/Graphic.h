#pragma once

#include "engine/feedback/FeedbackTargets.h"
#include "engine/scene/Component.h"
#include "engine/ui/Area.h"

#include <memory>

namespace Engine {

class Brush;
class Material;
class Rect;

// Anything that is drawn into a rectangle.
class Graphic : public Component, public Fadable, public Tintable
{
public:
    void Describe(Fields& fields) override;

    Color GetColor() const { return color_; }
    void SetColor(Color color) { color_ = color; }
    float Alpha() const override { return color_.a; }
    void SetAlpha(float alpha) override { color_.a = alpha; }
    Color Tint() const override { return color_; }
    void SetTint(Color color) override { color_ = color; }
    // Multiplied with the colour: a control shows its state by it and leaves the colour to its owner.
    void SetStateColor(Color color) { stateColor_ = color; }

    // None draws it as it is; a grey one tells locked things apart.
    const std::shared_ptr<Material>& GetMaterial() const { return material_; }
    void SetMaterial(std::shared_ptr<Material> material) { material_ = std::move(material); }

    bool TakesTaps() const { return takesTaps_; }
    void SetTakesTaps(bool takes) { takesTaps_ = takes; }

    Rect& GetRect() const;

    // The area is the own rectangle, about its pivot.
    virtual void Draw(Brush& brush, const Area& area) const = 0;
    void Paint(Brush& brush, float alpha) const;
    virtual bool IsLoose() const { return false; } // draws far outside its rectangle

protected:
    Color color_, stateColor_;
    std::shared_ptr<Material> material_;
    bool takesTaps_ = true;
};

} // namespace Engine
