#include "engine/physics/Body.h"

#include "engine/content/Fields.h"
#include "engine/physics/BodySimulation.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/World.h"

namespace Engine {

namespace {

const RegisterComponent<Body> registration("Body");

} // namespace

void Body::OnEnabled()
{
    GetWorld().System<PhysicsWorld>().Bodies().Add(*this);
}

void Body::OnDisabled()
{
    GetWorld().System<PhysicsWorld>().Bodies().Remove(*this);
    velocity_ = angularVelocity_ = Vec3(0);
}

void Body::AddImpulse(Vec3 impulse)
{
    if (!kinematic_)
        velocity_ += impulse / mass_;
}

void Body::AddForce(Vec3 force)
{
    AddImpulse(force * static_cast<float>(Time::FrameSeconds));
}

void Body::Describe(Fields& fields)
{
    fields("mass", mass_)("kinematic", kinematic_);
    fields.Check(mass_ > 0, "mass", "kilograms above 0");
}

} // namespace Engine
