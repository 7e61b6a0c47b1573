#pragma once

#include <cstdint>

namespace Tovak {

// Which of the mode's maps a match is played on. The server chooses; it travels as it lies here.
struct GameInfo
{
    alignas(4) uint8_t MapIndex = 0;
    alignas(4) uint8_t MapVariation = 0; // 255: the map has none

    friend bool operator==(const GameInfo&, const GameInfo&) = default;
};
static_assert(sizeof(GameInfo) == 8);

} // namespace Tovak
