#include "engine/animation/Curve.h"

#include "engine/animation/SmoothKeys.h"
#include "engine/content/Fields.h"

namespace Engine {

float Curve::operator()(float time) const
{
    if (keys_.empty())
        return Clamp01(time);
    if (shape_ == Shape::Smooth)
        return Detail::SmoothValue(
            keys_.size(), [this](size_t i) { return keys_[i].x; }, [this](size_t i) { return keys_[i].y; },
            time, false);
    const auto next = std::upper_bound(keys_.begin(), keys_.end(), time,
                                       [](float at, const Vec2& key) { return at < key.x; });
    if (next == keys_.begin())
        return keys_.front().y;
    if (next == keys_.end() || shape_ == Shape::Steps)
        return next[-1].y;
    return Lerp(next[-1].y, next->y, (time - next[-1].x) / (next->x - next[-1].x));
}

void Curve::Describe(Fields& fields)
{
    fields("keys", keys_)("shape", shape_);
    fields.Check(
        std::is_sorted(keys_.begin(), keys_.end(), [](const Vec2& a, const Vec2& b) { return a.x < b.x; }),
        "keys", "keys in order of their time");
}

} // namespace Engine
