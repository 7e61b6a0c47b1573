#pragma once

#include "game/core/time/TimerHandle.h"
#include "game/items/inventory/SkillSlot.h"
#include "game/items/skills/SkillType.h"

namespace Tovak {

class Inventory;

// A skill that its character can use.
class EquipedSkillSlot : public SkillSlot
{
public:
    EquipedSkillSlot(SkillType allowedType, Inventory& owner, TimerHandle timerHandle)
        : AllowedType(allowedType), TimerHandle(timerHandle), owner(owner)
    {
    }

    SkillType AllowedType; // the skill's; NONE while empty
    const Tovak::TimerHandle TimerHandle;

    void EquipItem(std::shared_ptr<Tovak::Item> item) override;
    void UnequipItem() override;

private:
    Inventory& owner;
};

} // namespace Tovak
