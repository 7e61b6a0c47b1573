#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Contact.h"
#include "engine/scene/Event.h"

namespace Engine {

// A figure that walks by given displacements: an upright capsule that is stopped by solids, slides
// along them and climbs low steps. Its switch is that of its collider too.
class CharacterMover : public CapsuleCollider
{
public:
    // At once. Does nothing while it is disabled.
    void Move(Vec3 displacement);
    // Within a Move: once for each collider that it touched.
    Event<const Contact&> Touched;
    // Whether the last Move ended on a floor.
    bool IsGrounded() const { return grounded_; }
    void SetMaxSlope(float degrees) { maxSlope_ = degrees; }

    void Describe(Fields& fields) override;

private:
    float stepHeight_ = 0.3f;
    float maxSlope_ = 50; // degrees
    bool grounded_ = false;
};

} // namespace Engine
