/*
 * Keeps a solid among the Visuals, either with the scenery or with the solids that may move, and
 * tells the scenery list when a look changes. Each solid sits in just one of the two lists.
 */
#include "engine/visual/Solid.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/Visuals.h"

namespace Engine {

const RegisterComponent<Solid> shapeRegistration("Solid");
const RegisterComponent<Scenery> sceneryRegistration("Scenery");

void Form::Describe(Fields& f)
{
    f("kind", kind)("at", at)("turn", turn)("size", size)("rounding", rounding)("taper", taper);
    f("color", color)("paint", paint)("gloss", gloss)("glow", glow)("rim", rim)("pattern", pattern)("beat",
                                                                                                    beat);
    f.Check(beat >= 0 && beat < 16, "beat", "0 to 15");
}

void Solid::OnEnabled()
{
    // Remembered until the next enabling, so that OnDisabled picks the list that Add used; place_
    // is an index into that list and would hit a stranger in the other.
    scenery_ = FindInParents<Scenery>();
    Visuals& visuals = GetWorld().System<Visuals>();
    (scenery_ ? visuals.scenery : visuals.All<Solid>()).Add(*this);
}

void Solid::OnDisabled()
{
    Visuals& visuals = GetWorld().System<Visuals>();
    (scenery_ ? visuals.scenery : visuals.All<Solid>()).Remove(*this);
}

void Solid::SetColor(Color color)
{
    if (form_.color == color)
        return;
    form_.color = color;
    Repaint();
}

void Solid::SetLook(const Look& look)
{
    if (look_ == look)
        return;
    look_ = look;
    Repaint();
}

Solid::Place Solid::DrawnPlace() const
{
    if (held_ && GetWorld().GetTime().Game() < heldUntil_)
        return *held_;
    const Transform& object = GetTransform();
    return {object.Position(), object.Rotation(), object.Scale()};
}

void Solid::HoldStill(float seconds)
{
    // Taken through DrawnPlace, so a second hold during the first keeps the held place and only
    // sets a new end.
    held_ = std::make_unique<Place>(DrawnPlace());
    heldUntil_ = GetWorld().GetTime().Game() + seconds;
}

void Solid::Repaint()
{
    // A disabled solid is in no list, and enabling it raises the change count anyway.
    if (scenery_ && IsActiveAndEnabled())
        GetWorld().System<Visuals>().scenery.Touch();
}

void Solid::Describe(Fields& f)
{
    form_.Describe(f);
    f("castsShadow", castsShadow_);
}

} // namespace Engine
