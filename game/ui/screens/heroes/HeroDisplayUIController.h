/*
 * Declares the display of one hero, with fields filled through Describe and state that it gathers
 * itself. Init has to come before Refresh and IsEquipped, as both use the inventory found there.
 * Refresh renews expItem and hero, on which the button handlers then rely.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"

namespace Engine {
class Label;
class RawImage;
class Slider;
class Template;
} // namespace Engine

namespace Tovak {

class AvailabilityManager;
class BonusHeroUIElement;
class ButtonWithFeedbacks;
class Hero;
class HeroData;
class HeroUnlockRequirmentUIController;
class InventorySlot;
class Item;
class ItemData;
class ItemProgressionConfig;
class MannequinViewManager;
class PlayerInventory;

// One hero: how he looks, what he can do, and the way to him or to his next level.
class HeroDisplayUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    void Init();
    void Refresh();
    bool IsEquipped() const;

private:
    void BindButtons();
    void FollowHeroSlot();
    // The arguments are ignored because Refresh reads the slot and the inventory anew, so a
    // display reacts alike whether its hero was put on or replaced by another.
    void OnHeroSlotOccupied(InventorySlot&, Item*, bool) { Refresh(); }
    void ShowLocked(const ItemProgressionConfig& levels);
    void ShowOwned(const ItemProgressionConfig& levels);
    void ShowCards(int needed);
    void ShowMannequin(bool shown);

    void OnUpgrade();
    void OnUnlock();
    void OnUnlockConfirmed();
    void OnEquip();
    void OnUnequip();

    int index = 0; // keeps the previews apart
    std::shared_ptr<HeroData> heroData;
    // The item whose quantity is counted as cards towards the next level.
    std::shared_ptr<ItemData> expCardData;
    Engine::Ref<Engine::Label> nameText, levelText, progressText, upgradeLabeltText, upgradeCostText;
    Engine::Ref<Engine::RawImage> rawImage;
    Engine::Ref<Engine::Slider> progressBar;
    Engine::Ref<Engine::SceneObject> bonusesParent, upgradesParent, upgradeMax;
    std::shared_ptr<Engine::Template> bonusUIPrefab, mannequinViewPrefab;
    Engine::Ref<AvailabilityManager> bonusDisplayAvailabilityManager;
    Engine::Ref<HeroUnlockRequirmentUIController> unlockRequirementController;
    Engine::Ref<ButtonWithFeedbacks> upgradeButton, unlockButton, equipButton, unequipButton;
    Engine::LocalizedText upgradeLabelLocalizedString, levelLocalizedString, maxLocalizedString;
    Engine::LocalizedText inviteQuestion; // for {0}, who costs nothing

    // Empty until Init; OnEnabled uses this to tell whether Refresh can run yet.
    Engine::Ref<PlayerInventory> inventory;
    std::vector<Engine::Ref<BonusHeroUIElement>> bonusElements;
    std::shared_ptr<Item> expItem; // or none
    std::shared_ptr<Hero> hero;    // none until it is the player's
    // Lives in its own persistent object, hence hidden in OnDisabled and destroyed in OnDestroyed;
    // empty when there is no heroData.
    Engine::Ref<MannequinViewManager> mannequin;
};

} // namespace Tovak
