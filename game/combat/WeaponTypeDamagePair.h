#pragma once

#include "game/items/WeaponSubType.h"

namespace Engine {
class Fields;
}

namespace Tovak {

// How many hits a weapon of this kind takes off a prop.
struct WeaponTypeDamagePair
{
    WeaponSubType WeaponSubtype = WeaponSubType::NONE;
    int Damage = 0;
    void Describe(Engine::Fields& fields);
};

} // namespace Tovak
