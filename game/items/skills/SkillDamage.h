#pragma once

#include "game/items/data/IntRange.h"

namespace Tovak {

// By how much the weapon of a skill or of a summoned unit multiplies its damage: from `min` at the first
// level to `max` at the last. The upper bound is never rolled.
struct SkillDamage
{
    IntRange min, max;

    IntRange At(int level) const;
    float RollBonus(int level) const; // the factor as a bonus: 2 adds 1
};

} // namespace Tovak
