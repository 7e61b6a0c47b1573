/*
 * Puts an owned skill to work for the character that has it equipped: it gates use on a cooldown
 * and leaves the effect to the SkillData it shares. Init has to come before a cooldown can run,
 * because the timers manager is looked up there; until then the skill counts as ready.
 * ActivateSkill passes through the data first and then registers a timer, whose callbacks feed the
 * two events. Level and prices come from LevelledItem, with the limits read from the progression
 * config.
 */
#include "game/items/skills/Skill.h"

#include "engine/scene/WhileAlive.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/items/IItemsService.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/skills/SkillData.h"
#include "game/items/skills/SkillsProgressionConfig.h"

#include <algorithm>

namespace Tovak {

namespace {

const SkillsProgressionConfig& SkillsConfig()
{
    return Service<IItemsService>().SkillsProgressionConfig();
}

} // namespace

Skill::Skill(std::shared_ptr<Tovak::SkillData> skillData, int level)
    : LevelledItem(level, skillData), SkillData(std::move(skillData))
{
    ItemType = SlotType::SKILL;
}

void Skill::Init(Inventory& ownerInventory)
{
    SkillData->Init(ownerInventory, *this);
    timersManager = ownerInventory.Find<ITimersManager>();
    inventory = ownerInventory;
}

void Skill::Dispose(Inventory& ownerInventory)
{
    inventory = {};
    SkillData->Dispose(ownerInventory);
}

// What the skill throws or summons is made for one level.
void Skill::LevelUp(bool applyCost)
{
    // Kept to see whether the base class really raised the level; if it did not, or the skill is
    // not equipped, there is nothing to rebuild.
    const int levelBefore = Level;
    LevelledItem::LevelUp(applyCost);
    if (Level == levelBefore || !inventory)
        return;
    // Taken before Dispose, which empties `inventory`, while Init still needs the owner.
    Inventory& owner = *inventory;
    Dispose(owner);
    Init(owner);
}

bool Skill::ActivateSkill(Engine::SceneObject& owner, Engine::AudioSource* audioSource, bool ignoreCooldown)
{
    if (!ignoreCooldown && !CanBeUsed())
        return false;
    if (!inventory || inventory->IsCountedNow())
        Service<IStatsService>().Report(StatKey::SKILL_USES, 1);
    Tell(false);
    SkillData->ActivateSkill(Level, owner, audioSource);

    if (!timersManager)
        return true;
    const auto* bonusManager = owner.Find<IBonusManager>();
    const float reduction = bonusManager ? bonusManager->GetBonus(BonusType::SKIIL_CD) : 0;
    const auto finish = [this] { Tell(true); };
    const auto update = [this](float remaining) { OnTimerUpdated(remaining); };
    // A bonus of 0.25 turns a cooldown of 10 seconds into 7.5; a bonus above 1 would make it
    // negative, so it stops at 0.
    timersManager->RegisterTimer(timerHandle, std::max(0.0f, (1 - reduction) * SkillData->Cooldown),
                                 WhileAlive(*this, finish), WhileAlive(*this, update));
    return true;
}

void Skill::Tell(bool canBeUsed)
{
    // A skill that is in no inventory has nobody to hold it back, so it tells its listeners
    // directly.
    if (!inventory || inventory->IsToldNow())
        OnCanBeUsedChanged(canBeUsed);
}

float Skill::RemainingCooldown() const
{
    return timersManager ? timersManager->GetTimerRemainingTime(timerHandle) : 0;
}

bool Skill::CanBeUsed() const
{
    return RemainingCooldown() <= 0;
}

void Skill::EndCooldown()
{
    if (!timersManager)
        return;
    timersManager->StopTimer(timerHandle);
    timersManager->UnregisterTimer(timerHandle);
}

void Skill::_Reset()
{
    EndCooldown();
    OnTimerUpdated.Clear();
    OnCanBeUsedChanged.Clear();
}

std::string Skill::GetDescription() const
{
    return SkillData->GetDescription(Level);
}

int Skill::HighestLevel() const
{
    // Levels count from 0, so a MaxSkillLevel of 20 makes 19 the highest.
    return SkillsConfig().MaxSkillLevel - 1;
}

LevelledItem::Price Skill::PriceOf(int level) const
{
    return {SkillsConfig().GetSkillsNeededPerLevel(level), SkillsConfig().GetDollarsCostForLevel(level)};
}

} // namespace Tovak
