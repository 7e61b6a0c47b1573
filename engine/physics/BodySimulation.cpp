#include "engine/physics/BodySimulation.h"

#include "engine/physics/BodySpace.h"
#include "engine/physics/Joint.h"

#include <algorithm>

namespace Engine {

BodySimulation::BodySimulation() = default;
BodySimulation::~BodySimulation() = default;

void BodySimulation::Add(Body& body)
{
    bodies_.push_back(&body);
}

void BodySimulation::Remove(Body& body)
{
    std::erase(bodies_, &body);
    if (space_)
        space_->Forget(body);
}

void BodySimulation::Add(Joint& joint)
{
    joints_.push_back(&joint);
}

void BodySimulation::Remove(Joint& joint)
{
    std::erase(joints_, &joint);
}

void BodySimulation::Step(const std::vector<PhysicsWorld::Entry>& colliders, float seconds)
{
    if (std::all_of(bodies_.begin(), bodies_.end(), [](const Body* body) { return body->IsKinematic(); })) {
        space_.reset();
        return;
    }
    if (!space_)
        space_ = std::make_unique<BodySpace>();
    space_->Follow(colliders, bodies_, joints_);
    space_->Step(seconds);
    space_->TellContacts(colliders);
}

} // namespace Engine
