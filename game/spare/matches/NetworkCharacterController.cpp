/*
 * Moves a figure one step at a time, with a constant fall, and publishes the matching velocity
 * over the network. A wrapper offers the same Move through the units' interface.
 */
#include "game/spare/matches/NetworkCharacterController.h"

#include "engine/content/Fields.h"
#include "engine/physics/CharacterMover.h"
#include "game/spare/fights/ICharacterControllerWrapper.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkCharacterController> registration("NetworkCharacterController");

// For whatever only knows the units' way of moving.
class NetworkCharacterControllerWrapper : public Component, public ICharacterControllerWrapper
{
public:
    void OnCreated() override { controller = Find<NetworkCharacterController>(); }
    void Move(Vec3 moveVector) override { controller->Move(moveVector); }

private:
    Ref<NetworkCharacterController> controller;
};

const RegisterComponent<NetworkCharacterControllerWrapper> wrapper("NetworkCharacterControllerWrapper");

} // namespace

void NetworkCharacterController::Move(Vec3 displacement)
{
    // The given height is replaced: (0.1, 5, 0) moves by (0.1, -0.2, 0) with the default gravity.
    Find<CharacterMover>()->Move({displacement.x, gravity, displacement.z});
    // Right only if Move is called once a tick.
    Velocity = displacement * static_cast<float>(TicksPerSecond);
}

void NetworkCharacterController::Describe(Fields& f)
{
    f("gravity", gravity);
}

} // namespace Tovak
