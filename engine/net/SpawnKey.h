#pragma once

#include "engine/net/PlayerRef.h"

namespace Engine {

// Names a shot of which the phone that fired it can't wait to see the server's: both spawn with the same
// key. Of each number it takes the low byte.
struct SpawnKey
{
    uint32_t value = 0; // 0: none
    SpawnKey() = default;
    SpawnKey(int32_t tick, PlayerRef player, int shot)
        : value((tick & 0xFF) | (player.Id() & 0xFF) << 8 | (shot & 0xFF) << 16 | Given)
    {
    }

private:
    static constexpr uint32_t Given = 1u << 31; // the first key isn't 0
};

} // namespace Engine
