#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <memory>
#include <string>

namespace Engine {

enum class FormKind
{
    Box,
    Ball,
    Capsule,
    Cylinder,
    Cone,
    Wedge, // a ramp that rises towards +z
    Ring,  // lies flat; `rounding` is its thickness
    Ground // a flat floor whose top lies at y = 0
};

// What is drawn on a surface, in metres of the world rather than of the solid.
enum class Pattern
{
    Plain,
    Grass,
    Paving,
    Sand,
    Planks,
    Bricks,
    Tiles,
    Stripes,
    Checks,
    Asphalt
};

// One simple form's place and look, within the object that carries it.
struct Form
{
    FormKind kind = FormKind::Box;
    Vec3 at{0}; // its middle
    Quat turn = NoRotation;
    Vec3 size{1}; // whole width, height and depth
    float rounding = 0.03f;
    Vec2 taper{1}; // width and depth at the top, as a share of those at the foot
    Color color{0.8f, 0.8f, 0.8f, 1};
    std::string paint; // a colour of the model's material, which then replaces `color`
    float gloss = 0.15f;
    float glow = 0;            // shines by itself: 1 ignores the light altogether
    Color rim{1, 1, 1, 0.25f}; // light along the edges; alpha is its strength
    Pattern pattern = Pattern::Plain;
    int beat = 0; // 1 to 15: hops by itself, as do all forms of the same beat

    void Describe(Fields& fields);
};

class Scenery;

// A form that can be seen. An object may carry several.
class Solid : public Component
{
public:
    Solid() = default;
    explicit Solid(Form form) : form_(std::move(form)) {}

    const Form& GetForm() const { return form_; }
    void SetColor(Color color);
    bool CastsShadow() const { return castsShadow_; }

    const Scenery* GetScenery() const { return scenery_; } // above it; none: it moves

    // What a model lays over all of its solids.
    struct Look
    {
        Color flash{1, 1, 1, 0};   // mixed in by its alpha
        Color outline{0, 0, 0, 0}; // alpha 0 draws none
        Color hidden{0, 0, 0, 0};  // shows through scenery that stands before it; alpha 0 doesn't
        float opacity = 1;
        bool visible = true;
        bool operator==(const Look&) const = default;
    };
    const Look& GetLook() const { return look_; }
    void SetLook(const Look& look);

    // Where it is drawn: at its object, unless it is held.
    struct Place
    {
        Vec3 position{0};
        Quat rotation = NoRotation;
        Vec3 scale{1};
    };
    Place DrawnPlace() const;
    void HoldStill(float seconds); // drawn where it is now, wherever its object goes

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    template <class> friend class VisualList;
    void Repaint();

    Form form_;
    Look look_;
    size_t place_ = 0;            // among the Visuals
    std::unique_ptr<Place> held_; // from the first time on
    double heldUntil_ = 0;        // in game time
    bool castsShadow_ = true;
    const Scenery* scenery_ = nullptr;
};

// Says that nothing below its object ever moves, so that drawing can gather it once. Parts may
// still be hidden, recoloured or destroyed. One thing to see: when it hides somebody, all of it fades.
class Scenery : public Component
{
};

} // namespace Engine
