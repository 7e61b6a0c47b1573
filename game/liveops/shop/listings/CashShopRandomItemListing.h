#pragma once

#include "game/core/time/DateTimeSimple.h"
#include "game/core/time/ResetTime.h"
#include "game/liveops/shop/listings/CashShopItemListing.h"

namespace Tovak {

struct RandomItemListingSave
{
    std::string listingGUID; // empty: the listing had no items
    std::vector<uint16_t> listingCompatibleHeroes;
    DateTimeSimple expirationTime;
    bool isAvailable = false;
    std::vector<uint16_t> currentItemGUIDs; // one for each of the heroes
    void Describe(Engine::Fields& fields);
};

// Sells something else every so often.
class CashShopRandomItemListing : public CashShopItemListing
{
public:
    std::vector<std::shared_ptr<ItemData>> availableListings;
    ResetTime resetTime;
    bool canBuyMultipleTimes = false;

    void InitNew();
    void InitFromSave(const RandomItemListingSave& save);
    bool Update(); // when its time is up, it draws anew: true
    RandomItemListingSave GetSave() const;

    bool Buy() override;
    bool IsAvailable() const override;
    bool CanBeDailyListing() const override; // false when it is sold out
    std::shared_ptr<Engine::Sprite> GetItemFrame() const override;
    std::string GetLocalizedName() const override;
    std::string GetLocalizedDescription() const override;
    void Describe(Engine::Fields& fields) override;

private:
    DateTime expirationTime;
    bool isAvailable = false;
};

} // namespace Tovak
