/*
 * Declares the lucky chest's panel, which has no timer and holds one offer or none. Init may be
 * called again with a new offer.
 */
#pragma once

#include "game/ui/screens/shop/CashShopPanelUI.h"

namespace Tovak {

class CashShopLuckyChestListing;

// The box with anything in it.
class CashShopLuckyChestPanelUI : public CashShopPanelUI
{
public:
    void Init(std::shared_ptr<CashShopLuckyChestListing> listing, CashShopInfoPopupUI& popup);
    void Refresh() override;
    void Describe(Engine::Fields& fields) override;

private:
    bool HasOffer() const override { return luckyChestListing != nullptr; }
    void Show() override;
    bool CanBuy() const override;
    std::function<void()> Purchase() const override;
    Content GetContent() const override;

    std::shared_ptr<CashShopLuckyChestListing> luckyChestListing;
    // Filled through Describe and not from the offer, so they stay the same when the offer
    // changes.
    Engine::LocalizedText luckyInfoLabelLocalized, luckyInfoDescriptionLocalized;
    std::shared_ptr<Engine::Sprite> luckyInfoSprite;
};

} // namespace Tovak
