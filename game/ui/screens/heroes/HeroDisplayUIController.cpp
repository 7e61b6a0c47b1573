/*
 * Shows one hero with his preview, level, cards and bonuses, and handles the buttons that unlock,
 * upgrade, equip and unequip him. OnCreated builds the mannequin whose texture fills rawImage;
 * Init, which must run before Refresh, finds the inventory, makes the bonus rows and binds the
 * buttons. Refresh rereads the inventory and branches to ShowOwned or ShowLocked. Upgrading and
 * unlocking change the data, refresh and save, whereas equipping leaves the redraw to the slot's
 * OnOccupied event.
 */
#include "game/ui/screens/heroes/HeroDisplayUIController.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Slider.h"
#include "game/combat/looks/MannequinViewManager.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/ItemProgressionConfig.h"
#include "game/items/data/UnlockRequirement.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/inventory/PlayerInventory.h"
#include "game/items/owned/Hero.h"
#include "game/liveops/shop/CurrencyData.h"
#include "game/online/ISaveService.h"
#include "game/ui/framework/bonuses/BonusHeroUIElement.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/layout/AvailabilityManager.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/screens/heroes/HeroUnlockRequirmentUIController.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<HeroDisplayUIController> registration("HeroDisplayUIController");

// Levels count from 0, so -1 cannot be mistaken for the level of a hero the player has.
constexpr int NotOwned = -1;
constexpr float BetweenMannequins = 100;

void Save()
{
    Service<ISaveService>().Save();
}

} // namespace

void HeroDisplayUIController::Describe(Fields& f)
{
    f("index", index)("heroData", heroData)("expCardData", expCardData);
    f("nameText", nameText)("levelText", levelText)("progressText", progressText);
    f("upgradeLabeltText", upgradeLabeltText)("upgradeCostText", upgradeCostText);
    f("rawImage", rawImage)("progressBar", progressBar)("bonusesParent", bonusesParent);
    f("bonusUIPrefab", bonusUIPrefab)("bonusDisplayAvailabilityManager", bonusDisplayAvailabilityManager);
    f("upgradesParent", upgradesParent)("upgradeMax", upgradeMax);
    f("unlockRequirementController", unlockRequirementController);
    f("upgradeButton", upgradeButton)("unlockButton", unlockButton);
    f("equipButton", equipButton)("unequipButton", unequipButton);
    f("upgradeLabelLocalizedString", upgradeLabelLocalizedString);
    f("levelLocalizedString", levelLocalizedString)("maxLocalizedString", maxLocalizedString);
    f("inviteQuestion", inviteQuestion);
    f("mannequinViewPrefab", mannequinViewPrefab);
}

void HeroDisplayUIController::OnCreated()
{
    if (!heroData)
        return;
    // The index sets the previews apart in the world: 0 stands at x 0, 1 at x 100, 2 at x 200.
    // Displays that share an index would put their mannequins in the same place.
    SceneObject& preview = mannequinViewPrefab->Instantiate(
        Vec3(BetweenMannequins * static_cast<float>(index), 0, 0), NoRotation);
    preview.Persist(); // the map may change meanwhile
    mannequin = preview.Find<MannequinViewManager>();
    const Vec2 size = rawImage->GetRect().Size();
    rawImage->SetTexture(mannequin->Init(size.x, size.y, heroData));
    ShowMannequin(false);
}

// Other heroes may have been paid for since.
void HeroDisplayUIController::OnEnabled()
{
    if (inventory)
        Refresh();
}

void HeroDisplayUIController::OnDisabled()
{
    ShowMannequin(false);
}

void HeroDisplayUIController::OnDestroyed()
{
    // The preview is a separate, persistent object that does not go with this display, so it has
    // to be destroyed here.
    if (mannequin)
        mannequin->Object().Destroy();
}

void HeroDisplayUIController::ShowMannequin(bool shown)
{
    if (mannequin)
        mannequin->Object().SetActive(shown);
}

void HeroDisplayUIController::Init()
{
    if (!heroData) {
        // A display without a hero removes itself; the heroes screen drops such entries from its
        // list after calling Init.
        Object().Destroy();
        return;
    }
    inventory = Service<IMasterManagerService>().Dazu()->Find<PlayerInventory>();
    for (const HeroData::HeroBonus& bonus : heroData->BonusList) {
        auto& element = *bonusUIPrefab->Instantiate(bonusesParent.Get()).Find<BonusHeroUIElement>();
        element.Init(bonus, NotOwned);
        bonusElements.emplace_back(element);
    }
    BindButtons();
}

void HeroDisplayUIController::BindButtons()
{
    upgradeButton->AddListenerBeforeFeedbacks(this, &HeroDisplayUIController::OnUpgrade);
    unlockButton->AddListenerBeforeFeedbacks(this, &HeroDisplayUIController::OnUnlock);
    equipButton->AddListenerBeforeFeedbacks(this, &HeroDisplayUIController::OnEquip);
    unequipButton->AddListenerBeforeFeedbacks(this, &HeroDisplayUIController::OnUnequip);
}

// The inventory gets another one when it begins anew.
void HeroDisplayUIController::FollowHeroSlot()
{
    auto& changes = inventory->HeroEquippedSlot()->OnOccupied;
    // Removing first keeps a single subscription while the slot is still the same, however often
    // Refresh runs.
    changes.Remove(this, &HeroDisplayUIController::OnHeroSlotOccupied);
    changes.Add(this, &HeroDisplayUIController::OnHeroSlotOccupied);
}

bool HeroDisplayUIController::IsEquipped() const
{
    const auto& equipped = inventory->HeroEquippedSlot()->hero;
    return equipped && equipped->HeroData == heroData;
}

void HeroDisplayUIController::Refresh()
{
    FollowHeroSlot();
    ShowMannequin(Object().IsActive());
    expItem = inventory->GetItem(expCardData.get());
    // A null result is what marks the hero as locked for the rest of the class.
    hero = std::dynamic_pointer_cast<Hero>(inventory->GetItem(heroData.get()));
    nameText->SetText(heroData->LocalizedName);

    const bool isOwned = hero != nullptr;
    bonusDisplayAvailabilityManager->SetAvailable(isOwned);
    upgradesParent->SetActive(isOwned);
    unlockButton->Object().SetActive(!isOwned);
    unlockRequirementController->Object().SetActive(!isOwned);
    equipButton->Object().SetActive(isOwned && !IsEquipped());
    unequipButton->Object().SetActive(isOwned && IsEquipped());
    const auto& levels = Service<IItemsService>().HeroProgressionConfig();
    if (isOwned)
        ShowOwned(levels);
    else
        ShowLocked(levels);
    for (const auto& element : bonusElements)
        element->Refresh(isOwned ? hero->Level : NotOwned);
}

void HeroDisplayUIController::ShowLocked(const ItemProgressionConfig& levels)
{
    levelText->SetText(levelLocalizedString, {1});
    // This is the same entry that an owned hero of level 0 needs for his next level, since
    // ShowOwned reads Level + 1.
    ShowCards(levels.CardsCostPerLevel.at(1));
    const auto& requirement = heroData->UnlockRequirement;
    // Without a requirement the button stays off, and the requirement panel's Init returns without
    // changing anything.
    unlockButton->SetButtonInteractable(requirement && requirement->CanUnlock());
    unlockRequirementController->Init(requirement.get());
}

void HeroDisplayUIController::ShowOwned(const ItemProgressionConfig& levels)
{
    upgradeLabeltText->SetText(upgradeLabelLocalizedString);
    levelText->SetText(levelLocalizedString, {hero->Level + 1});
    // Level is zero-based while MaxLevel counts as the player sees it: with a MaxLevel of 10,
    // level 9 is shown as 10 and is the highest. Below that the tables are read at Level + 1, so
    // level 3 takes entry 4, and at() throws if a table is too short.
    const bool isHighest = hero->Level + 1 >= levels.MaxLevel;
    if (isHighest) {
        progressBar->SetValue(1);
        progressText->SetText(maxLocalizedString);
    } else {
        const auto next = static_cast<size_t>(hero->Level + 1);
        ShowCards(levels.CardsCostPerLevel.at(next));
        upgradeCostText->SetText(std::to_string(levels.DollarCostPerLevel.at(next)));
    }
    upgradeCostText->Object().SetActive(!isHighest);
    upgradeMax->SetActive(isHighest);
    upgradeButton->Find<AvailabilityManager>()->SetAvailable(hero->CanUpgrade());
    unequipButton->SetButtonInteractable(!heroData->IsDefault);
}

void HeroDisplayUIController::ShowCards(int needed)
{
    const int cards = expItem ? expItem->Quantity() : 0;
    progressText->SetText(std::to_string(cards) + "/" + std::to_string(needed));
    // With 3 cards of 12 the bar gets 0.25. A need of zero or less fills the bar and avoids a
    // division by zero.
    progressBar->SetValue(needed > 0 ? static_cast<float>(cards) / static_cast<float>(needed) : 1);
}

void HeroDisplayUIController::OnUpgrade()
{
    // The button shows the state of the last Refresh, so the condition is tested again at the
    // click.
    if (!hero || !hero->CanUpgrade())
        return;
    hero->LevelUp(true);
    Refresh();
    Save();
}

void HeroDisplayUIController::OnUnlock()
{
    if (hero)
        return;
    auto& panel = Service<IConfirmUIPanelService>();
    const auto confirmed = [this] { OnUnlockConfirmed(); };
    // A currency requirement brings its own question, which takes the name and the amount; any
    // other gets the invitation, which takes only the name. A dynamic_cast of a null pointer gives
    // null, so a hero without a requirement also ends up with the invitation.
    if (const auto* price = dynamic_cast<CurrencyUnlockRequirment*>(heroData->UnlockRequirement.get()))
        panel.Ask(price->currencyData->BuyQuestion, {heroData->LocalizedName.Get(), price->amount},
                  confirmed);
    else
        panel.Ask(inviteQuestion, {heroData->LocalizedName.Get()}, confirmed);
}

void HeroDisplayUIController::OnUnlockConfirmed()
{
    // The order matters: Unlock runs only while the hero is missing and has a requirement, and he
    // is added only if it returns true. Ownership is tested again because time has passed since
    // the question was asked.
    if (hero || !heroData->UnlockRequirement || !heroData->UnlockRequirement->Unlock())
        return;
    inventory->AddHero(heroData, 0, 0);
    Refresh();
    Save();
}

void HeroDisplayUIController::OnEquip()
{
    if (!hero)
        return;
    inventory->HeroEquippedSlot()->EquipItem(hero);
    inventory->OnAfterEquipHero();
    Save();
}

void HeroDisplayUIController::OnUnequip()
{
    inventory->UnequipHero();
    Save();
}

} // namespace Tovak
