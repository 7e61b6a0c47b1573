#pragma once

#include "engine/content/Asset.h"
#include "game/combat/WeaponTypeDamagePair.h"

#include <vector>

namespace Tovak {

// How many hits each kind of weapon takes off a prop that says nothing about it itself.
class EnvironmentWeaponTypeDamagePairs : public Engine::Asset
{
public:
    int DefaultDamage = 1;
    std::vector<WeaponTypeDamagePair> DamagePairs;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
