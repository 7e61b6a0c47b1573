#include "game/combat/projectiles/RocketController.h"

#include "engine/content/Fields.h"
#include "game/combat/projectiles/Blast.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<RocketController> registration("RocketController");

} // namespace

BulletFlight RocketController::Flight() const
{
    BulletFlight flight = BulletController::Flight();
    flight.explosionRange = explosionRange;
    return flight;
}

BulletLooks RocketController::Looks() const
{
    BulletLooks looks = BulletController::Looks();
    looks.cameraImpulseIntensity = cameraImpulseIntensity;
    return looks;
}

void RocketController::OnRangeEnd()
{
    PlayCollisionEffects();
    OnCollision(nullptr);
    hitTarget = true;
}

void RocketController::OnCollision(Engine::Collider*)
{
    HitAllAround(Object(), explosionRange, layerMask, OnHitTarget, true);
}

Engine::Routine RocketController::OnHitRoutine()
{
    Service<ICameraService>().PlayImpulse(GetTransform(), cameraImpulseIntensity);
    return BulletController::OnHitRoutine();
}

void RocketController::Describe(Engine::Fields& f)
{
    BulletController::Describe(f);
    f("explosionRange", explosionRange)("cameraImpulseIntensity", cameraImpulseIntensity);
}

} // namespace Tovak
