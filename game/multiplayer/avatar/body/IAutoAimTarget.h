#pragma once

#include <cstdint>

namespace Tovak {

class IAttackable;

// Whom avatars may aim at by themselves: found by its number in AttackablesTracker.
class IAutoAimTarget
{
public:
    virtual ~IAutoAimTarget() = default;
    virtual uint8_t GetGUID() const = 0; // 0 before it has one
    virtual IAttackable* GetAttackable() = 0;
};

} // namespace Tovak
