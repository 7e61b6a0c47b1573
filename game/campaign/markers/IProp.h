#pragma once

#include "game/core/ITrackable.h"

namespace Tovak {

// A place that a unit walks to.
class IProp : public ITrackable
{
public:
    virtual Engine::Vec3 GetNavPosition() = 0; // where it can stand
    virtual bool NeedDirectionToInteract() const = 0;
    virtual Engine::Vec3 LookAtDirectionToInteract() const = 0; // to face on arrival
};

} // namespace Tovak
