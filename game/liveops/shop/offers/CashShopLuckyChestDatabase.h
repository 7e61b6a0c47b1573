/*
 * Holds the price and reset time of the lucky chest and builds the offer from them or from a save.
 */
#pragma once

#include "engine/content/Asset.h"
#include "game/core/time/ResetTime.h"

#include <functional>

namespace Tovak {

class CashShopLuckyChestListing;
struct CashShopLuckyChestListingSave;

// The price of the lucky chest.
class CashShopLuckyChestDatabase : public Engine::Asset
{
public:
    int ItemCost = 0; // gems
    // The type is qualified because the member has the same name.
    Tovak::ResetTime ResetTime;

    std::shared_ptr<CashShopLuckyChestListing> GetLuckyChestItem(std::function<void()> callback) const;
    // Always gives an offer, since the save refers to nothing that has to be looked up.
    std::shared_ptr<CashShopLuckyChestListing> GetDataFromSave(const CashShopLuckyChestListingSave& save,
                                                               std::function<void()> callback) const;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
