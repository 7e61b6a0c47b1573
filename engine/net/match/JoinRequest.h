#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace Engine {

// A client's first words to a server.
struct JoinRequest
{
    uint32_t layout = 0; // see NetworkedLayout
    std::string sessionName, playerId, token;

    std::vector<uint8_t> Write() const;
    // None for anything else.
    static std::optional<JoinRequest> Read(std::span<const uint8_t> message);
};

} // namespace Engine
