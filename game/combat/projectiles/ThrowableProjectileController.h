#pragma once

#include "engine/animation/Curve.h"
#include "game/combat/projectiles/BulletController.h"

namespace Tovak {

// A bullet that is thrown: its height follows a curve over its range.
class ThrowableProjectileController : public BulletController
{
public:
    void OnCreated() override;
    void OnUpdate() override;
    void Describe(Engine::Fields& fields) override;

protected:
    Engine::Routine Fly(Engine::Vec3 direction, Engine::Vec3 startPoint, float addedRangePerc) override;

    Engine::Curve projectileCurve; // share of the launch height, by the share of the range
    bool rotate = false;
    Engine::Vec3 rotationSpeed{0}; // degrees per second about its own axes
    Engine::Ref<Engine::SceneObject> modelTransform;
    Engine::Quat originalRotation = Engine::NoRotation;
};

} // namespace Tovak
