#pragma once

#include <cstdint>
#include <string_view>

namespace Engine {

// A number for a text, the same on every machine; never 0.
constexpr uint32_t TextHash(std::string_view text)
{
    uint32_t hash = 2166136261u;
    for (const char c : text)
        hash = (hash ^ static_cast<uint8_t>(c)) * 16777619u;
    return hash ? hash : 1;
}

} // namespace Engine
