/*
 * Interpolates the damage factors of a skill between its first and last level and rolls a bonus
 * from the range found.
 */
#include "game/items/skills/SkillDamage.h"

#include "engine/scene/World.h"

#include <algorithm>
#include <cmath>

namespace Tovak {

namespace {

constexpr float LastLevel = 19; // whatever the highest level of skills is

int Between(int first, int last, float part)
{
    const float way = static_cast<float>(last - first) * part;
    // Rounds up: from 2 to 5 at level 10 the share is 10/19, which gives 3.58 and so 4.
    return static_cast<int>(std::ceil(static_cast<float>(first) + way));
}

} // namespace

IntRange SkillDamage::At(int level) const
{
    const float part = std::clamp(static_cast<float>(level) / LastLevel, 0.0f, 1.0f);
    return {Between(min[0], max[0], part), Between(min[1], max[1], part)};
}

float SkillDamage::RollBonus(int level) const
{
    const IntRange range = At(level);
    // A range of 4 to 7 rolls 4, 5 or 6, and gives a bonus of 3, 4 or 5.
    return static_cast<float>(Engine::World::Get().GetRandom().Int(range[0], range[1]) - 1);
}

} // namespace Tovak
