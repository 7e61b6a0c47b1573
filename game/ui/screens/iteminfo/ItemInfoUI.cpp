/*
 * Fills and drives a panel about one item, in two modes. Init takes an item that the player owns,
 * binds the equip buttons to the caller's callbacks, runs Refresh and opens the panel; InitSimple
 * shows bare item data, without item or slot. Refresh calls the virtual RefreshValues and
 * SetUpgradeButtonAvailable, where derived panels put in their own content, and it runs again
 * after an upgrade or a partial sale. One panel serves one item after another, so an opening has
 * to overwrite what the last one left.
 */
#include "game/ui/screens/iteminfo/ItemInfoUI.h"

#include "engine/content/Fields.h"
#include "engine/scene/WhileAlive.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/ItemData.h"
#include "game/items/owned/LevelledItem.h"
#include "game/online/SaveProgress.h"
#include "game/ui/framework/Show.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/layout/AvailabilityManager.h"
#include "game/ui/screens/inventory/ISellPanelUIService.h"
#include "game/ui/screens/inventory/WeaponSlotUI.h"

namespace Tovak {

using namespace Engine;

void ItemInfoUI::Describe(Fields& f)
{
    f("frameImage", frameImage)("popImage", popImage)("labelText", labelText);
    f("maxLevelReachedLocalizedText", maxLevelReachedLocalizedText)("categoryIconImage", categoryIconImage);
    f("descriptionText", descriptionText)("levelText", levelText)("upgradeSliderText", upgradeSliderText);
    f("upgradeSlider", upgradeSlider)("upgradeCostText", upgradeCostText)("upgradeButton", upgradeButton);
    f("upgradeButtonAvailabilityManager", upgradeButtonAvailabilityManager);
    f("descriptionBottomBg", descriptionBottomBg)("closeButton", closeButton);
    f("backgroundButton", backgroundButton)("equipButton", equipButton)("unequipButton", unequipButton);
    f("starButton", starButton)("starredImage", starredImage)("notStarredImage", notStarredImage);
    f("sellButton", sellButton);
    f("lvlLocalizedString", lvlLocalizedString)("maxLocalizedString", maxLocalizedString);
    transition.Describe(f);
}

// These listeners are added once and read the item and slot members when pressed, so they serve
// whatever item is shown. The equip pair is bound anew by Init.
void ItemInfoUI::OnCreated()
{
    closeButton->AddListenerBeforeFeedbacks(this, &ItemInfoUI::TransitionOut);
    backgroundButton->Clicked.Add(this, &ItemInfoUI::TransitionOut);
    if (upgradeButton)
        upgradeButton->AddListenerBeforeFeedbacks(this, &ItemInfoUI::OnUpgradeButtonHandler);
    if (sellButton)
        sellButton->AddListenerBeforeFeedbacks(this, &ItemInfoUI::OnSellButton);
    if (starButton)
        starButton->AddListenerBeforeFeedbacks(this, &ItemInfoUI::OnStarButton);
}

void ItemInfoUI::Init(WeaponSlotUI* targetUISlot, std::shared_ptr<Item> item, EquipAction EquipItem,
                      UnequipAction UnequipItem, std::function<void()> OnSlotUpdated, Inventory&,
                      bool showEquipButtons)
{
    this->targetUISlot = targetUISlot;
    this->item = std::move(item);
    this->OnSlotUpdated = std::move(OnSlotUpdated);
    // The parameters hide the members of the same names and have been moved from, so from here on
    // the item must be read through this.
    ShowItem(*this->item->ItemData);
    Show(descriptionBottomBg, true);
    Show(sellButton, showEquipButtons);
    Show(starButton, targetUISlot != nullptr);
    BindEquipButtons(std::move(EquipItem), std::move(UnequipItem), showEquipButtons);
    RefreshStar();
    Refresh();
    TransitionIn();
}

// Drops the slot and the item of an earlier Init, so that the star and selling code finds neither.
// Refresh isn't called, since it works on an owned item.
void ItemInfoUI::InitSimple(std::shared_ptr<ItemData> itemData)
{
    targetUISlot = nullptr;
    item.reset();
    ShowItem(*itemData);
    Show(descriptionBottomBg, false);
    Show(starButton, false);
    ShowLevel(0);
    TransitionIn();
}

void ItemInfoUI::ShowItem(const ItemData& itemData)
{
    if (frameImage)
        frameImage->SetSprite(itemData.InfoFrame);
    popImage->SetSprite(Picture(itemData));
    labelText->SetText(itemData.LocalizedName);
    descriptionText->SetText(itemData.LocalizedDescription);
    if (categoryIconImage) {
        const std::shared_ptr<Sprite> category = itemData.CategoryIcon();
        categoryIconImage->SetSprite(category);
        // Alpha 0 hides the icon for an item without a category; 1 must be set again, because an
        // earlier item may have left it at 0.
        categoryIconImage->SetAlpha(category ? 1.0f : 0.0f);
    }
}

std::shared_ptr<Sprite> ItemInfoUI::Picture(const ItemData& itemData) const
{
    return itemData.InventoryIcon;
}

void ItemInfoUI::ShowLevel(int level)
{
    if (levelText)
        levelText->SetText(lvlLocalizedString, {level + 1});
}

// The panel leaves first: what equipping shows comes after it.
void ItemInfoUI::BindEquipButtons(EquipAction EquipItem, UnequipAction UnequipItem, bool shown)
{
    if (!equipButton || !unequipButton)
        return;
    const bool isEquipped = targetUISlot && (targetUISlot->IsEquippedSlotUI() || targetUISlot->IsEquipped());
    Show(equipButton, shown && !isEquipped);
    Show(unequipButton, shown && isEquipped);
    // Without clearing, a press would also run the callbacks bound for the items shown before.
    equipButton->ClearAllListeners();
    unequipButton->ClearAllListeners();
    // The callback is captured by value because the parameter ends with this call; item is the
    // member, read at the press.
    equipButton->AddListenerAfterFeedbacks(this, [this, EquipItem] {
        TransitionOut();
        if (EquipItem)
            EquipItem(item, nullptr);
    });
    unequipButton->AddListenerAfterFeedbacks(this, [this, UnequipItem] {
        TransitionOut();
        RefreshSlot();
        if (UnequipItem)
            UnequipItem(item);
    });
}

void ItemInfoUI::Refresh()
{
    RefreshValues();
    SetUpgradeButtonAvailable();
    SetSellButtonAvailable();
}

void ItemInfoUI::RefreshSlot()
{
    if (targetUISlot)
        targetUISlot->Refresh();
}

// Upgrades

void ItemInfoUI::SetUpgradeButtonAvailable()
{
    const auto* levelled = dynamic_cast<const LevelledItem*>(item.get());
    // A panel that has the availability manager must also have the upgrade slider and both texts,
    // which ShowUpgrade uses without asking.
    if (!levelled || !upgradeButtonAvailabilityManager)
        return;
    ShowLevel(levelled->Level);
    ShowUpgrade(*levelled);
    upgradeButtonAvailabilityManager->SetAvailable(levelled->CanUpgrade());
}

void ItemInfoUI::ShowUpgrade(const LevelledItem& levelled)
{
    // At the top there is no next level to price, so the bar is full and both texts are fixed.
    if (levelled.Level >= levelled.HighestLevel()) {
        upgradeSlider->SetValue(1);
        upgradeSliderText->SetText(maxLevelReachedLocalizedText);
        upgradeCostText->SetText(maxLocalizedString);
        return;
    }
    const LevelledItem::Price price = levelled.PriceOf(levelled.Level + 1);
    const auto owned = static_cast<float>(levelled.Quantity());
    // With 3 copies owned and a price of 4 the bar stands at 0.75 and the text is 3/4; with 6
    // owned the bar is held at 1, but the text is 6/4. A price of no copies gives a full bar and
    // avoids a division by zero.
    upgradeSlider->SetValue(price.copies > 0 ? Clamp01(owned / static_cast<float>(price.copies)) : 1);
    upgradeSliderText->SetText(std::to_string(levelled.Quantity()) + "/" + std::to_string(price.copies));
    if (price.dollars > 0)
        upgradeCostText->SetText(std::to_string(price.dollars));
    else
        upgradeCostText->SetText(maxLocalizedString);
}

void ItemInfoUI::OnUpgradeButtonHandler()
{
    // The level must rise first, since the slot and the panel are both redrawn from the item.
    // Saving comes last, after the caller's callback.
    item->LevelUp(true);
    RefreshSlot();
    Refresh();
    if (OnSlotUpdated)
        OnSlotUpdated();
    SaveProgress();
}

// The star

void ItemInfoUI::OnStarButton()
{
    if (targetUISlot)
        targetUISlot->ToggleStar();
    RefreshStar();
}

void ItemInfoUI::RefreshStar()
{
    const bool isStarred = targetUISlot && targetUISlot->IsStarred();
    Show(starredImage, isStarred);
    Show(notStarredImage, !isStarred);
}

// Selling

void ItemInfoUI::SetSellButtonAvailable()
{
    if (sellButton)
        sellButton->SetButtonInteractable(targetUISlot && item->Quantity() > 0 &&
                                          !targetUISlot->IsEquippedSlotUI() && !targetUISlot->IsEquipped());
}

void ItemInfoUI::OnSellButton()
{
    if (item && item->ItemData && item->Quantity() > 0)
        Service<ISellPanelUIService>().Show(item, WhileAlive(*this, &ItemInfoUI::OnSellPanelClosed));
}

void ItemInfoUI::OnSellPanelClosed(bool soldAll)
{
    // After a partial sale the panel stays and is redrawn, since the quantity feeds the upgrade
    // bar and the sell button.
    if (soldAll)
        TransitionOut();
    else
        Refresh();
}

void ItemInfoUI::TransitionIn()
{
    closeButton->SetButtonInteractable(true);
    transition.Open();
}

void ItemInfoUI::TransitionOut()
{
    transition.Close();
}

} // namespace Tovak
