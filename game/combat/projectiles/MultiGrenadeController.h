#pragma once

#include "game/combat/projectiles/GrenadeController.h"

namespace Tovak {

class IBulletsProvider;

// Bursts into a ring of smaller grenades and does no harm itself.
class MultiGrenadeController : public GrenadeController
{
public:
    void Clear() override;
    void Describe(Engine::Fields& fields) override;
    void Setup(WeaponSubType weaponSubType, float range, Engine::SceneObject& owner,
               Engine::LayerMask collideLayerMask) override;

protected:
    void Explode() override;

    std::shared_ptr<Engine::Template> subGrenadePrefab;
    int subGrenadesCount = 4;
    float subGrenadeDegreeVariation = 0;
    Engine::Ref<IBulletsProvider> subGrenadesProvider;
};

} // namespace Tovak
