/*
 * Declares a timed panel that holds one daily deal, or none, and adds a discount text. Init may be
 * called again for each new deal.
 */
#pragma once

#include "game/ui/screens/shop/CashShopTimedPanelUI.h"

namespace Tovak {

class CashShopDailyListing;

// The deal of the day.
class CashShopDailyPanelUI : public CashShopTimedPanelUI
{
public:
    void Init(std::shared_ptr<CashShopDailyListing> listing, CashShopInfoPopupUI& popup);
    void Refresh() override;
    void Describe(Engine::Fields& fields) override;

private:
    // While this is false the base hides the panel and skips Show, which uses the pointer
    // unchecked.
    bool HasOffer() const override { return dailyListing != nullptr; }
    void Show() override;
    bool CanBuy() const override;
    std::function<void()> Purchase() const override;
    Content GetContent() const override;

    std::shared_ptr<CashShopDailyListing> dailyListing; // or none
    Engine::Ref<Engine::Label> bonusText;
    Engine::LocalizedText localizedBonusText; // with the percentage
};

} // namespace Tovak
