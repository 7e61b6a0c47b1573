/*
 * Declares the epic chest's panel, which sits directly on the base panel and so has no timer. Init
 * may be called again with a new offer.
 */
#pragma once

#include "game/ui/screens/shop/CashShopPanelUI.h"

namespace Tovak {

class CashShopEpicChestListing;

// The best box of the week.
class CashShopEpicChestPanelUI : public CashShopPanelUI
{
public:
    void Init(std::shared_ptr<CashShopEpicChestListing> listing, CashShopInfoPopupUI& popup);
    void Refresh() override;

private:
    // A null offer makes Bind hide the panel.
    bool HasOffer() const override { return epicChestListing != nullptr; }
    void Show() override;
    bool CanBuy() const override;
    std::function<void()> Purchase() const override;
    Content GetContent() const override;

    std::shared_ptr<CashShopEpicChestListing> epicChestListing;
};

} // namespace Tovak
