#pragma once

#include "engine/net/PlayerRef.h"

namespace Tovak {

// How a match ended for one player. It travels as it lies here: each field in four bytes of its own.
struct PlayerResultData
{
    alignas(4) uint8_t team = 0;
    Engine::PlayerRef player;
    alignas(4) bool isWin = false;
    alignas(4) uint8_t killCount = 0;
    alignas(4) bool isLeaver = false;
    alignas(4) uint8_t position = 0; // 0 is the first place

    // A changed server can send flags that are neither true nor false.
    bool IsSound() const
    {
        const auto isFlag = [](const bool& flag) { return reinterpret_cast<const uint8_t&>(flag) < 2; };
        return isFlag(isWin) && isFlag(isLeaver);
    }
};
static_assert(sizeof(PlayerResultData) == 24);

struct MatchResult
{
    PlayerResultData playerResult;

    bool IsSound() const { return playerResult.IsSound(); }
};

} // namespace Tovak
