/*
 * Registers a breakable prop with the manager of the match and passes the prop's questions and its
 * death on to it. Without a manager the prop isn't on a server, counts as seen, and its death is
 * reported to nobody.
 */
#include "game/multiplayer/arena/NetworkEnvironmentAttackableAdapter.h"

#include "game/combat/props/EnvironmentAttackable.h"
#include "game/multiplayer/arena/NetworkEnvironmentAttackablesManager.h"

namespace Tovak {

void NetworkEnvironmentAttackableAdapter::OnCreated()
{
    environmentAttackable = Find<EnvironmentAttackable>();
    // The manager has to exist by now, as nothing here registers the prop later.
    if (auto* manager = NetworkEnvironmentAttackablesManager::Instance())
        manager->Register(*environmentAttackable);
}

bool NetworkEnvironmentAttackableAdapter::IsServer() const
{
    const auto* manager = NetworkEnvironmentAttackablesManager::Instance();
    return manager && manager->IsServer();
}

bool NetworkEnvironmentAttackableAdapter::IsSeen() const
{
    const auto* manager = NetworkEnvironmentAttackablesManager::Instance();
    return !manager || manager->IsSeen();
}

// Props know players by their ids, the manager by their references: one more, and 0 for nobody.
void NetworkEnvironmentAttackableAdapter::OnDeath(int killer, WeaponSubType weaponSubType,
                                                  Engine::Vec3 direction)
{
    // Player 0 becomes reference 1, and -1 becomes 0. The height of the direction is dropped.
    if (auto* manager = NetworkEnvironmentAttackablesManager::Instance())
        manager->KillEnvironmentAttackable(environmentAttackable->GUID, killer + 1, weaponSubType, direction.x,
                                           direction.z);
}

} // namespace Tovak
