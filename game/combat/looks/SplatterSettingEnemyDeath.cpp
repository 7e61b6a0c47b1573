#include "game/combat/looks/SplatterSettingEnemyDeath.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<SplatterSettingEnemyDeath> registration("SplatterSettingEnemyDeath");

} // namespace

void SplatterSettingEnemyDeath::Describe(Engine::Fields& f)
{
    f("splatterCount", splatterCount)("splatterDelay", splatterDelay);
    f("maxDistanceFromFloor", maxDistanceFromFloor);
    DescribeMask(f, "floorLayerMask", floorLayerMask);
}

} // namespace Tovak
