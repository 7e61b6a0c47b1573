#pragma once

#include "game/liveops/shop/listings/CashShopListing.h"

namespace Tovak {

class ItemData;

// An item, or one for each hero: the player gets that of the hero he plays.
class CashShopItemListing : public CashShopListing
{
public:
    struct HeroCompatibleItemWrapper
    {
        uint16_t HeroGuid = 0; // 0: for any
        std::shared_ptr<Tovak::ItemData> ItemData;
        void Describe(Engine::Fields& fields);
    };

    std::vector<HeroCompatibleItemWrapper> items;

    std::shared_ptr<ItemData> Item() const; // or none
    bool Buy() override;
    std::vector<CashShopItemInfo> GetContentInfo() const override;
    void Describe(Engine::Fields& fields) override;

protected:
    bool Deliver(); // pays, and gives the item
};

} // namespace Tovak
