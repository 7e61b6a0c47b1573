#pragma once

#include <cstdint>

namespace Tovak {

// Performs the skills that throw a weapon: a component that others look for.
class IAttackSkillManager
{
public:
    virtual ~IAttackSkillManager() = default;
    virtual bool IsPerformingSkill() const = 0;
    virtual bool PerformWeaponSkill(uint16_t weaponGUID) = 0; // false while one is performed
};

} // namespace Tovak
