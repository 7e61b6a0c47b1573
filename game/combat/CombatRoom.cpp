#include "game/combat/CombatRoom.h"

#include "game/core/ServiceRoster.h"

namespace Tovak {

class DazuAttackable;
class DizAttackable;
class IAttackable;
class Turret;

void CombatRoom::Describe(Engine::Fields&) {}

void CombatRoom::Register(ServiceRoster& services) const
{
    services.AddTrackers<IAttackable, Turret, DazuAttackable, DizAttackable>();
}

} // namespace Tovak
