#pragma once

#include "engine/math/Math.h"

#include <array>
#include <cstdint>

namespace Engine {

// A number to three decimals, for the same reasons as Millimetres.
struct Thousandths
{
    int32_t count = 0;

    Thousandths() = default;
    Thousandths(float value);
    operator float() const { return static_cast<float>(count) / 1000.0f; }
};

// Metres, kept to the millimetre: small changes travel in few bits, and every peer computes on from the
// same number.
struct Millimetres
{
    int32_t x = 0, y = 0, z = 0;

    Millimetres() = default;
    Millimetres(Vec3 metres);
    operator Vec3() const { return Vec3(x, y, z) / 1000.0f; }
    bool operator==(const Millimetres&) const = default;
};

// A way to go in one word, to a 180th of a degree. It always points somewhere: forward by default.
struct PackedDirection
{
    int16_t yaw = 0, pitch = 0;

    PackedDirection() = default;
    PackedDirection(Vec3 direction);
    operator Vec3() const;
    bool operator==(const PackedDirection&) const = default;
};

// A rotation in two words.
struct PackedRotation
{
    std::array<int16_t, 4> parts{};

    PackedRotation() = default;
    PackedRotation(Quat rotation);
    operator Quat() const;
    bool operator==(const PackedRotation&) const = default;
};

} // namespace Engine
