#pragma once

#include "game/combat/projectiles/BulletController.h"

namespace Tovak {

// Explodes where it strikes, or where its range ends, and hits all around.
class RocketController : public BulletController
{
public:
    void Describe(Engine::Fields& fields) override;
    BulletFlight Flight() const override;
    BulletLooks Looks() const override;

protected:
    void OnRangeEnd() override;
    void OnCollision(Engine::Collider* collider) override;
    Engine::Routine OnHitRoutine() override;

    float explosionRange = 3; // metres
    float cameraImpulseIntensity = 1;
};

} // namespace Tovak
