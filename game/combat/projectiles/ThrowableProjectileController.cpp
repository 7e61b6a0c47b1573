#include "game/combat/projectiles/ThrowableProjectileController.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/Particles.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<ThrowableProjectileController> registration("ThrowableProjectileController");

} // namespace

void ThrowableProjectileController::OnCreated()
{
    BulletController::OnCreated();
    if (modelTransform)
        originalRotation = modelTransform->LocalRotation();
}

void ThrowableProjectileController::OnUpdate()
{
    if (rotate && modelTransform)
        modelTransform->Rotate(rotationSpeed * GetWorld().GetTime().Delta());
}

// The previous position stays where it was thrown from, so that all of the way so far is searched.
Engine::Routine ThrowableProjectileController::Fly(Engine::Vec3 direction, Engine::Vec3 startPoint, float)
{
    if (rotate && modelTransform)
        modelTransform->SetLocalRotation(originalRotation);
    if (trailParticles)
        trailParticles->Restart();
    const Engine::Vec3 ahead = Engine::Normalized(direction);
    float distance = 0;
    while (distance <= range) {
        if (hitTarget)
            co_return;
        const float step = speed * GetWorld().GetTime().Delta();
        distance += step;
        Engine::Vec3 position = GetTransform().Position() + ahead * step;
        position.y = projectileCurve(distance / range) * startPoint.y;
        GetTransform().SetPosition(position);
        co_await Engine::NextFrame();
    }
    OnRangeEnd();
}

void ThrowableProjectileController::Describe(Engine::Fields& f)
{
    BulletController::Describe(f);
    f("projectileCurve", projectileCurve)("rotate", rotate)("rotationSpeed", rotationSpeed);
    f("modelTransform", modelTransform);
}

} // namespace Tovak
