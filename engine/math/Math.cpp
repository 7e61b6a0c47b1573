/*
 * Vector, angle and rotation helpers over glm, without any state. Lengths near zero and cosines
 * that rounding pushed past 1 are caught before they reach a division or acos. FromEuler and
 * ToEuler share one order of turns, so a change to one must be made in the other.
 */
#include "engine/math/Math.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr float Degrees = 180.0f / 3.14159265358979f;

// fmod keeps the sign, hence the second step: 725 becomes 5, and -90 stays -90 and then becomes
// 270.
float Wrapped(float degrees)
{
    const float wrapped = std::fmod(degrees, 360.0f);
    return wrapped < 0 ? wrapped + 360.0f : wrapped;
}

// q and -q are the same rotation, but a mix of two with a negative dot product would go the long
// way round.
Quat ShorterWay(Quat a, Quat b)
{
    return glm::dot(a, b) < 0 ? -b : b;
}

} // namespace

Vec3 Normalized(Vec3 v)
{
    const float length = Length(v);
    return length > 1e-5f ? v / length : Vec3(0);
}

Vec2 Normalized(Vec2 v)
{
    const float length = std::sqrt(v.x * v.x + v.y * v.y);
    return length > 1e-5f ? v / length : Vec2(0);
}

float Clamp01(float value)
{
    return std::clamp(value, 0.0f, 1.0f);
}

float Lerp(float a, float b, float t)
{
    return a + (b - a) * Clamp01(t);
}

Vec3 Lerp(Vec3 a, Vec3 b, float t)
{
    return a + (b - a) * Clamp01(t);
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float maxDistance)
{
    const Vec3 way = to - from;
    const float length = Length(way);
    return length <= maxDistance || length == 0 ? to : from + way / length * maxDistance;
}

float AngleBetween(Vec3 a, Vec3 b)
{
    const float lengths = std::sqrt(glm::dot(a, a) * glm::dot(b, b));
    if (lengths < 1e-15f)
        return 0;
    return std::acos(std::clamp(glm::dot(a, b) / lengths, -1.0f, 1.0f)) * Degrees;
}

Quat FromEuler(Vec3 degrees)
{
    const Vec3 half = degrees / (2 * Degrees);
    const Quat x(std::cos(half.x), std::sin(half.x), 0, 0);
    const Quat y(std::cos(half.y), 0, std::sin(half.y), 0);
    const Quat z(std::cos(half.z), 0, 0, std::sin(half.z));
    return y * x * z;
}

Vec3 ToEuler(Quat q)
{
    const float sinX = 2 * (q.w * q.x - q.y * q.z);
    // Within about 0.3 degrees of straight up or down, y and z turn about the same axis and cannot
    // be told apart. The whole turn goes to y, and z is 0.
    if (std::abs(sinX) > 0.99999f) {
        const float y = 2 * std::atan2(q.y, q.w);
        return {sinX > 0 ? 90.0f : 270.0f, Wrapped(y * Degrees), 0};
    }
    return {Wrapped(std::asin(sinX) * Degrees),
            Wrapped(std::atan2(2 * (q.w * q.y + q.x * q.z), 1 - 2 * (q.x * q.x + q.y * q.y)) * Degrees),
            Wrapped(std::atan2(2 * (q.w * q.z + q.x * q.y), 1 - 2 * (q.x * q.x + q.z * q.z)) * Degrees)};
}

Quat LookRotation(Vec3 direction, Vec3 up)
{
    const Vec3 z = Normalized(direction);
    if (z == Vec3(0))
        return NoRotation;
    Vec3 x = Normalized(glm::cross(up, z));
    if (x == Vec3(0)) // looking straight along up: any side will do
        x = Normalized(glm::cross(std::abs(z.x) < 0.9f ? Right : Forward, z));
    return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

Quat Slerp(Quat a, Quat b, float t)
{
    return glm::slerp(a, b, Clamp01(t));
}

Quat NormalizedLerp(Quat a, Quat b, float t)
{
    const float s = Clamp01(t);
    return glm::normalize(a * (1 - s) + ShorterWay(a, b) * s);
}

Quat RotateTowards(Quat from, Quat to, float maxDegrees)
{
    // The dot product is the cosine of half the angle. With 90 degrees between them and 30
    // allowed, Slerp gets a third.
    const float angle = 2 * std::acos(std::min(std::abs(glm::dot(from, to)), 1.0f)) * Degrees;
    return angle <= maxDegrees || angle < 1e-4f ? to : Slerp(from, to, maxDegrees / angle);
}

} // namespace Engine
