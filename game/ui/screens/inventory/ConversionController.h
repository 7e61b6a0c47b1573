#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/items/data/ConversionDatabase.h"
#include "game/ui/screens/inventory/InventoryTabs.h"
#include "game/ui/screens/inventory/SlotContext.h"

namespace Engine {
class Image;
class Label;
class Slider;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class ConversionSlot;

// Turns copies of one item into copies of another of its kind, for a price. It stands on an object
// that is always active.
class ConversionController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;

    void Init(const SlotContext& context, std::function<void(UI::InventoryTabs)> SelectInventoryTab);
    void Activate(bool enable); // empty again
    bool IsActive() const { return isActive; }
    bool Takes(const Item& item) const; // into the slot that waits for one

private:
    void OnBaseSlotChanged();
    void Refresh();
    void ShowResult(const Item* item, int quantity, bool isMade);
    void ShowSuccess(bool shown);
    int Copies() const;   // that the slider asks for
    bool IsReady() const; // both items are there, and copies enough for one
    bool CanConvert() const;
    void OnGemsButton();
    void ConvertWithGems();
    void ConvertWithDollars();
    void Convert();

    Engine::Ref<ConversionSlot> baseSlot, convertSlot; // gets more copies; gives its own
    Engine::Ref<Engine::Image> resultImage;
    Engine::Ref<Engine::Label> resultText;
    Engine::Ref<Engine::Slider> amountSlider; // in whole copies
    Engine::Ref<Engine::Label> amountText, dollarsCostText, gemsCostText;
    Engine::Ref<Engine::Label> commonRateText, rareRateText, epicRateText;
    Engine::Ref<Engine::SceneObject> successText; // in the amount's place
    Engine::Ref<ButtonWithFeedbacks> gemsButton, dollarsButton;
    Engine::LocalizedText amountLocalizedString;
    Engine::LocalizedText commonRateLocalized, rareRateLocalized, epicRateLocalized;

    ConversionData currentConversionData; // for the base item
    Engine::Ref<Inventory> inventory;
    std::function<void(UI::InventoryTabs)> SelectInventoryTab;
    bool isActive = false;
};

} // namespace Tovak
