#pragma once

#include "engine/math/Math.h"

namespace Tovak {

// Whatever moves a figure by steps, with solids in its way: not the same in the campaign and in a match.
class ICharacterControllerWrapper
{
public:
    virtual ~ICharacterControllerWrapper() = default;
    virtual void Move(Engine::Vec3 moveVector) = 0;
};

} // namespace Tovak
