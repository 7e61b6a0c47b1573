/*
 * Runs a conversion from two slots and a slider: the base slot's item gains copies, and the
 * convert slot's item of the same specific type is used up for them, along with dollars or gems.
 * Slot and slider events end in Refresh, which works out the limit, both prices, the buttons and
 * the preview from the current state. Init has to run before Activate and Takes, because it gives
 * the slots their context and stores the inventory and the tab callback. Once a payment succeeds,
 * Convert changes both quantities, empties the slots and saves.
 */
#include "game/ui/screens/inventory/ConversionController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/IItemsService.h"
#include "game/items/data/ItemData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Item.h"
#include "game/liveops/shop/CurrencyData.h"
#include "game/online/ISaveService.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/screens/inventory/ConversionSlot.h"

#include <cmath>

namespace Tovak {

using UI::InventoryTabs;

namespace {

const Engine::RegisterComponent<ConversionController> registration("ConversionController");

// Types that have no case here, NONE among them, give the None tab.
InventoryTabs TabOf(EquipedItemType type)
{
    switch (type) {
    case EquipedItemType::COLLAR:
    case EquipedItemType::TOY:
    case EquipedItemType::TREAT:
    case EquipedItemType::GROOMING:
        return InventoryTabs::Accsessories;
    case EquipedItemType::SKILL:
        return InventoryTabs::Skills;
    case EquipedItemType::WEAPON_COMMON:
    case EquipedItemType::WEAPON_RARE:
    case EquipedItemType::WEAPON_EPIC:
        return InventoryTabs::Weapons;
    default:
        return InventoryTabs::None;
    }
}

} // namespace

void ConversionController::Describe(Engine::Fields& f)
{
    f("baseSlot", baseSlot)("convertSlot", convertSlot)("resultImage", resultImage)("resultText", resultText);
    f("amountSlider", amountSlider)("amountText", amountText)("successText", successText);
    f("gemsButton", gemsButton)("dollarsButton", dollarsButton);
    f("dollarsCostText", dollarsCostText)("gemsCostText", gemsCostText);
    f("commonRateText", commonRateText)("rareRateText", rareRateText)("epicRateText", epicRateText);
    f("amountLocalizedString", amountLocalizedString)("commonRateLocalized", commonRateLocalized);
    f("rareRateLocalized", rareRateLocalized)("epicRateLocalized", epicRateLocalized);
}

void ConversionController::OnCreated()
{
    baseSlot->OnChanged.Add(this, &ConversionController::OnBaseSlotChanged);
    // Another source item starts again from zero copies. Refresh is called directly, so the view
    // follows the new item even if the slider already stood at 0.
    convertSlot->OnChanged.Add(this, [this] {
        amountSlider->SetValue(0);
        Refresh();
    });
    amountSlider->Changed.Add(this, [this](float) { Refresh(); });
    dollarsButton->AddListenerBeforeFeedbacks(this, &ConversionController::ConvertWithDollars);
    gemsButton->AddListenerBeforeFeedbacks(this, &ConversionController::OnGemsButton);
}

void ConversionController::Init(const SlotContext& context, std::function<void(InventoryTabs)> selectTab)
{
    inventory = context.inventory;
    SelectInventoryTab = std::move(selectTab);
    baseSlot->Init(nullptr, context);
    convertSlot->Init(nullptr, context);
    // Without a base item there is no type to match, so this slot stays closed until
    // OnBaseSlotChanged opens it.
    convertSlot->SetAvailable(false);
    Refresh();
}

void ConversionController::Activate(bool enable)
{
    isActive = enable;
    const auto& items = Service<IItemsService>();
    const auto showRate = [&items](Engine::Label& label, const Engine::LocalizedText& text,
                                   EquipedItemType type) {
        // The two arguments are the copies given and the one copy gained, so an Amount of 5 reads
        // as 5 to 1.
        label.SetText(text, {items.GetConversionDataFromType(type).Amount, 1});
    };
    showRate(*commonRateText, commonRateLocalized, EquipedItemType::WEAPON_COMMON);
    showRate(*rareRateText, rareRateLocalized, EquipedItemType::WEAPON_RARE);
    showRate(*epicRateText, epicRateLocalized, EquipedItemType::WEAPON_EPIC);
    // Emptying the base slot also empties the other one through OnBaseSlotChanged, but only if it
    // held something. After a conversion it is already empty, so the success text has to be hidden
    // and the view refreshed here as well.
    baseSlot->Unequip();
    ShowSuccess(false);
    Refresh();
}

// Without a base item, anything but an empty item or a skin will do. With one, the item must have
// the base's specific type, must not be worn and must not already be in either slot.
bool ConversionController::Takes(const Item& item) const
{
    if (item.ItemType == SlotType::EMPTY || item.ItemType == SlotType::SKIN)
        return false;
    const std::shared_ptr<Item> base = baseSlot->ShownItem();
    return !base || (&item != base.get() && &item != convertSlot->ShownItem().get() &&
                     !inventory->IsItemEquiped(&item) && item.GetSpecificType() == base->GetSpecificType());
}

// The order matters. The success text goes first, because Refresh leaves the result alone while it
// shows. Unequip resets the allowed type to NONE, so the new type is set after it. Refreshes
// triggered on the way may still use the old price, and the one after currentConversionData is
// replaced puts the view right.
void ConversionController::OnBaseSlotChanged()
{
    const std::shared_ptr<Item> base = baseSlot->ShownItem();
    const EquipedItemType type = base ? base->GetSpecificType() : EquipedItemType::NONE;
    amountSlider->SetValue(0);
    ShowSuccess(false);
    convertSlot->Unequip();
    convertSlot->SetAllowedType(type);
    convertSlot->SetAvailable(base != nullptr);
    currentConversionData = Service<IItemsService>().GetConversionDataFromType(type);
    Refresh();
    SelectInventoryTab(TabOf(type));
}

int ConversionController::Copies() const
{
    // The slider holds a float, so it is rounded rather than cut off: 2.9999 counts as 3 copies,
    // where a plain cast would give 2.
    return static_cast<int>(std::nearbyint(amountSlider->Value()));
}

bool ConversionController::IsReady() const
{
    // Requiring an Amount above 0 also protects the division in Refresh, which is done only when
    // this returns true.
    const std::shared_ptr<Item> given = convertSlot->ShownItem();
    return baseSlot->ShownItem() && given && currentConversionData.Amount > 0 &&
           given->Quantity() >= currentConversionData.Amount;
}

bool ConversionController::CanConvert() const
{
    // The whole order has to be covered, not just one copy. At 5 for each copy with 12 owned, 2
    // copies need 10 and pass, while 3 need 15 and fail.
    return IsReady() && Copies() > 0 &&
           Copies() * currentConversionData.Amount <= convertSlot->ShownItem()->Quantity();
}

void ConversionController::Refresh()
{
    const ConversionData& price = currentConversionData;
    const std::shared_ptr<Item> given = convertSlot->ShownItem();
    // Integer division drops the remainder: 12 owned at 5 each allow 2 copies. When nothing can be
    // made, the limit is 0 and the slider is locked.
    const int most = IsReady() ? given->Quantity() / price.Amount : 0;
    amountSlider->SetMax(static_cast<float>(most));
    amountSlider->SetInteractable(most > 0);
    const int copies = Copies();
    amountText->SetText(amountLocalizedString, {copies});
    dollarsCostText->SetText(std::to_string(price.Dollars * copies));
    gemsCostText->SetText(std::to_string(price.Gems * copies));
    const auto& wallet = Service<IResourcesService>();
    dollarsButton->SetButtonInteractable(CanConvert() && wallet.HasEnoughDollars(price.Dollars * copies));
    gemsButton->SetButtonInteractable(CanConvert() && wallet.HasEnoughGems(price.Gems * copies));
    // Previews what would remain of the given item: 12 owned less 2 copies at 5 each shows 2.
    convertSlot->SetQuantityText(given ? std::to_string(given->Quantity() - price.Amount * copies) : "");
    // After a conversion the result shows what was made, so refreshes must not replace it with a
    // preview until ShowSuccess(false) is called.
    if (!successText->IsActiveSelf())
        ShowResult(baseSlot->ShownItem().get(), copies, false);
}

// Without an item the picture is hidden and the text cleared. A preview is drawn half transparent,
// a finished result fully opaque.
void ConversionController::ShowResult(const Item* item, int quantity, bool isMade)
{
    resultImage->Object().SetActive(item != nullptr);
    resultText->SetText(item ? std::to_string(quantity) : "");
    if (!item)
        return;
    resultImage->SetSprite(item->GetSlotSprite());
    resultImage->SetAlpha(isMade ? 1 : 0.5f);
}

// The success text and the amount take turns, so one is hidden whenever the other appears.
void ConversionController::ShowSuccess(bool shown)
{
    successText->SetActive(shown);
    amountText->Object().SetActive(!shown);
}

void ConversionController::OnGemsButton()
{
    if (!CanConvert())
        return;
    const std::string copies =
        baseSlot->ShownItem()->ItemData->LocalizedName.Get() + " x" + std::to_string(Copies());
    // The question quotes the price as it is now. The answer comes later through the callback, so
    // ConvertWithGems checks and prices the conversion again.
    Service<IConfirmUIPanelService>().Ask(
        Service<IItemsService>().GetCurrencyData(PaymentType::GEMS)->BuyQuestion,
        {copies, currentConversionData.Gems * Copies()}, [this] { ConvertWithGems(); });
}

void ConversionController::ConvertWithGems()
{
    // Payment is tried last, so nothing is charged for a conversion that can't go ahead.
    if (CanConvert() && Service<IResourcesService>().TryPayWithGems(currentConversionData.Gems * Copies()))
        Convert();
}

void ConversionController::ConvertWithDollars()
{
    if (CanConvert() &&
        Service<IResourcesService>().TryPayWithDollars(currentConversionData.Dollars * Copies()))
        Convert();
}

void ConversionController::Convert()
{
    // Everything needed later is copied first, because emptying the base slot resets the slider,
    // the other slot and the price through OnBaseSlotChanged. For 2 copies at 5 each, the base
    // gains 2 and the source loses 10.
    const int copies = Copies(), given = copies * currentConversionData.Amount;
    const std::shared_ptr<Item> base = baseSlot->ShownItem(), source = convertSlot->ShownItem();
    base->UpdateQuantity(copies, false);
    source->UpdateQuantity(-given, true);
    baseSlot->Unequip();
    // Has to follow Unequip, whose change event hides the success text and clears the result.
    ShowSuccess(true);
    ShowResult(base.get(), copies, true);
    Service<ISaveService>().Save();
}

} // namespace Tovak
