#pragma once

#include "engine/net/NetworkedText.h"

#include <cstdint>
#include <string>

namespace Tovak {

// One player of a match, as every peer knows him.
struct NetworkPlayerData
{
    static constexpr uint16_t Unranked = 65535;

    Engine::NetworkedText<32> UserName;
    uint8_t Team = 0; // given when the room is full
    uint16_t Rank = 0;

    friend bool operator==(const NetworkPlayerData&, const NetworkPlayerData&) = default;
};

// The same, for screens.
struct PlayerInfo
{
    std::string DisaplayName;
    int Rank = -1;           // -1: on no ladder yet
    std::string CountryCode; // unknown
    uint8_t Team = 0;
    bool IsSelf = false;
};

} // namespace Tovak
