#pragma once

namespace Tovak {

// A component of a unit that goes back to its first condition when the unit is reused.
class IResetable
{
public:
    virtual ~IResetable() = default;
    virtual void _Reset() = 0;
};

} // namespace Tovak
