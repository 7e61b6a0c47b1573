#pragma once

#include "engine/text/TextHash.h"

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
    constexpr NameHash(std::string_view name) : value(static_cast<int32_t>(TextHash(name))) {}
    constexpr NameHash(const char* name) : NameHash(std::string_view(name)) {}
    NameHash(const std::string& name) : NameHash(std::string_view(name)) {}

    constexpr bool operator==(const NameHash&) const = default;
};

} // namespace Engine
