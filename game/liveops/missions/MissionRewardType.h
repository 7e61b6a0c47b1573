#pragma once

#include "game/items/WeaponQuality.h"
#include "game/items/containers/ContainerType.h"

#include <optional>

namespace Tovak::Missions {

// What missions, the season pass and the shop's listings give. From ROYAL_WEAPON_CONTAINER on, missions
// and the pass give nothing.
enum class RewardType
{
    DOLLARS,
    GEMS,
    COMMON_WEAPON_CONTAINER,
    COMMON_ACC_CONTAINER,
    RARE_WEAPON_CONTAINER,
    RARE_ACC_CONTAINER,
    EPIC_WEAPON_CONTAINER,
    EPIC_ACC_CONTAINER,
    ROYAL_WEAPON_CONTAINER,
    ROYAL_ACC_CONTAINER,
    GRAND_WEAPON_CONTAINER,
    GRAND_ACC_CONTAINER,
    ULTIMATE_WEAPON_CONTAINER,
    ULTIMATE_ACC_CONTAINER,
    SKIN
};

struct BoxKind
{
    ContainerType type;
    WeaponQuality quality;
};
// The box that a kind stands for, from common to epic; none for the others.
std::optional<BoxKind> BoxOf(RewardType type);

// Gives it to the player. A box opens at once, and `amount` does not count.
void Grant(RewardType type, int amount);

} // namespace Tovak::Missions
