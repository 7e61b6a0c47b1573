// The weapon in hand, ammunition and skills.

#include "game/items/inventory/Inventory.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/RangedWeaponsExtendedDamageDB.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/Skill.h"
#include "game/items/weapons/BulletManager.h"
#include "game/items/weapons/LiveWeaponRecord.h"

#include <algorithm>
#include <cmath>

namespace Tovak {

bool Inventory::SetActiveWeapon(int slotIndex, bool ignoreActiveState, bool setDefaultIfSame)
{
    // The index is tested first, so a bad one is logged and returns false without touching the
    // vector.
    return IsWeaponSlotIndex(slotIndex) && SetActiveWeapon(equipedWeaponSlots[static_cast<size_t>(slotIndex)],
                                                           ignoreActiveState, setDefaultIfSame);
}

// Refuses, changing nothing, when the slot is missing or empty, its record can't be used, or the
// inventory is inactive and ignoreActiveState is false. Otherwise it turns the old record off,
// makes the slot active, turns the new record on, sets up the animator and tells the listeners.
// Choosing the same slot again without setDefaultIfSame goes the whole way too, so its record is
// turned off and on.
bool Inventory::SetActiveWeapon(std::shared_ptr<EquipedWeaponSlot> targetSlot, bool ignoreActiveState,
                                bool setDefaultIfSame)
{
    // The weapon is tested before the record is used: a slot that holds a weapon must have a
    // record by now, as Record() isn't tested here.
    if (!targetSlot || !(ignoreActiveState || isActive) || !targetSlot->weapon ||
        !targetSlot->Record()->CanBeUsed())
        return false;
    // Slot 0 is left out of this case. The call below passes setDefaultIfSame again, and with slot
    // 0 already in hand it would otherwise call itself without end.
    if (targetSlot == activeWeaponSlot && setDefaultIfSame && targetSlot != equipedWeaponSlots.front())
        return SetActiveWeapon(0, true, true);
    if (activeWeaponSlot && activeWeaponSlot->Record()) {
        activeWeaponSlot->Record()->Disable();
        activeWeaponSlot->Record()->DisableRender();
    }
    activeWeaponSlot = targetSlot;
    targetSlot->Record()->Enable();
    targetSlot->Record()->EnableRender();
    // This copy keeps the weapon alive while listeners run, even if one of them empties the slot.
    // They are told last, so ActiveWeapon already gives them the new record.
    const std::shared_ptr<Weapon> weapon = targetSlot->weapon;
    SetupAnimator(*weapon);
    OnWeaponEquiped(*weapon);
    OnActiveWeaponChanged(targetSlot->Index);
    return true;
}

void Inventory::SetupAnimator(const Weapon& weapon)
{
    const auto& hero = heroEquippedSlot->hero;
    if (!hero)
        return;
    // Searched for when first needed and then kept. As long as none is found, each call searches
    // again.
    if (!animator)
        animator = FindInChildren<Engine::Animator>();
    if (!animator)
        return;
    const WeaponData& data = *weapon.WeaponData;
    // A hero without a controller for this sub-type leaves the animator with the one it has.
    if (auto controller = hero->HeroData->GetOverrideController(data.SubType))
        animator->SetController(std::move(controller));
    animator->SetBool("Ranged", data.weaponType == WeaponType::RANGED);
    animator->Advance(GetWorld().GetTime().Delta()); // the new pose counts at once
}

// Null until a weapon is first taken in hand, and again after MakeEquipSlots has cleared the
// active slot.
LiveWeaponRecord* Inventory::ActiveWeapon() const
{
    return activeWeaponSlot ? activeWeaponSlot->Record() : nullptr;
}

// The weapon stays in hand as long as its record can be used. With a spent weapon, or none, slot 0
// is chosen even while the inventory is inactive.
bool Inventory::OnFinishAttack()
{
    if (ActiveWeapon() && ActiveWeapon()->CanBeUsed())
        return false;
    SetActiveWeapon(0, true, true);
    return true;
}

bool Inventory::AttemptWeaponSwap()
{
    const int scheduled = GetScheduledSwapIndex();
    if (scheduled == -1)
        return false;
    // The swap ignores the active state. The index is cleared afterwards whether or not the swap
    // was accepted, so a refused one isn't tried again, and the result only tells that something
    // was scheduled.
    SetActiveWeapon(scheduled, true, false);
    SetScheduledSwapIndex(-1);
    return true;
}

bool Inventory::TryReload()
{
    LiveWeaponRecord* const weapon = ActiveWeapon();
    return weapon && weapon->StartReload(inventoryAudioSource.Get());
}

float Inventory::GetRandom()
{
    return GetWorld().GetRandom().Unit();
}

float Inventory::GetCurrentWeaponRange() const
{
    const LiveWeaponRecord* const weapon = ActiveWeapon();
    return weapon ? GetWeaponRange(*weapon->Weapon) : 0;
}

float Inventory::GetWeaponRange(const Weapon& weapon) const
{
    const WeaponData& data = *weapon.WeaponData;
    // Unarmed and melee weapons get their plain range, without the bonus or the multiplier.
    if (data.SubType == WeaponSubType::UNARMED || data.SubType == WeaponSubType::MELEE)
        return data.range;
    const auto* bonusManager = Find<IBonusManager>();
    const float bonus = bonusManager ? bonusManager->GetBonus(BonusType::WEAPON_RANGE) : 0;
    float rangeMultiplier = 1, damageMultiplier = 1;
    Service<IItemsService>().RangedWeaponsExtendedDamageDB().GetMultipliers(data.SubType, rangeMultiplier,
                                                                            damageMultiplier);
    // The bonus is a fraction of the base range and the multiplier applies to the sum: range 20,
    // bonus 0.1 and multiplier 1.5 give (20 + 2) * 1.5 = 33. The damage multiplier is fetched by
    // the same call but plays no part here.
    return (data.range + data.range * bonus) * rangeMultiplier;
}

void Inventory::InitBullets(const std::vector<WeaponSubType>& types)
{
    const auto& weapons = Service<IItemsService>().WeaponsDB();
    // The old managers are dropped, so calling this again starts from fresh ones with the bullet
    // data of the given types.
    bulletManagers.clear();
    for (const WeaponSubType type : types) {
        bulletManagers.push_back(std::make_shared<BulletManager>());
        bulletManagers.back()->Setup(weapons.GetBulletData(type), StartMagCount());
    }
}

void Inventory::ResetBullets()
{
    // The start count is worked out anew, so a bonus that changed since InitBullets takes effect
    // here.
    for (const auto& bullets : bulletManagers)
        bullets->ResetBullets(StartMagCount());
}

// A bonus of 1.5 gives 1 + 2, not 2.5 rounded.
int Inventory::StartMagCount() const
{
    const auto* bonusManager = Find<IBonusManager>();
    const float bonus = bonusManager ? bonusManager->GetBonus(BonusType::MAX_START_AMMO) : 0;
    // In the default rounding mode nearbyint takes halves to the even number: a bonus of 0.5 gives
    // 1 + 0, and 2.5 gives 1 + 2. Without a bonus manager the result is 1.
    return 1 + static_cast<int>(std::nearbyint(bonus));
}

std::shared_ptr<IBulletManager> Inventory::GetBulletManager(WeaponSubType subType) const
{
    // The first match wins. Sub-types that weren't given to InitBullets have no manager, so
    // callers must expect null.
    for (const auto& bullets : bulletManagers)
        if (bullets->SubType() == subType)
            return bullets;
    return nullptr;
}

void Inventory::AddBulletsToAll(float percentage, bool useTotal)
{
    for (const auto& bullets : bulletManagers)
        bullets->AddBullets(percentage, useTotal);
}

void Inventory::OnBulletsPicked(WeaponSubType subType, float percentage)
{
    if (const auto bullets = GetBulletManager(subType))
        bullets->AddBullets(percentage, false);
}

// Differs from OnBulletsPicked only in passing useTotal as true. A sub-type without a manager is
// ignored.
void Inventory::AddBulletsFromMaxPerc(WeaponSubType subType, float percentage)
{
    if (const auto bullets = GetBulletManager(subType))
        bullets->AddBullets(percentage, true);
}

std::shared_ptr<Skill> Inventory::SkillAt(int index) const
{
    // A negative index turns into a huge unsigned number, so the one comparison below rejects it
    // along with those past the end.
    const auto slot = static_cast<size_t>(index);
    return slot < equipedSkillSlots.size() ? equipedSkillSlots[slot]->skill : nullptr;
}

bool Inventory::ActivateSkill(int index, bool ignoreCooldown)
{
    const std::shared_ptr<Skill> skill = SkillAt(index);
    // While a tick is run again the skill is still asked to activate, but gets no audio source.
    Engine::AudioSource* const audioSource = IsToldNow() ? inventoryAudioSource.Get() : nullptr;
    return skill && skill->ActivateSkill(Object(), audioSource, ignoreCooldown);
}

bool Inventory::CanUseSkill(int index) const
{
    const std::shared_ptr<Skill> skill = SkillAt(index);
    // Unlike ActivateSkill, this also asks whether the inventory is active.
    return isActive && skill && skill->CanBeUsed();
}

void Inventory::EquipSkillWeapon(std::shared_ptr<Weapon> weapon)
{
    // Lies past the ordinary weapon slots: with the 2 skill and 4 weapon slots of MakeEquipSlots
    // it is 6, while those use 0 to 3.
    const auto index = static_cast<int>(equipedSkillSlots.size() + equipedWeaponSlots.size());
    auto slot = std::make_shared<EquipedWeaponSlot>(WeaponSubType::NONE, index, *this,
                                                    EquipedWeaponSlot::TimerHandles());
    slot->EquipItem(std::move(weapon));
    equipedSkillWeapons.push_back(std::move(slot));
}

void Inventory::UnequipSkillWeapon(const WeaponData& weaponData)
{
    const auto found =
        std::find_if(equipedSkillWeapons.begin(), equipedSkillWeapons.end(), [&weaponData](const auto& slot) {
            return slot->weapon && slot->weapon->WeaponData->guid == weaponData.guid;
        });
    if (found == equipedSkillWeapons.end())
        return;
    // A copy, not a reference into the vector: it keeps the slot alive while it is emptied, and
    // std::erase compares with it while moving the elements.
    const std::shared_ptr<EquipedWeaponSlot> slot = *found;
    slot->UnequipItem();
    std::erase(equipedSkillWeapons, slot);
}

void Inventory::SetActiveSkillWeapon(uint16_t weaponGUID)
{
    // Emptied slots go first, because the loop below reads each slot's weapon without testing it.
    std::erase_if(equipedSkillWeapons, [](const auto& slot) { return !slot->weapon; });
    // Searched from the back, so of two weapons with the same guid the one equipped last is
    // chosen. If none matches, the previous active slot stays and an error is logged.
    for (auto slot = equipedSkillWeapons.rbegin(); slot != equipedSkillWeapons.rend(); ++slot)
        if ((*slot)->weapon->WeaponData->guid == weaponGUID) {
            activeSkillWeaponSlot = *slot;
            return;
        }
    Engine::Log::Error("Couldn't locate skill weapon!");
}

LiveWeaponRecord* Inventory::ActiveSkillWeaponRecord() const
{
    return activeSkillWeaponSlot ? activeSkillWeaponSlot->Record() : nullptr;
}

} // namespace Tovak
