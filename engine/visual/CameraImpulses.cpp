/*
 * Adds up all running shocks into one camera offset for a place. Play starts a shock, Animate ages
 * it and drops it when its time is over, and OffsetAt scales its velocity by distance and by
 * Course.
 */
#include "engine/visual/CameraImpulses.h"

#include "engine/content/Fields.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

// Strength over the impulse's life, both 0…1. Ends at 0.
float Course(ImpulseShape shape, float t)
{
    // A full circle in radians: Bump makes half a swing, Explosion three, Rumble nine.
    constexpr float Turn = 6.2831853f;
    const float rest = 1 - t;
    switch (shape) {
    case ImpulseShape::Recoil:
        return rest * rest * rest;
    case ImpulseShape::Bump:
        return std::sin(t * Turn / 2) * rest;
    case ImpulseShape::Explosion:
        return std::cos(t * Turn * 3) * rest * rest;
    case ImpulseShape::Rumble:
        return std::sin(t * Turn * 9) * std::min(1.0f, rest * 3) * 0.5f;
    }
    return 0;
}

} // namespace

void ImpulseDefinition::Describe(Fields& f)
{
    f("shape", shape)("duration", duration)("fullRange", fullRange)("range", range);
    f.Check(duration > 0, "duration", "a time above 0");
}

void CameraImpulses::Play(const ImpulseDefinition& definition, Vec3 position, Vec3 velocity)
{
    if (velocity != Vec3(0))
        running_.push_back({definition, position, velocity});
}

Vec3 CameraImpulses::OffsetAt(Vec3 position) const
{
    Vec3 offset(0);
    for (const Running& impulse : running_) {
        const ImpulseDefinition& d = impulse.definition;
        const float beyond = Distance(position, impulse.position) - d.fullRange;
        // With ranges 15 and 40, a place 27.5 metres away feels half. The 0.01 keeps the divisor
        // above 0 when range does not exceed fullRange.
        const float felt = beyond <= 0 ? 1 : 1 - Clamp01(beyond / std::max(d.range - d.fullRange, 0.01f));
        offset += impulse.velocity * (felt * Course(d.shape, impulse.age / d.duration));
    }
    return offset;
}

void CameraImpulses::Animate(float seconds)
{
    for (Running& impulse : running_)
        impulse.age += seconds;
    // Dropping at the full duration keeps Course's t below 1.
    std::erase_if(running_,
                  [](const Running& impulse) { return impulse.age >= impulse.definition.duration; });
}

} // namespace Engine
