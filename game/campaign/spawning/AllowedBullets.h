#pragma once

#include "game/campaign/spawning/SpawnsList.h"
#include "game/items/WeaponSubType.h"

namespace Tovak {

// Drops ammunition that no allowed weapon takes. Without allowed weapons all of it stays.
void KeepAllowedBullets(SpawnsListBase::Spawnables& spawnables, const std::vector<WeaponSubType>& allowed);

} // namespace Tovak
