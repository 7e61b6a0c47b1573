#pragma once

#include "game/items/WeaponSubType.h"

namespace Tovak {

// A pick-up that refills one kind of weapon.
class IBulletsPickUp
{
public:
    virtual ~IBulletsPickUp() = default;
    virtual Tovak::WeaponSubType WeaponSubType() const = 0;
};

} // namespace Tovak
