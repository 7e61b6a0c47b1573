/*
 * Draws one inventory entry and keeps its star, badge and availability up to date. Init and
 * AssignTargetSlot set the entry, and Refresh chooses between the item's picture and the empty
 * one. A widget may be given one entry after another, so both pictures have to set or hide
 * whatever the other leaves behind. Availability decides the look and, through isNotInteractable,
 * whether a finger can use the widget. Notifications are followed only while the widget is
 * enabled.
 */
#include "game/ui/screens/inventory/WeaponSlotUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/badges/INotificationService.h"
#include "game/items/IItemsService.h"
#include "game/items/data/SkinData.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Skin.h"
#include "game/ui/framework/Show.h"
#include "game/ui/framework/badges/NotificationIconUI.h"
#include "game/ui/framework/layout/AvailabilityManager.h"
#include "game/ui/screens/inventory/ConversionController.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<WeaponSlotUI> registration("WeaponSlotUI");

} // namespace

void WeaponSlotUI::Describe(Fields& f)
{
    BaseWeaponSlotUI::Describe(f);
    f("infoParent", infoParent)("equippedFrame", equippedFrame)("graySlotImage", graySlotImage);
    f("levelProgressionSlider", levelProgressionSlider)("levelText", levelText)("nameText", nameText);
    f("quantityLevelProgressionText", quantityLevelProgressionText)("slotFrameImage", slotFrameImage);
    f("emptyFrameSprite", emptyFrameSprite)("categoryIconImage", categoryIconImage);
    f("notificationIconUI", notificationIconUI)("availabilityManager", availabilityManager);
    f("localizedLevelText", localizedLevelText)("maxLocalizedString", maxLocalizedString);
    f("dragTimeThreshold", dragTimeThreshold)("dragDistanceThreshold", dragDistanceThreshold);
}

void WeaponSlotUI::Init(std::shared_ptr<InventorySlot> slot, SlotContext newContext)
{
    // Draws nothing yet: the new entry appears with the next Refresh.
    targetSlot = std::move(slot);
    context = std::move(newContext);
    showEquipButtons = true;
    Show(graySlotImage, false);
}

void WeaponSlotUI::AssignTargetSlot(std::shared_ptr<InventorySlot> slot)
{
    // With the same entry a lift goes on and only the picture is renewed. With another, the ghost
    // would show an item that this widget no longer holds.
    if (slot != targetSlot) { // a finger may carry the old one
        PutDown();
        hasLifted = false;
    }
    targetSlot = std::move(slot);
    Refresh();
}

void WeaponSlotUI::SetEquipped(bool equipped)
{
    isEquipped = equipped;
    Show(equippedFrame, equipped);
}

// The picture

void WeaponSlotUI::Refresh()
{
    // Whoever activates the widget has to call Refresh afterwards, or it keeps its old picture.
    if (!Object().IsActiveSelf())
        return; // hundreds of them wait for their turn
    if (const std::shared_ptr<Item> item = ShownItem())
        ShowItem(*item);
    else
        ShowEmpty();
}

void WeaponSlotUI::ShowItem(const Item& item)
{
    const ItemData& data = *item.ItemData;
    const bool isCounted = item.ItemType == SlotType::EMPTY; // and of no other kind
    // A counted item has no frame of its own, and nullptr makes ShowPicture fall back to the empty
    // one.
    ShowPicture(data.InventoryIcon,
                isCounted ? nullptr : Service<IItemsService>().GetSlotSprite(item.GetSpecificType()));
    const InventorySlot* entry = OwnedEntry();
    // The star is read from the owned entry but the badge from targetSlot, which for a worn item
    // are two different objects.
    starred = entry && entry->starred;
    Show(notificationIconUI, targetSlot->HasNotification());
    Show(infoParent, true);

    const auto* levelled = dynamic_cast<const LevelledItem*>(&item);
    Show(levelText, levelled != nullptr);
    Show(levelProgressionSlider, levelled != nullptr);
    // Shares its space with the level: items without levels show a skin's part here, or else how
    // many there are.
    Show(nameText, levelled == nullptr);
    if (levelled)
        ShowLevel(*levelled);
    else if (const auto* skin = dynamic_cast<const SkinData*>(&data); nameText)
        nameText->SetText(skin ? skin->GetPartLocalizedString() : std::to_string(item.Quantity()));

    const std::shared_ptr<Sprite> category = data.CategoryIcon();
    Show(categoryIconImage, category != nullptr);
    if (categoryIconImage)
        categoryIconImage->SetSprite(category);
    // During a conversion the controller decides what can be used, otherwise the hero does. Worn
    // places have no controller in their context, so they always go by the hero.
    ShowAvailable(context.conversionController && context.conversionController->IsActive()
                      ? context.conversionController->Takes(item)
                      : FitsHero(item));
}

void WeaponSlotUI::ShowEmpty()
{
    starred = false;
    ShowPicture(slotEmptySprite, emptyFrameSprite);
    Show(infoParent, false);
    Show(equippedFrame, false);
    Show(categoryIconImage, false);
    Show(notificationIconUI, false);
    // Lifts the dimming that an unsuitable item may have left.
    ShowAvailable(true);
}

void WeaponSlotUI::ShowPicture(std::shared_ptr<Sprite> picture, std::shared_ptr<Sprite> frame)
{
    // Gets a copy of the pointer, since the next picture takes it by move. The order of the two
    // matters.
    if (graySlotImage)
        graySlotImage->SetSprite(picture);
    if (slotImage)
        slotImage->SetSprite(std::move(picture));
    if (slotFrameImage)
        slotFrameImage->SetSprite(frame ? std::move(frame) : emptyFrameSprite);
}

void WeaponSlotUI::ShowLevel(const LevelledItem& item)
{
    // Levels count from zero, so level 4 is shown as 5.
    if (levelText)
        levelText->SetText(localizedLevelText, {item.Level + 1});
    if (!levelProgressionSlider)
        return;
    // With 3 copies of the 12 needed, the bar stands at 0.25 and the text reads 3/12. A next level
    // that needs no copies fills the bar instead of dividing by zero. A widget with the slider
    // must also have the text, which is used unchecked.
    if (item.Level < item.HighestLevel()) {
        const int needed = item.PriceOf(item.Level + 1).copies;
        levelProgressionSlider->SetValue(
            needed > 0 ? static_cast<float>(item.Quantity()) / static_cast<float>(needed) : 1);
        quantityLevelProgressionText->SetText(std::to_string(item.Quantity()) + "/" + std::to_string(needed));
        return;
    }
    levelProgressionSlider->SetValue(1);
    if (dynamic_cast<const Equipable*>(&item))
        quantityLevelProgressionText->SetText("Max");
    else
        quantityLevelProgressionText->SetText(maxLocalizedString);
}

void WeaponSlotUI::ShowAvailable(bool available)
{
    // Without an availability manager the widget stays usable for every item, as it has no way to
    // show otherwise.
    isNotInteractable = availabilityManager && !available;
    if (availabilityManager)
        availabilityManager->SetAvailable(available);
}

bool WeaponSlotUI::FitsHero(const Item& item) const
{
    const auto* skin = dynamic_cast<const Skin*>(&item);
    // Only skins depend on the hero. Without an inventory or a chosen hero, every skin fits.
    if (!skin || !context.inventory)
        return true;
    const auto& hero = context.inventory->HeroEquippedSlot()->hero;
    return !hero || skin->SkinData->IsHeroCompatible(hero->ItemData->guid);
}

// The star and the badge

// Where an item is worn knows nothing of the star: it belongs to the entry among all that is owned.
InventorySlot* WeaponSlotUI::OwnedEntry() const
{
    // Looks for the entry that holds the very same item, not an equal one. If there is none, the
    // worn place itself is returned, which is nullptr for a widget without an entry.
    if (IsEquippedSlotUI() && context.inventory)
        for (const auto& entry : context.inventory->InventorySlots())
            if (entry->Item == targetSlot->Item)
                return entry.get();
    return targetSlot.get();
}

void WeaponSlotUI::ToggleStar()
{
    starred = !starred;
    if (!targetSlot)
        return;
    // OwnedEntry cannot give nullptr here, since targetSlot has just been checked. OnModified
    // follows the change, so that whoever it informs sees the new star.
    InventorySlot& entry = *OwnedEntry();
    entry.starred = starred;
    entry.OnModified();
}

void WeaponSlotUI::OnEnabled()
{
    if (auto* notifications = ServiceProvider::FindService<INotificationService>())
        notifications->RegisterHandler(*this);
}

void WeaponSlotUI::OnDisabled()
{
    if (auto* notifications = ServiceProvider::FindService<INotificationService>())
        notifications->UnregisterHandler(*this);
    // A widget disabled under a finger may get no release, and the ghost would stay on the screen.
    PutDown();
    hasLifted = false;
}

const std::vector<NotificationType>& WeaponSlotUI::NotificationTypes() const
{
    // Static, so the reference returned stays valid after the call.
    static const std::vector types{NotificationType::INVENTORY};
    return types;
}

void WeaponSlotUI::OnNewNotification(INotifier& notifier)
{
    // Every handler may hear of any entry, so the widget reacts only to its own. One without an
    // entry matches none.
    if (&notifier == targetSlot.get())
        Show(notificationIconUI, true);
}

void WeaponSlotUI::OnNotificationRemoved(INotifier& notifier)
{
    if (&notifier == targetSlot.get())
        Show(notificationIconUI, false);
}

} // namespace Tovak
