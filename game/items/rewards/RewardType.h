/*
 * Names the kinds by which rewards are sorted and told apart.
 */
#pragma once

namespace Tovak {

enum class RewardType
{
    UPGRADE,
    EQUIPABLE,
    SKILL,
    SKIN,
    GEMS,
    WEAPON,
    DOLLARS,
    CONTAINER,
    XP,
    TOKEN,
    CURRENCY
};

} // namespace Tovak
