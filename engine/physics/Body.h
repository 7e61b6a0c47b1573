#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace Engine {

// Lets an object fall, tumble and be pushed: debris and limbs. Its shape is that of the solid
// colliders on its object and on children without a body of their own.
class Body : public Component
{
public:
    // A kinematic body follows its transform, and pushes don't move it.
    bool IsKinematic() const { return kinematic_; }
    void SetKinematic(bool kinematic) { kinematic_ = kinematic; }
    float Mass() const { return mass_; }

    void AddImpulse(Vec3 impulse);
    void AddForce(Vec3 force); // for the length of one physics step
    Vec3 Velocity() const { return velocity_; }
    void SetVelocity(Vec3 velocity) { velocity_ = velocity; }
    Vec3 AngularVelocity() const { return angularVelocity_; } // radians per second
    void SetAngularVelocity(Vec3 velocity) { angularVelocity_ = velocity; }

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    friend class BodySpace;
    float mass_ = 1;
    bool kinematic_ = false;
    Vec3 velocity_{0}, angularVelocity_{0};
};

} // namespace Engine
