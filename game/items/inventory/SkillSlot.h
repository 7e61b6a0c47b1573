/*
 * Declares an inventory slot fixed to the SKILL type, which overrides equipping and unequipping to
 * keep a typed pointer beside the base's item.
 */
#pragma once

#include "game/items/inventory/InventorySlot.h"

namespace Tovak {

class Skill;

// An owned skill's entry.
class SkillSlot : public InventorySlot
{
public:
    SkillSlot() : InventorySlot(Tovak::SlotType::SKILL) {}
    explicit SkillSlot(std::shared_ptr<Skill> skill);

    std::shared_ptr<Skill> skill;

    void EquipItem(std::shared_ptr<Tovak::Item> item) override;
    void UnequipItem() override;
};

} // namespace Tovak
