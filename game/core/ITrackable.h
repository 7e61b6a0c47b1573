#pragma once

#include "engine/math/Math.h"

namespace Tovak {

// A scene object that others look for by its kind.
class ITrackable
{
public:
    virtual ~ITrackable() = default;
    virtual Engine::Vec3 GetWorldPosition() const = 0;
};

} // namespace Tovak
