#include "game/multiplayer/avatar/weapons/ProjectileContext.h"

#include "engine/net/TickTimer.h"

#include <algorithm>

namespace Tovak {

float ProjectileContext::ExtendedRange() const
{
    return std::max(extendedRangeMultiplier * Range(), DefaultRange);
}

int32_t ProjectileContext::GetRangeTicks(float speed) const
{
    if (rangeTicks == Unknown)
        rangeTicks = Engine::TicksIn(Range() / speed);
    return rangeTicks;
}

int32_t ProjectileContext::GetExtendedRangeTicks(float speed) const
{
    if (extendedRangeTicks == Unknown)
        extendedRangeTicks = Engine::TicksIn(ExtendedRange() / speed);
    return extendedRangeTicks;
}

void ProjectileContext::SetRangeBonusPerc(float bonus)
{
    rangeBonusPerc = bonus;
    rangeTicks = extendedRangeTicks = Unknown;
}

void ProjectileContext::SetExtendedRangeMultiplier(float multiplier)
{
    extendedRangeMultiplier = multiplier;
    rangeTicks = extendedRangeTicks = Unknown;
}

} // namespace Tovak
