#include "game/bosses/common/VictimOf.h"

#include "engine/physics/Collider.h"
#include "game/combat/targets/DazuAttackable.h"
#include "game/combat/turret/TurretAttackable.h"

namespace Tovak {

IAttackable* VictimOf(Engine::Collider& other)
{
    auto* found = other.Find<IAttackable>();
    return dynamic_cast<DazuAttackable*>(found) || dynamic_cast<TurretAttackable*>(found) ? found : nullptr;
}

} // namespace Tovak
