#include "engine/physics/Joint.h"

#include "engine/content/Fields.h"
#include "engine/physics/BodySimulation.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/World.h"

namespace Engine {

namespace {

const RegisterComponent<Joint> registration("Joint");

} // namespace

void Joint::OnEnabled()
{
    GetWorld().System<PhysicsWorld>().Bodies().Add(*this);
}

void Joint::OnDisabled()
{
    GetWorld().System<PhysicsWorld>().Bodies().Remove(*this);
}

void Joint::Describe(Fields& fields)
{
    fields("connected", connected_)("swing", swing_)("twist", twist_);
}

} // namespace Engine
