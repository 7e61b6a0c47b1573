#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include <cmath>

namespace Engine {

// Metres; x is right, y is up, z is forward. Positive yaw turns to the right.
using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;

inline constexpr Vec3 Up{0, 1, 0};
inline constexpr Vec3 Forward{0, 0, 1};
inline constexpr Vec3 Right{1, 0, 0};
inline constexpr Quat NoRotation{1, 0, 0, 0};

struct Color
{
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
};

// Zero for a vector too short to have a direction (length at most 0.00001).
Vec3 Normalized(Vec3 v);
Vec2 Normalized(Vec2 v);
inline float Length(Vec3 v)
{
    return std::sqrt(v.x * v.x + v.y * v.y + v.z * v.z);
}
inline float Distance(Vec3 a, Vec3 b)
{
    return Length(a - b);
}
float Clamp01(float value);
float Lerp(float a, float b, float t); // t is clamped to 0…1
Vec3 Lerp(Vec3 a, Vec3 b, float t);
Vec3 MoveTowards(Vec3 from, Vec3 to, float maxDistance);
// Degrees between 0 and 180; 0 when either vector is about zero.
float AngleBetween(Vec3 a, Vec3 b);

// Degrees; turned about z first, then x, then y.
Quat FromEuler(Vec3 degrees);
Vec3 ToEuler(Quat rotation); // each angle in 0…360
// No rotation for a direction of length zero.
Quat LookRotation(Vec3 direction, Vec3 up = Up);
Quat Slerp(Quat a, Quat b, float t); // t is clamped to 0…1, the shorter way round
Quat NormalizedLerp(Quat a, Quat b, float t);
Quat RotateTowards(Quat from, Quat to, float maxDegrees);

} // namespace Engine
