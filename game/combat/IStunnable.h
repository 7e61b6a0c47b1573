#pragma once

namespace Tovak {

// A unit that a stun can stop: a component that effects look for.
class IStunnable
{
public:
    virtual ~IStunnable() = default;
    virtual void Stun(bool value) = 0;
};

} // namespace Tovak
