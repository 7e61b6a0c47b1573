#pragma once

#include "game/liveops/shop/listings/CashShopListing.h"

namespace Tovak {

class SkinData;

// A costume or a hat, for players who don't own it.
class CashShopSkinListing : public CashShopListing
{
public:
    std::shared_ptr<Tovak::SkinData> SkinData;
    int Order = 0; // its place in the list

    void OnValidate() override; // takes names and pictures from the skin
    bool Buy() override;
    bool IsAvailable() const override;
    bool CanBeDailyListing() const override;
    std::vector<CashShopItemInfo> GetContentInfo() const override;
    void Describe(Engine::Fields& fields) override;
};

// Sorts by Order.
struct SkinListingComparer
{
    bool operator()(const std::shared_ptr<CashShopSkinListing>& a,
                    const std::shared_ptr<CashShopSkinListing>& b) const
    {
        return a->Order < b->Order;
    }
};

} // namespace Tovak
