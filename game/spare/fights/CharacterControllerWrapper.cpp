/*
 * Passes each step on to the CharacterMover found on the same object at creation.
 */
#include "engine/physics/CharacterMover.h"
#include "game/spare/fights/ICharacterControllerWrapper.h"

namespace Tovak {

namespace {

// Moves the figure that it stands on.
class CharacterControllerWrapper : public Engine::Component, public ICharacterControllerWrapper
{
public:
    void OnCreated() override { characterController = Find<Engine::CharacterMover>(); }
    // The vector is a whole step, not a speed, so callers scale by the frame's time first. It
    // needs the mover to be present.
    void Move(Engine::Vec3 moveVector) override { characterController->Move(moveVector); }

private:
    Engine::Ref<Engine::CharacterMover> characterController;
};

const Engine::RegisterComponent<CharacterControllerWrapper> registration("CharacterControllerWrapper");

} // namespace

} // namespace Tovak
