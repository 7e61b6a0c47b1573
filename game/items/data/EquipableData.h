#pragma once

#include "game/items/bonuses/BonusContainer.h"
#include "game/items/data/EquipableType.h"
#include "game/items/data/ItemData.h"

namespace Tovak {

class IItemsService;

// An accessory for the dog. Its bonuses are fractions, those of its first level.
class EquipableData : public ItemData
{
public:
    Tovak::EquipableType EquipableType = Tovak::EquipableType::NONE;
    std::shared_ptr<Engine::Sprite> EquipableInfoIcon;
    float meleeBonus = 0, pistolBonus = 0, rifleBonus = 0, shotgunBonus = 0, rocketBonus = 0;
    float runBonus = 0, hpBonus = 0;

    BonusContainer GetBonusRaw() const;
    BonusContainer GetBonus(int level, const IItemsService& itemsService) const;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
