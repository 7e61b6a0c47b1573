/*
 * Keeps the typed skill pointer in step with the base slot's item; the cast must read item before
 * the base takes it.
 */
#include "game/items/inventory/SkillSlot.h"

#include "game/items/skills/Skill.h"

namespace Tovak {

SkillSlot::SkillSlot(std::shared_ptr<Skill> skill) : SkillSlot()
{
    SkillSlot::EquipItem(std::move(skill));
}

void SkillSlot::EquipItem(std::shared_ptr<Tovak::Item> item)
{
    skill = As<Skill>(item);
    InventorySlot::EquipItem(std::move(item));
}

void SkillSlot::UnequipItem()
{
    InventorySlot::UnequipItem();
    skill.reset();
}

} // namespace Tovak
