#pragma once

#include "engine/scene/Component.h"
#include "game/core/IResetable.h"

namespace Engine {
class Animator;
}

namespace Tovak {

class ICharacterControllerWrapper;

// A dash for any figure, to be bound to controls or animations. The hero's roll is part of his attacks.
class DashController : public Engine::Component, public IResetable
{
public:
    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

    void DashSetup(Engine::Vec3 direction) { dashDirection = direction; } // x and z as a stick's axes
    void StartDash();
    void _Reset() override;

private:
    Engine::Routine Dash();

    float dashDuration = 0.5f; // seconds
    int dashDamage = 0;        // for authors
    float dashStartSpeed = 6, dashMaxSpeed = 14;
    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<ICharacterControllerWrapper> characterController;
    Engine::Vec3 dashDirection{0};
};

} // namespace Tovak
