#pragma once

namespace Tovak {

class IAttackable;

// Finds whom an attack without an aim goes to, and marks him: a component on the hero.
class IMarksTarget
{
public:
    virtual ~IMarksTarget() = default;
    virtual IAttackable* AutoaimTarget() const = 0; // or none
};

} // namespace Tovak
