/*
 * Decides when an upgrade's next level can be had, takes the payment, and supplies the texts and
 * sprites of each level. CanLevel tests one row of UnlockRequirments, GetState turns its answers
 * into what a screen shows, and LevelUpgrade does the step and tells listeners. Init, to be called
 * once the full list exists, links an upgrade to those that it requires, so that their levelling
 * is passed on.
 */
#include "game/items/progress/UpgradeData.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/progress/IPlayerLevelService.h"

#include <cmath>

namespace Tovak {

namespace {

// The entry of a level, counted from 1.
template <class T> T EntryOf(const std::vector<T>& entries, int level)
{
    // Must come before the clamp, whose upper bound would be -1 for an empty list.
    if (entries.empty())
        return T{};
    // With three entries level 2 takes the second, level 5 the last and level 0 the first.
    return entries[static_cast<size_t>(std::clamp(level - 1, 0, static_cast<int>(entries.size()) - 1))];
}

} // namespace

Engine::LocalizedText UpgradeData::GetLocalizedLabel(int targetLevel) const
{
    return EntryOf(LocalizedLabels, targetLevel);
}

Engine::LocalizedText UpgradeData::GetLocalizedDescription(int level) const
{
    return EntryOf(LocalizedDescriptions, level);
}

std::string UpgradeData::GetDescriptionText(int level) const
{
    return GetLocalizedDescription(level).Get({GetValueText(level, false)});
}

std::string UpgradeData::GetValueText(int level, bool addSign) const
{
    // A Value of 0.05 at level 3 shows as 15; rounding keeps a product just below a whole number
    // from losing one.
    const float percentage = Value * static_cast<float>(level) * 100;
    return (addSign ? "+" : "") + std::to_string(static_cast<int>(std::nearbyint(percentage))) + Suffix;
}

std::shared_ptr<Engine::Sprite> UpgradeData::GetIconSprite(int level) const
{
    return EntryOf(IconSprites, level);
}

std::shared_ptr<Engine::Sprite> UpgradeData::GetSlotSprite(int level) const
{
    return EntryOf(SlotSprites, level);
}

std::shared_ptr<Engine::Sprite> UpgradeData::GetPanelSprite(int level) const
{
    return EntryOf(PanelSprites, level);
}

bool UpgradeData::CanLevel(int targetLevel, const All& allUpgrades, bool checkDollars) const
{
    // Just the next level qualifies: at level 2 that is 3, and its row has index 2. The bound
    // keeps that index inside the list.
    if (targetLevel != level + 1 || targetLevel > HighestLevel())
        return false;
    const UnlockRequirment& needs = UnlockRequirments[static_cast<size_t>(level)];
    if (Service<IPlayerLevelService>().GetCurrentLevel() < needs.MinLevel)
        return false;
    if (checkDollars && !Service<IResourcesService>().HasEnoughDollars(needs.Dollars))
        return false;
    return std::all_of(needs.RequiredUpgradePairs.begin(), needs.RequiredUpgradePairs.end(),
                       [&allUpgrades](const RequiredUpgradePair& pair) {
                           // The level is read from the entry in allUpgrades, not from the pair's
                           // own object; a required upgrade that is absent from the list counts as
                           // not met.
                           const auto required = Find(allUpgrades, pair.UpgradeData->GUID);
                           return required && required->level >= pair.Level;
                       });
}

UpgradeStateType UpgradeData::GetState(int targetLevel, const All& allUpgrades) const
{
    if (level >= targetLevel)
        return UpgradeStateType::UNLOCKED;
    // Tested with the price first, then without it: the second pass tells a lack of dollars from
    // the other reasons. At level 2 a target of 4 is LOCKED, however rich the player.
    if (CanLevel(targetLevel, allUpgrades, true))
        return UpgradeStateType::CAN_UNLOCK;
    return CanLevel(targetLevel, allUpgrades, false) ? UpgradeStateType::CAN_UNLOCK_NO_DOLLARS
                                                     : UpgradeStateType::LOCKED;
}

bool UpgradeData::LevelUpgrade(bool useRequirmentsAndCharge)
{
    // MinLevel and the required upgrades are left to CanLevel; this part tests the highest level
    // and the price.
    if (useRequirmentsAndCharge) {
        if (level >= HighestLevel())
            return false;
        const int price = UnlockRequirments[static_cast<size_t>(level)].Dollars;
        if (!Service<IResourcesService>().TryPayWithDollars(price))
            return false;
    }
    ++level;
    // Comes after the step, so that listeners read the new level.
    OnLeveled(*this);
    if (useRequirmentsAndCharge)
        Service<IStatsService>().Report(StatKey::UPGRADE_BOUGHT, 1);
    return true;
}

void UpgradeData::Init(const All& allUpgrades)
{
    for (const UnlockRequirment& needs : UnlockRequirments)
        for (const RequiredUpgradePair& pair : needs.RequiredUpgradePairs)
            if (const auto required = Find(allUpgrades, pair.UpgradeData->GUID))
                required->OnLeveled.Add(this, &UpgradeData::OnRequiredUpgradeLeveledHandler);
}

std::shared_ptr<UpgradeData> UpgradeData::Find(const All& upgrades, int guid)
{
    const auto found = std::find_if(upgrades.begin(), upgrades.end(),
                                    [guid](const auto& upgrade) { return upgrade->GUID == guid; });
    return found == upgrades.end() ? nullptr : *found;
}

void UpgradeData::Describe(Engine::Fields& f)
{
    f("GUID", GUID)("Suffix", Suffix)("LocalizedLabels", LocalizedLabels);
    f("LocalizedDescriptions", LocalizedDescriptions)("IconSprites", IconSprites)("SlotSprites", SlotSprites);
    f("PanelSprites", PanelSprites)("ListingType", ListingType)("Orders", Orders);
    f("UnlockRequirments", UnlockRequirments)("Value", Value)("DontShowNotifications", DontShowNotifications);
    f.Check(GUID != 0, "GUID", "the upgrade's own number");
}

void UpgradeData::UnlockRequirment::Describe(Engine::Fields& f)
{
    f("MinLevel", MinLevel)("Dollars", Dollars)("RequiredUpgradePairs", RequiredUpgradePairs);
    f.Check(Dollars >= 0, "Dollars", "0 dollars or more");
}

void UpgradeData::RequiredUpgradePair::Describe(Engine::Fields& f)
{
    f("Level", Level)("UpgradeData", UpgradeData);
    // CanLevel and Init read its GUID without testing for null and so rely on this.
    f.Check(UpgradeData != nullptr, "UpgradeData", "the name of an upgrade");
}

} // namespace Tovak
