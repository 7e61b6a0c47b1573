#pragma once

#include "engine/navigation/Navigation.h"

#include <optional>

namespace Tovak::WalkableGround {

Engine::AreaMask Mask();
// The place nearest to `point` that units can stand on, at most 6 metres away.
std::optional<Engine::Vec3> Nearest(Engine::Vec3 point);

// Remembers the first place that was found.
class Spot
{
public:
    bool IsFound() const { return found_.has_value(); }
    Engine::Vec3 Near(Engine::Vec3 point) // the point itself while there is none
    {
        if (!found_)
            found_ = Nearest(point);
        return found_.value_or(point);
    }

private:
    std::optional<Engine::Vec3> found_;
};

} // namespace Tovak::WalkableGround
