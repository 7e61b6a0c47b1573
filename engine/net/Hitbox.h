#pragma once

#include "engine/physics/Layer.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Component.h"

namespace Engine {

// An upright capsule of a networked object that is looked for where a player saw it, not where it stands
// by now: see Past. Switched off, it can't be hit; it is in nobody's way in either case.
class Hitbox : public Component
{
public:
    Layer GetLayer() const { return layer_; }
    Shape GetShape() const; // in the world, as the object stands now

    void OnCreated() override;
    void OnDestroyed() override;
    void Describe(Fields& fields) override;

private:
    Layer layer_ = Layer::Agent;
    Vec3 center_{0, 1, 0};
    float radius_ = 0.5f, height_ = 2; // both caps included
};

} // namespace Engine
