#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {

class BodySimulation;
struct BodyState;

// Lets an object fall, tumble and be pushed: debris and limbs. Its shape is that of the solid
// colliders on its object and on children without a body of their own.
class Body : public Component
{
public:
    Body();
    ~Body() override;

    // A kinematic body follows its transform; pushes don't move it.
    bool IsKinematic() const { return kinematic_; }
    void SetKinematic(bool kinematic);
    float Mass() const { return mass_; }

    void AddImpulse(Vec3 impulse);
    void AddForce(Vec3 force); // over the next physics step
    Vec3 Velocity() const;
    void SetVelocity(Vec3 velocity);
    Vec3 AngularVelocity() const;
    void SetAngularVelocity(Vec3 radiansPerSecond);

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    friend class BodySimulation;
    float mass_ = 1;
    bool kinematic_ = false;
    std::unique_ptr<BodyState> state_; // while it is simulated
    Vec3 velocity_{0}, angularVelocity_{0}, force_{0};
};

} // namespace Engine
