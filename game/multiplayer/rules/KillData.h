#pragma once

#include "engine/net/PlayerRef.h"
#include "game/items/WeaponSubType.h"

namespace Tovak {

// Somebody fell in a match.
struct KillData
{
    Engine::PlayerRef Killer; // nobody when the arena itself did it
    Engine::PlayerRef Target;
    uint8_t WeaponSubTypeByte = 0;

    Tovak::WeaponSubType WeaponSubType() const
    {
        return static_cast<Tovak::WeaponSubType>(WeaponSubTypeByte);
    }
};

} // namespace Tovak
