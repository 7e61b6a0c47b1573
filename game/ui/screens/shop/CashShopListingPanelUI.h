#pragma once

#include "game/ui/screens/shop/CashShopPanelUI.h"

namespace Tovak {

class CashShopListing;

// Base of the panels whose listing is always there.
class CashShopListingPanelUI : public CashShopPanelUI
{
public:
    void Init(std::shared_ptr<CashShopListing> listing, CashShopInfoPopupUI& popup);

protected:
    bool HasOffer() const override { return listing != nullptr; }
    void Show() override;
    bool CanBuy() const override;
    std::function<void()> Purchase() const override;
    Content GetContent() const override;

    std::shared_ptr<CashShopListing> listing;
};

} // namespace Tovak
