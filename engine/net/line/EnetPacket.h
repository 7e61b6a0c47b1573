#pragma once

#include <enet/enet.h>

#include <cstring>
#include <span>

namespace Engine::Enet {

// Seconds, by ENet's clock.
inline double Now()
{
    return enet_time_get() / 1000.0;
}

// A part of a packet, as it lies there.
template <class T> T Read(std::span<const uint8_t> bytes, size_t at)
{
    T value;
    std::memcpy(&value, bytes.data() + at, sizeof value);
    return value;
}

} // namespace Engine::Enet
