#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/ui/framework/popups/PanelTransition.h"

#include <functional>

namespace Engine {
class Button;
class Image;
class Label;
class Slider;
class Sprite;
} // namespace Engine

namespace Tovak {

class AvailabilityManager;
class ButtonWithFeedbacks;
class Inventory;
class Item;
class ItemData;
class LevelledItem;
class WeaponSlotUI;

// Base of the panels that tell about one item: a picture, words, and for an item that the player owns
// what he may do with it. It stands on an object that is always active. Panels leave out the widgets
// that they have no use for.
class ItemInfoUI : public Engine::Component
{
public:
    using EquipAction = std::function<void(std::shared_ptr<Item>, WeaponSlotUI*)>;
    using UnequipAction = std::function<void(std::shared_ptr<Item>)>;

    void OnCreated() override;
    void Describe(Engine::Fields& fields) override;

    virtual void Init(WeaponSlotUI* targetUISlot, std::shared_ptr<Item> item, EquipAction EquipItem,
                      UnequipAction UnequipItem, std::function<void()> OnSlotUpdated, Inventory& inventory,
                      bool showEquipButtons);
    virtual void InitSimple(std::shared_ptr<ItemData> itemData); // a preview, of the first level
    void Hide() { transition.Hide(); }

protected:
    virtual std::shared_ptr<Engine::Sprite> Picture(const ItemData& itemData) const;
    virtual void RefreshValues() {} // of the owned item
    virtual void SetUpgradeButtonAvailable();
    void SetSellButtonAvailable();
    void OnUpgradeButtonHandler();
    void RefreshSlot();
    void ShowItem(const ItemData& itemData);
    void ShowLevel(int level); // the first is 0
    void TransitionIn();
    void TransitionOut();

    Engine::Ref<Engine::SceneObject> descriptionBottomBg;
    Engine::Ref<Engine::Image> frameImage, popImage, categoryIconImage;
    Engine::Ref<Engine::Label> labelText, descriptionText, levelText;
    Engine::Ref<Engine::Label> upgradeSliderText, upgradeCostText;
    Engine::Ref<Engine::Slider> upgradeSlider;
    Engine::Ref<AvailabilityManager> upgradeButtonAvailabilityManager;
    Engine::Ref<ButtonWithFeedbacks> upgradeButton, closeButton, equipButton, unequipButton, starButton,
        sellButton;
    Engine::Ref<Engine::Button> backgroundButton;
    Engine::Ref<Engine::SceneObject> starredImage, notStarredImage;
    Engine::LocalizedText lvlLocalizedString, maxLocalizedString, maxLevelReachedLocalizedText;

    Engine::Ref<WeaponSlotUI> targetUISlot; // none for previews
    std::shared_ptr<Item> item;             // likewise
    std::function<void()> OnSlotUpdated;

private:
    void ShowUpgrade(const LevelledItem& levelled);
    void BindEquipButtons(EquipAction EquipItem, UnequipAction UnequipItem, bool shown);
    void OnStarButton();
    void RefreshStar();
    void OnSellButton();
    void OnSellPanelClosed(bool soldAll);
    void Refresh();

    PanelTransition transition{*this};
};

} // namespace Tovak
