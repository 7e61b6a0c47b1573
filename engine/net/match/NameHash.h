#pragma once

#include <cstdint>
#include <string_view>

namespace Engine {

// A number for a name, the same on every peer; never 0.
constexpr uint32_t NameHash(std::string_view name)
{
    uint32_t hash = 2166136261u;
    for (const char c : name)
        hash = (hash ^ static_cast<uint8_t>(c)) * 16777619u;
    return hash ? hash : 1;
}

} // namespace Engine
