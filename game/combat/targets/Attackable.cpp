#include "game/combat/targets/Attackable.h"

#include "engine/scene/Transform.h"

#include <algorithm>
#include <stdexcept>

namespace Tovak {

void Attackable::SetCurrentMaxHitPoints(int hitPoints)
{
    currentMaxHitPoints = hitPoints;
    onMaxHpChanged(hitPoints);
}

void Attackable::SetHitPoints(int hitPoints)
{
    currentHitPoints = hitPoints;
    onHpChanged(hitPoints);
}

float Attackable::ShareOf(int newMaximum) const
{
    // Division and product would not always come back to the same whole number.
    if (newMaximum == currentMaxHitPoints || currentMaxHitPoints == 0)
        return static_cast<float>(currentHitPoints);
    const float share = static_cast<float>(currentHitPoints) / static_cast<float>(currentMaxHitPoints);
    const float hitPoints = share * static_cast<float>(newMaximum);
    return hitPoints;
}

void Attackable::SetHealth(float healthPercentage)
{
    const float hitPoints = static_cast<float>(currentMaxHitPoints) * healthPercentage;
    SetHitPoints(static_cast<int>(std::nearbyint(hitPoints)));
    SetHitPoints(std::clamp(currentHitPoints, 0, currentMaxHitPoints));
}

void Attackable::RaiseNotImplemented(const char* operation) const
{
    throw std::logic_error(std::string(operation) + " is not implemented by " + std::string(Type().name));
}

} // namespace Tovak
