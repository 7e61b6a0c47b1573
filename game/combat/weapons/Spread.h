#pragma once

#include "engine/math/Math.h"

#include <algorithm>
#include <vector>

namespace Tovak {

// Fans the first `count` directions out over so many degrees about the vertical. `place` gives each one
// its place in the fan, from 0 to count - 1.
template <class Place>
void Spread(Engine::Vec3 forward, std::vector<Engine::Vec3>& directions, int count, float angle, Place place)
{
    const int written = std::min(std::max(1, count), static_cast<int>(directions.size()));
    for (int i = 0; i < written; ++i) {
        Engine::Vec3 direction = forward;
        if (count > 1) {
            const float turn = angle / static_cast<float>(count - 1) * place(i) - angle / 2;
            direction = Engine::FromEuler({0, turn, 0}) * forward;
        }
        directions[static_cast<size_t>(i)] = direction;
    }
}

} // namespace Tovak
