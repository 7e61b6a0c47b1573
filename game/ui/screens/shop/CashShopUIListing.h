/*
 * Declares the component for a single shop entry, which draws itself again whenever it is enabled
 * and whenever its listing reports a change. It needs both the listing and the popup before it can
 * draw.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Tovak {

class AvailabilityManager;
class ButtonWithFeedbacks;
class CashShopInfoPopupUI;
class CashShopListing;

// Shows the listing that content gives it, for any currency.
class CashShopUIListing : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    // May run before Init has supplied the popup; Refresh then leaves everything as it is.
    void OnEnabled() override { Refresh(); }

    void Init(CashShopInfoPopupUI& popup);
    void Refresh();

private:
    void OnListingButtonHandler();
    void OnInfoButtonHandler();

    std::shared_ptr<CashShopListing> listing; // without one it stays empty
    Engine::Ref<Engine::Image> frameImage, iconImage, currencyImage;
    Engine::Ref<Engine::Label> labelText, costText, countText;
    Engine::Ref<ButtonWithFeedbacks> listingButton, infoButton;
    Engine::Ref<AvailabilityManager> availabilityManager;
    // Copied from the listing's currency in OnStart and empty until then.
    Engine::LocalizedText notEnoughCurrencyLocalizedString, buyQuestion;
    // Set by Init, and used by the info button without a test.
    Engine::Ref<CashShopInfoPopupUI> infoPopup;
};

} // namespace Tovak
