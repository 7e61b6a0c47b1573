#include "engine/net/Pose.h"

#include <algorithm>
#include <numbers>

namespace Engine {

namespace {

int16_t ToShort(float part)
{
    constexpr float Steps = 2047; // finer ones would travel with every turn, and nobody sees them
    return static_cast<int16_t>(std::lrint(std::clamp(part, -1.0f, 1.0f) * Steps));
}

} // namespace

Thousandths::Thousandths(float value)
    : count(static_cast<int32_t>(std::lrint(std::clamp(value, -1e6f, 1e6f) * 1000.0f)))
{
}

Millimetres::Millimetres(Vec3 metres)
    : x(Thousandths(metres.x).count), y(Thousandths(metres.y).count), z(Thousandths(metres.z).count)
{
}

PackedDirection::PackedDirection(Vec3 direction)
{
    constexpr float Steps = 32767.0f / std::numbers::pi_v<float>;
    yaw = static_cast<int16_t>(std::lrint(std::atan2(direction.x, direction.z) * Steps));
    pitch = static_cast<int16_t>(
        std::lrint(std::atan2(direction.y, std::hypot(direction.x, direction.z)) * Steps));
}

PackedDirection::operator Vec3() const
{
    constexpr float Steps = 32767.0f / std::numbers::pi_v<float>;
    const float around = static_cast<float>(yaw) / Steps, up = static_cast<float>(pitch) / Steps;
    return {std::sin(around) * std::cos(up), std::sin(up), std::cos(around) * std::cos(up)};
}

PackedRotation::PackedRotation(Quat rotation)
{
    if (rotation.w < 0) // the same rotation, written in one way only
        rotation = -rotation;
    parts = {ToShort(rotation.w), ToShort(rotation.x), ToShort(rotation.y), ToShort(rotation.z)};
}

PackedRotation::operator Quat() const
{
    const Quat rotation(parts[0], parts[1], parts[2], parts[3]);
    const float length = glm::length(rotation);
    return length > 0 ? rotation / length : NoRotation;
}

} // namespace Engine
