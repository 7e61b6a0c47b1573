#pragma once

#include "engine/content/Asset.h"
#include "engine/physics/Layer.h"

namespace Tovak {

// What each kind of attack can hit.
class CombatCollisionsConfig : public Engine::Asset
{
public:
    Engine::LayerMask BulletCollisionLayerMask = 0;      // of everyone but enemies
    Engine::LayerMask PlayerAttackTargetsLayerMask = 0;  // the hero's blows and rolls
    Engine::LayerMask EnemyBulletLayerCollisionMask = 0; // also what hides a target from enemies
    Engine::LayerMask EnemyDoDamageMask = 0;             // what enemies may hurt
    Engine::LayerMask MultiplayerBulletCollisionLayerMask = 0;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
