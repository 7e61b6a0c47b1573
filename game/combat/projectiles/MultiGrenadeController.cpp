#include "game/combat/projectiles/MultiGrenadeController.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/scene/World.h"
#include "game/combat/projectiles/BulletsProvider.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<MultiGrenadeController> registration("MultiGrenadeController");

} // namespace

void MultiGrenadeController::Setup(WeaponSubType subType, float range, Engine::SceneObject& thrower,
                                   Engine::LayerMask mask)
{
    GrenadeController::Setup(subType, range, thrower, mask);
    auto& provider = Object().AddComponent<BulletsProvider>();
    provider.Init(subGrenadePrefab, subType, 0, thrower, {}, [this] { return GetTransform().Position(); });
    subGrenadesProvider = provider;
}

void MultiGrenadeController::Explode()
{
    for (int i = 0; i < subGrenadesCount; ++i) {
        const float turn =
            360.0f / static_cast<float>(subGrenadesCount) * static_cast<float>(i) +
            GetWorld().GetRandom().Float(-subGrenadeDegreeVariation, subGrenadeDegreeVariation);
        const Engine::Vec3 direction = Engine::FromEuler({0, turn, 0}) * Engine::Forward;
        subGrenadesProvider->FireBullet(Engine::Normalized(Engine::Vec3(direction.x, 0, direction.z)), 0,
                                        OnAttackHit, 0, {});
    }
    StartRoutine(ExplosionEffects());
}

void MultiGrenadeController::Clear()
{
    if (subGrenadesProvider)
        subGrenadesProvider->Clear();
    GrenadeController::Clear();
}

void MultiGrenadeController::Describe(Engine::Fields& f)
{
    GrenadeController::Describe(f);
    f("subGrenadePrefab", subGrenadePrefab)("subGrenadesCount", subGrenadesCount);
    f("subGrenadeDegreeVariation", subGrenadeDegreeVariation);
    f.Check(subGrenadePrefab != nullptr, "subGrenadePrefab", "the grenades that it bursts into");
}

} // namespace Tovak
