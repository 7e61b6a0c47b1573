#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {

// The name of an animator's parameter or state as a number, the same on every machine.
// Text converts by itself; make a constant of it where it is used every frame.
struct NameHash
{
    int32_t value = 0;

    constexpr NameHash() = default;
    explicit constexpr NameHash(int32_t value) : value(value) {}
    constexpr NameHash(std::string_view name)
    {
        uint32_t hash = 2166136261u;
        for (const char letter : name)
            hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
        value = static_cast<int32_t>(hash);
    }
    constexpr NameHash(const char* name) : NameHash(std::string_view(name)) {}
    NameHash(const std::string& name) : NameHash(std::string_view(name)) {}

    constexpr bool operator==(const NameHash&) const = default;
};

} // namespace Engine
