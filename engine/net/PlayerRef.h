#pragma once

#include <compare>
#include <cstdint>
#include <string>

namespace Engine {

// Names a player of a match, on every peer alike; 0 is nobody. In a targeted call 0 is the server.
struct PlayerRef
{
    uint32_t value = 0;

    explicit operator bool() const { return value != 0; }
    int Id() const { return static_cast<int>(value) - 1; }
    std::string Text() const { return value ? "Player " + std::to_string(value) : "no player"; }
    friend auto operator<=>(const PlayerRef&, const PlayerRef&) = default;
};

} // namespace Engine
