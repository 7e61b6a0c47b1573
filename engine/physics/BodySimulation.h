#pragma once

#include "engine/physics/PhysicsWorld.h"

#include <memory>
#include <vector>

namespace Engine {

class Body;
class BodySpace;
class Joint;

// Moves the bodies and tells of their contacts. It costs nothing while no body is free to fall.
class BodySimulation
{
public:
    BodySimulation();
    ~BodySimulation();

    void Add(Body& body);
    void Remove(Body& body);
    void Add(Joint& joint);
    void Remove(Joint& joint);
    void Step(const std::vector<PhysicsWorld::Entry>& solids, float seconds);

private:
    std::vector<Body*> bodies_;
    std::vector<Joint*> joints_;
    std::unique_ptr<BodySpace> space_; // while there is something to simulate
};

} // namespace Engine
