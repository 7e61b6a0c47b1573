#pragma once

#include "engine/physics/PhysicsWorld.h"

#include <vector>

class btDispatcher;

namespace Engine {

// Tells the components on both sides which solids a free body touches.
class BodyContacts
{
public:
    void Tell(btDispatcher& dispatcher, const std::vector<PhysicsWorld::Entry>& colliders);

private:
    struct Touch
    {
        int slots[2];
        const Collider* colliders[2];
        Vec3 point, normal; // away from the second
    };
    void Find(btDispatcher& dispatcher, const std::vector<PhysicsWorld::Entry>& colliders);
    std::vector<Touch> touches_, before_; // by slots
};

} // namespace Engine
