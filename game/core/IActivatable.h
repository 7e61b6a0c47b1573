#pragma once

namespace Tovak {

// A component of a unit that is switched on and off with the unit's control.
class IActivatable
{
public:
    virtual ~IActivatable() = default;
    virtual void Activate(bool activate) = 0;
};

} // namespace Tovak
