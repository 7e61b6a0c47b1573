#pragma once

#include "engine/net/Networked.h"
#include "engine/net/Pose.h"

namespace Tovak {

// Moves a figure of a match by plain steps, and lets its peers know how fast. Avatars walk by an
// Engine::NetworkCharacter instead.
class NetworkCharacterController : public Engine::NetworkBehaviour
{
public:
    Engine::Networked<Engine::Millimetres> Velocity{this, "Velocity"}; // metres per second

    void Move(Engine::Vec3 displacement); // along the ground; down it goes by itself
    void Describe(Engine::Fields& fields) override;

private:
    float gravity = -0.2f; // metres in each step
};

} // namespace Tovak
