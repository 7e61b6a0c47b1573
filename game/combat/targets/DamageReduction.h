#pragma once

#include "game/items/bonuses/IBonusManager.h"

#include <algorithm>
#include <cmath>

namespace Tovak {

// What is left of a hit on a unit with these bonuses. Never less than nothing.
inline int ReducedDamage(int damage, const IBonusManager& bonuses)
{
    const float removed = bonuses.GetBonus(BonusType::DAMAGE_REDUCTION) * static_cast<float>(damage);
    return damage - std::clamp(static_cast<int>(std::ceil(removed)), 0, std::max(damage, 0));
}

} // namespace Tovak
