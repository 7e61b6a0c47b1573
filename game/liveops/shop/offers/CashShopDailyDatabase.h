#pragma once

#include "engine/content/Asset.h"
#include "game/core/time/ResetTime.h"
#include "game/items/data/IntRange.h"

#include <functional>
#include <string>
#include <vector>

namespace Tovak {

class CashShopDailyListing;
class CashShopListing;
struct CashShopDailyListingSave;

// What may become the daily deal.
class CashShopDailyDatabase : public Engine::Asset
{
public:
    std::vector<std::shared_ptr<CashShopListing>> Items;
    IntRange DiscountRange{25, 50}; // percent; the upper bound never comes
    Tovak::ResetTime ResetTime;

    // None while the player owns everything on the list.
    std::shared_ptr<CashShopDailyListing> CreateDailyListing(std::function<void()> callback) const;
    // None when a listing of it is no longer there.
    std::shared_ptr<CashShopDailyListing> GetDataFromSave(const CashShopDailyListingSave& save,
                                                          std::function<void()> callback) const;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
