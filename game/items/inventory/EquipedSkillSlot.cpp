/*
 * Starts a skill for its owner when it is equipped and shuts it down when it is taken off.
 */
#include "game/items/inventory/EquipedSkillSlot.h"

#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillData.h"

namespace Tovak {

void EquipedSkillSlot::EquipItem(std::shared_ptr<Tovak::Item> item)
{
    UnequipItem();
    SkillSlot::EquipItem(item);
    skill->timerHandle = TimerHandle;
    skill->Init(owner);
    AllowedType = skill->SkillData->SkillType;
    OnOccupied(*this, item.get(), true);
}

void EquipedSkillSlot::UnequipItem()
{
    // Done before the base call, while the skill is still held; an empty slot skips it.
    if (skill) {
        skill->Dispose(owner);
        skill->_Reset();
    }
    SkillSlot::UnequipItem();
    AllowedType = SkillType::NONE;
}

} // namespace Tovak
