/*
 * Fills a track with one icon per upgrade level and places each by the player level it requires. A
 * solo track runs through the levels of one upgrade; a shared one first sorts the levels of
 * several upgrades with InOrder and then counts up each upgrade's level as it recurs. Both end in
 * AddIcon, which adds to the icons already there, so a track is to be filled once. Refresh then
 * keeps the bar and the icons up to date.
 */
#include "game/ui/screens/upgrades/UpgradeListingElement.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/progress/IPlayerLevelService.h"
#include "game/items/progress/UpgradeData.h"

#include <map>

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<UpgradeListingElement> registration("UpgradeListingElement");

IPlayerLevelService& Levels()
{
    return Service<IPlayerLevelService>();
}

// By the place that each level names in Orders.
std::vector<std::shared_ptr<UpgradeData>> InOrder(const std::vector<std::shared_ptr<UpgradeData>>& upgrades)
{
    // Places run from 0 to the sum of all levels less one. With Orders {0, 2} for a two-level
    // upgrade A and {1} for a one-level B, there are 3 steps and the result is A, B, A.
    int steps = 0;
    for (const auto& upgrade : upgrades)
        steps += upgrade->HighestLevel();
    std::vector<std::shared_ptr<UpgradeData>> ordered;
    for (int place = 0; place < steps; ++place) {
        // If two upgrades name the same place, the first in the list gets it.
        const auto found = std::find_if(upgrades.begin(), upgrades.end(), [place](const auto& upgrade) {
            return std::find(upgrade->Orders.begin(), upgrade->Orders.end(), place) != upgrade->Orders.end();
        });
        if (found != upgrades.end())
            ordered.push_back(*found);
    }
    // A place that nobody names is left out and logged; the rest of the track is still built.
    if (static_cast<int>(ordered.size()) != steps)
        Log::Error("Missmatch between orders upgrade orders!");
    return ordered;
}

} // namespace

void UpgradeListingElement::Describe(Fields& f)
{
    f("UpgradeGUID", upgradeGUID)("parentTransform", parentTransform)("progressBar", progressBar);
    f("progressBarFrontImage", progressBarFrontImage)("upgradeIconPrefab", upgradeIconPrefab);
}

void UpgradeListingElement::InitSolo(std::shared_ptr<UpgradeData> upgrade,
                                     UpgradeIconUI::Selected OnUpgradeIconClicked)
{
    progressBarFrontImage->SetSprite(upgrade->GetSlotSprite(0));
    for (int level = 1; level <= upgrade->HighestLevel(); ++level)
        AddIcon(upgrade, level, OnUpgradeIconClicked);
}

void UpgradeListingElement::InitMultipleUpgrades(const std::vector<std::shared_ptr<UpgradeData>>& upgrades,
                                                 std::shared_ptr<Sprite> slotSprite,
                                                 UpgradeIconUI::Selected OnUpgradeClicked)
{
    progressBarFrontImage->SetSprite(std::move(slotSprite));
    std::map<int, int> levels; // reached so far, by GUID
    // An upgrade's first appearance stands for level 1, its second for level 2, so A, B, A gives
    // A1, B1, A2. Appearances beyond its highest level get no icon.
    for (const auto& upgrade : InOrder(upgrades))
        if (const int level = ++levels[upgrade->GUID]; level <= upgrade->HighestLevel())
            AddIcon(upgrade, level, OnUpgradeClicked);
}

void UpgradeListingElement::AddIcon(std::shared_ptr<UpgradeData> upgrade, int targetLevel,
                                    UpgradeIconUI::Selected OnClicked)
{
    auto& icon = *upgradeIconPrefab->Instantiate(&parentTransform->Object()).Find<UpgradeIconUI>();
    // Levels count from 1 and requirements from 0. The index isn't checked, so each level needs
    // its entry.
    const int minLevel = upgrade->UnlockRequirments[static_cast<size_t>(targetLevel - 1)].MinLevel;
    icon.Object().SetName("Step" + std::to_string(upgradeIcons.size() + 1));
    Rect& rect = *icon.Find<Rect>();
    // On a track 1000 high with 50 player levels, a MinLevel of 11 lands at 1000 * 10 / 50 = 200,
    // and a MinLevel of 1 at 0.
    rect.SetAnchoredPosition(
        {rect.AnchoredPosition().x, parentTransform->Size().y * static_cast<float>(minLevel - 1) /
                                        static_cast<float>(Levels().GetLevelCount())});
    icon.Init(std::move(upgrade), targetLevel, std::move(OnClicked));
    upgradeIcons.emplace_back(&icon);
}

void UpgradeListingElement::DeselectAllExcept(int upgradeGUID, int targetLevel)
{
    for (const auto& icon : upgradeIcons)
        icon->DeselectExcept(upgradeGUID, targetLevel);
}

void UpgradeListingElement::Refresh()
{
    // The bar doesn't subtract one as the icons do: at level 11 of 50 it shows 0.22, a little past
    // the icon at 0.2.
    progressBar->SetValue(static_cast<float>(Levels().GetCurrentLevel()) /
                          static_cast<float>(Levels().GetLevelCount()));
    for (const auto& icon : upgradeIcons)
        icon->Refresh();
}

} // namespace Tovak
