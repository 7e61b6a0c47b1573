#include "engine/screen/WordPlaces.h"

#include <algorithm>

namespace Engine {

WordPlaces::WordPlaces(Vec2 picture, float top, std::vector<Area> taken)
    : picture_(picture), top_(top), taken_(std::move(taken))
{
}

Vec2 WordPlaces::Find(Vec2 middle, Vec2 size)
{
    const Vec2 half = size * 0.5f;
    const bool isHeld = middle.y + half.y > top_; // he stands lower than his words
    if (middle.x <= -half.x || middle.x >= picture_.x + half.x || middle.y <= -half.y ||
        middle.y > picture_.y + half.y * 3)
        return middle;
    if (size.x < picture_.x)
        middle.x = std::clamp(middle.x, half.x, picture_.x - half.x);
    middle.y = std::clamp(middle.y, half.y, std::max(half.y, top_ - half.y));
    const auto covers = [&](const Area& area) {
        return area.min.x < middle.x + half.x && area.max.x > middle.x - half.x &&
               area.min.y < middle.y + half.y && area.max.y > middle.y - half.y;
    };
    for (auto area = taken_.begin(); (area = std::ranges::find_if(taken_, covers)) != taken_.end();)
        middle.y = area->min.y - half.y - 1;
    if (isHeld)
        taken_.push_back({middle - half, middle + half});
    return middle;
}

} // namespace Engine
