#include "game/combat/rules/CombatCollisionsConfig.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<CombatCollisionsConfig> registration("CombatCollisionsConfig");

} // namespace

void CombatCollisionsConfig::Describe(Engine::Fields& f)
{
    using Engine::DescribeMask;
    DescribeMask(f, "BulletCollisionLayerMask", BulletCollisionLayerMask);
    DescribeMask(f, "PlayerAttackTargetsLayerMask", PlayerAttackTargetsLayerMask);
    DescribeMask(f, "EnemyBulletLayerCollisionMask", EnemyBulletLayerCollisionMask);
    DescribeMask(f, "EnemyDoDamageMask", EnemyDoDamageMask);
    DescribeMask(f, "MultiplayerBulletCollisionLayerMask", MultiplayerBulletCollisionLayerMask);
}

} // namespace Tovak
