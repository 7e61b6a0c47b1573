#pragma once

#include "engine/scene/World.h"
#include "game/multiplayer/avatar/weapons/NetworkInventoryAdapter.h"

namespace Tovak::Test {

// Arms the avatar of this world's player, who has no hero to bring things from. False until it stands.
inline bool BringLoadout(Engine::World& world, const Loadout& loadout)
{
    const Engine::World::Inside inside(world);
    for (auto* avatar : world.FindAll<NetworkInventoryAdapter>(true))
        if (avatar->GetNetworkObject().IsValid() && avatar->HasInputAuthority()) {
            avatar->Bring(loadout);
            return true;
        }
    return false;
}

} // namespace Tovak::Test
