/*
 * Declares a timed panel that holds one special offer, or none, and adds a category picture and a
 * count text. It also overrides GetGoods, so that the question before a purchase tells the count.
 */
#pragma once

#include "game/ui/screens/shop/CashShopTimedPanelUI.h"

namespace Tovak {

class CashShopSpecialListing;

// Several copies of one item.
class CashShopSpecialPanelUI : public CashShopTimedPanelUI
{
public:
    void Init(std::shared_ptr<CashShopSpecialListing> listing, CashShopInfoPopupUI& popup);
    void Refresh() override;
    void Describe(Engine::Fields& fields) override;

private:
    // The base's OnEnabled and the timer ask this first, so neither touches a missing offer.
    bool HasOffer() const override { return specialListing != nullptr; }
    void Show() override;
    bool CanBuy() const override;
    std::function<void()> Purchase() const override;
    Content GetContent() const override;
    std::string GetGoods() const override;

    std::shared_ptr<CashShopSpecialListing> specialListing; // or none
    Engine::Ref<Engine::Image> categoryImage;
    Engine::Ref<Engine::Label> countText;
};

} // namespace Tovak
