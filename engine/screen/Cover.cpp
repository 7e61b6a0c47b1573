#include "engine/screen/Cover.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr float Chest = 0.8f;   // metres above the feet
constexpr float Margin = 0.12f; // metres around a part: it fades before he is gone
constexpr float Largest = 14;   // metres from corner to corner; floors and walls of an arena never fade
constexpr float Faded = 0.38f;  // the opacity that is left
constexpr float FadingTime = 0.2f, Patience = 0.8f; // seconds; who runs along a fence doesn't make it flicker

// Whether the way leads through the box around a part.
bool IsMet(const SolidInstance& solid, Vec3 from, Vec3 way)
{
    const Vec3 offset = solid.Middle() - from;
    float entered = 0, left = 1;
    for (int axis = 0; axis < 3; ++axis) {
        const Vec3 side(solid.rows[0][axis], solid.rows[1][axis], solid.rows[2][axis]);
        const float scale = std::max(Length(side), 1e-6f);
        const float middle = glm::dot(offset, side) / scale, speed = glm::dot(way, side) / scale;
        const float half = solid.half[axis] * scale + Margin;
        if (std::abs(speed) < 1e-6f) {
            if (std::abs(middle) > half)
                return false;
            continue;
        }
        const float reach = half / std::abs(speed);
        entered = std::max(entered, middle / speed - reach);
        left = std::min(left, middle / speed + reach);
    }
    return entered < left;
}

} // namespace

void Cover::Clear()
{
    parts_.clear();
    low_ = Vec3(1e9f);
    high_ = -low_;
}

void Cover::Add(const Part& part)
{
    parts_.push_back(part);
    Vec3 reach(Margin);
    for (int axis = 0; axis < 3; ++axis)
        reach[axis] += glm::dot(glm::abs(Vec3(part.solid.rows[axis])), Vec3(part.solid.half));
    low_ = glm::min(low_, part.solid.Middle() - reach);
    high_ = glm::max(high_, part.solid.Middle() + reach);
}

bool Cover::Hides(Vec3 feet, Vec3 eye) const
{
    const Vec3 middle = (low_ + high_) * 0.5f;
    const float size = Distance(low_, high_);
    if (size > Largest)
        return false;
    const Vec3 chest = feet + Up * Chest, way = eye - chest;
    const float nearest = Clamp01(glm::dot(middle - chest, way) / glm::dot(way, way));
    if (Distance(chest + way * nearest, middle) > size / 2)
        return false;
    // He isn't behind what he leans on.
    const Vec3 from = chest + Normalized(way) * (4 * Margin);
    return std::any_of(parts_.begin(), parts_.end(),
                       [&](const Part& part) { return IsMet(part.solid, from, eye - from); });
}

void Cover::Fade(bool hides, float seconds)
{
    patience_ = hides ? Patience : patience_ - seconds;
    const float step = seconds * (1 - Faded) / FadingTime;
    opacity_ = patience_ > 0 ? std::max(opacity_ - step, Faded) : std::min(opacity_ + step, 1.0f);
}

} // namespace Engine
