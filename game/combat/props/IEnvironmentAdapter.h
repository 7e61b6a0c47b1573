#pragma once

#include "engine/math/Math.h"
#include "game/items/WeaponSubType.h"

namespace Tovak {

// Tells a match's players that a prop broke: a component beside it, which only matches have.
class IEnvironmentAdapter
{
public:
    virtual ~IEnvironmentAdapter() = default;
    virtual bool IsServer() const = 0; // hits count there only
    virtual bool IsSeen() const = 0;   // nobody watches a dedicated server
    virtual void OnDeath(int killer, WeaponSubType weaponSubType, Engine::Vec3 direction) = 0;
};

} // namespace Tovak
