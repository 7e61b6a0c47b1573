#pragma once

#include "engine/content/Asset.h"
#include "game/items/bonuses/BonusContainer.h"

#include <cstdint>

namespace Tovak {

// A bonus that a skin can carry. Not an item: its guids are numbers of their own.
class SkinBonusData : public Engine::Asset
{
public:
    uint16_t guid = 0;
    std::string Index; // for authors
    float MeleeBonus = 0, PistolBonus = 0, RifleBonus = 0, ShotgunBonus = 0, RocketBonus = 0;
    float RunBonus = 0, HpBonus = 0, ReduceDamageBonus = 0;
    bool IsDefault = false; // the locked one of a new skin

    BonusContainer GetBonus(bool isSet) const; // a complete set is worth more
    BonusContainer GetBonusRaw() const;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
