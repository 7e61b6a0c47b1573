/*
 * Reads and writes single bits by way of uint32_t, so `bit` must lie from 0 to 31.
 */
#pragma once

#include <concepts>

namespace Tovak::NumberExtensions {

// For bytes and 32-bit integers; the first bit is 0.
template <std::integral T> constexpr bool IsBitSet(T flags, int bit)
{
    return static_cast<uint32_t>(flags) >> bit & 1;
}
template <std::integral T> constexpr T SetBitNoRef(T flags, int bit, bool value)
{
    const uint32_t mask = uint32_t{1} << bit;
    // Flags 5 with bit 1 have mask 2: true gives 7, false leaves 5.
    return static_cast<T>(value ? static_cast<uint32_t>(flags) | mask : static_cast<uint32_t>(flags) & ~mask);
}
template <std::integral T> constexpr T SetBit(T& flags, int bit, bool value)
{
    return flags = SetBitNoRef(flags, bit, value);
}

} // namespace Tovak::NumberExtensions
