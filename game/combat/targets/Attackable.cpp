#include "game/combat/targets/Attackable.h"

#include "engine/scene/Transform.h"

#include <stdexcept>

namespace Tovak {

Engine::Vec3 Attackable::GetWorldPosition() const
{
    return GetTransform().Position();
}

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

void Attackable::RaiseNotImplemented(const char* operation) const
{
    throw std::logic_error(std::string(operation) + " is not implemented by " + std::string(Type().name));
}

} // namespace Tovak
