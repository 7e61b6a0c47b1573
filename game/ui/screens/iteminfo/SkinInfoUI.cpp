/*
 * Shows a skin part with the state of its set and lets the player pay gems for its bonus. Init
 * stores the inventory and then runs the base's Init, whose Refresh comes back into the overrides
 * here. A press on the unlock or reroll button opens a question that has TryUnlockWithGems as its
 * action, which pays, draws the bonus, refreshes and saves. The bonus state lives in the item and
 * the worn parts in the inventory, so RefreshValues reads both anew.
 */
#include "game/ui/screens/iteminfo/SkinInfoUI.h"

#include "engine/content/EnumNames.h"
#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/IItemsService.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/SkinDataDatabase.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Skin.h"
#include "game/online/ISaveService.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/layout/AvailabilityManager.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/screens/containers/IContainersUIService.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<SkinInfoUI> registration("SkinInfoUI");

const SkinDataDatabase& Skins()
{
    return Service<IItemsService>().SkinsDB();
}

} // namespace

void SkinInfoUI::Describe(Engine::Fields& f)
{
    ItemWithBonusInfoUI::Describe(f);
    f("setCountText", setCountText)("bonusLabelText", bonusLabelText)("bonusText", bonusText);
    f("partNameText", partNameText)("bonusLockedGO", bonusLockedGO)("bonusUnlockedGO", bonusUnlockedGO);
    f("unlockButton", unlockButton)("rerollButton", rerollButton)("setBonusColor", setBonusColor);
    f("unlockQuestion", unlockQuestion)("rerollQuestion", rerollQuestion);
}

void SkinInfoUI::OnCreated()
{
    ItemInfoUI::OnCreated();
    // Both buttons lead to one handler, which tells the two cases apart by IsBonusUnlocked.
    unlockButton->AddListenerAfterFeedbacks(this, &SkinInfoUI::OnUnlockBonusButtonHandler);
    rerollButton->AddListenerAfterFeedbacks(this, &SkinInfoUI::OnUnlockBonusButtonHandler);
}

void SkinInfoUI::Init(WeaponSlotUI* targetUISlot, std::shared_ptr<Item> item, EquipAction EquipItem,
                      UnequipAction UnequipItem, std::function<void()> OnSlotUpdated, Inventory& inventory,
                      bool showEquipButtons)
{
    // Must come before the base's Init, which calls RefreshValues through Refresh and so already
    // reads the inventory.
    this->inventory = inventory;
    ItemInfoUI::Init(targetUISlot, item, std::move(EquipItem), std::move(UnequipItem),
                     std::move(OnSlotUpdated), inventory, showEquipButtons);
    const SkinPart part = dynamic_cast<const Skin&>(*item).SkinData->SkinPart;
    const std::string name = Skins().GetLocalizedPartName(part);
    // A part without a name in the database shows its enum name instead.
    partNameText->SetText(name.empty() ? std::string(Engine::NameOf(part)) : name);
}

void SkinInfoUI::InitSimple(std::shared_ptr<ItemData> itemData)
{
    ItemInfoUI::InitSimple(itemData);
    partNameText->SetText(dynamic_cast<const SkinData&>(*itemData).GetPartLocalizedString());
}

std::shared_ptr<Engine::Sprite> SkinInfoUI::Picture(const ItemData& itemData) const
{
    return dynamic_cast<const SkinData&>(itemData).SkinInfoIcon;
}

void SkinInfoUI::SetUpgradeButtonAvailable()
{
    const bool isUnlocked = dynamic_cast<const Skin&>(*item).IsBonusUnlocked;
    const bool hasGems = Service<IResourcesService>().HasEnoughGems(Skins().gemsToUnlockOrReroll);
    // At most one of the two is available: unlock while the bonus is locked, reroll afterwards,
    // and neither while the gems are short.
    rerollButton->Find<AvailabilityManager>()->SetAvailable(hasGems && isUnlocked);
    unlockButton->Find<AvailabilityManager>()->SetAvailable(hasGems && !isUnlocked);
}

void SkinInfoUI::RefreshValues()
{
    const auto& skin = dynamic_cast<const Skin&>(*item);
    int worn = 0;
    // IsSkinSet tells whether the set is complete and also writes the count into worn. With 2
    // parts worn of a set of 3 the text is 2/3 in white, and the bonus texts are half transparent.
    const bool isComplete = inventory->IsSkinSet(*skin.SkinData, worn);
    setCountText->SetText(std::to_string(worn) + "/" + std::to_string(Skins().skinSetPartsCount));
    setCountText->SetColor(isComplete ? setBonusColor.Get() : Engine::Color(1, 1, 1, 1));
    for (const auto& text : {bonusLabelText, bonusText})
        text->SetColor(isComplete ? setBonusColor.Get() : Engine::Color(1, 1, 1, 0.5f));
    bonusLockedGO->SetActive(!skin.IsBonusUnlocked);
    bonusUnlockedGO->SetActive(skin.IsBonusUnlocked);
    if (skin.IsBonusUnlocked)
        ShowBonuses(skin.GetBonus(isComplete));
}

void SkinInfoUI::OnUnlockBonusButtonHandler()
{
    const auto& skin = dynamic_cast<const Skin&>(*item);
    Service<IContainersUIService>().GetConfirmPanel().Ask(
        skin.IsBonusUnlocked ? rerollQuestion : unlockQuestion,
        {skin.ItemData->LocalizedName.Get(), Skins().gemsToUnlockOrReroll}, [this] { TryUnlockWithGems(); });
}

bool SkinInfoUI::TryUnlockWithGems()
{
    const bool isPaid = Service<IResourcesService>().TryPayWithGems(Skins().gemsToUnlockOrReroll);
    if (isPaid) {
        // One call serves the first unlock and the later rerolls. The refreshes must follow it, as
        // they read the new bonus.
        dynamic_cast<Skin&>(*item).OnRerollBonus();
        RefreshSlot();
        RefreshValues();
        if (OnSlotUpdated)
            OnSlotUpdated();
        Service<ISaveService>().Save(); // lessons or not: gems were paid
    }
    // A payment changes the balance and perhaps the lock, so both buttons are judged again; a
    // refused payment comes through here too.
    SetUpgradeButtonAvailable();
    return isPaid;
}

} // namespace Tovak
