#pragma once

#include "game/ui/screens/iteminfo/ItemWithBonusInfoUI.h"

namespace Tovak {

// Costumes and hats have no levels. Their bonus is unlocked and drawn anew for gems.
class SkinInfoUI : public ItemWithBonusInfoUI
{
public:
    void OnCreated() override;
    void Describe(Engine::Fields& fields) override;
    void Init(WeaponSlotUI* targetUISlot, std::shared_ptr<Item> item, EquipAction EquipItem,
              UnequipAction UnequipItem, std::function<void()> OnSlotUpdated, Inventory& inventory,
              bool showEquipButtons) override;
    void InitSimple(std::shared_ptr<ItemData> itemData) override;

    bool TryUnlockWithGems(); // false when the gems don't suffice

protected:
    std::shared_ptr<Engine::Sprite> Picture(const ItemData& itemData) const override;
    void SetUpgradeButtonAvailable() override;
    void RefreshValues() override;

    Engine::Ref<Engine::Label> partNameText;

private:
    void OnUnlockBonusButtonHandler();

    Engine::Ref<Engine::Label> setCountText, bonusLabelText, bonusText;
    Engine::Ref<Engine::SceneObject> bonusLockedGO, bonusUnlockedGO;
    Engine::Ref<ButtonWithFeedbacks> unlockButton, rerollButton;
    Engine::LocalizedText unlockQuestion, rerollQuestion; // {0} is the skin, {1} the price
    Engine::ThemeColor setBonusColor;
    Engine::Ref<Inventory> inventory;
};

} // namespace Tovak
