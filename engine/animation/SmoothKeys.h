#pragma once

#include <algorithm>
#include <cmath>

namespace Engine::Detail {

// The slope at a key from those of the straight lines before and after it: flat at a turning
// point, so that the course never swings beyond its keys.
inline float SmoothSlope(float before, float after)
{
    return before * after <= 0 ? 0 : 2 * before * after / (before + after);
}

// From value a to b over `span` seconds with the given slopes, at t in 0…1.
inline float Hermite(float a, float slopeA, float b, float slopeB, float span, float t)
{
    const float u = 1 - t;
    return a * u * u * (1 + 2 * t) + b * t * t * (3 - 2 * t) + span * t * u * (slopeA * u - slopeB * t);
}

// The value of smooth keys at a time. `time(i)` and `value(i)` give the keys; a closed course
// (first and last key alike) runs through its ends without a stop.
template <class Time, class Value>
float SmoothValue(size_t count, Time time, Value value, float at, bool closed)
{
    if (count == 0)
        return 0;
    if (at <= time(0))
        return value(0);
    if (at >= time(count - 1))
        return value(count - 1);
    size_t i = 1;
    while (time(i) < at)
        ++i;
    const auto slope = [&](size_t from) {
        const float span = time(from + 1) - time(from);
        return span > 0 ? (value(from + 1) - value(from)) / span : 0;
    };
    const auto slopeAt = [&](size_t key) {
        if (key > 0 && key + 1 < count)
            return SmoothSlope(slope(key - 1), slope(key));
        return closed ? SmoothSlope(slope(count - 2), slope(0)) : 0;
    };
    const float span = time(i) - time(i - 1);
    return Hermite(value(i - 1), slopeAt(i - 1), value(i), slopeAt(i), span, (at - time(i - 1)) / span);
}

} // namespace Engine::Detail
