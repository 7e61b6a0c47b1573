#include "engine/net/Hitbox.h"

#include "engine/content/Fields.h"
#include "engine/net/HitboxHistory.h"
#include "engine/scene/World.h"

namespace Engine {

namespace {

const RegisterComponent<Hitbox> registration("Hitbox");

} // namespace

void Hitbox::OnCreated()
{
    GetWorld().System<HitboxHistory>().Add(*this);
}

void Hitbox::OnDestroyed()
{
    GetWorld().System<HitboxHistory>().Remove(*this);
}

Shape Hitbox::GetShape() const
{
    const Transform& transform = GetTransform();
    return Shape::Capsule(transform.ToWorld(center_), radius_, height_, transform.Rotation());
}

void Hitbox::Describe(Fields& fields)
{
    fields("layer", layer_)("center", center_)("radius", radius_)("height", height_);
    fields.Check(radius_ > 0, "radius", "a length");
}

} // namespace Engine
