/*
 * Pairs each of the four timed offers with its expiry, and keeps the random listings beside them.
 * CashShopService fills it in WriteRestored and reads it back in Restore.
 */
#pragma once

#include "game/core/time/DateTimeSimple.h"
#include "game/liveops/shop/listings/CashShopRandomItemListing.h"
#include "game/liveops/shop/offers/CashShopDailyListing.h"
#include "game/liveops/shop/offers/CashShopEpicChestListing.h"
#include "game/liveops/shop/offers/CashShopLuckyChestListing.h"
#include "game/liveops/shop/offers/CashShopSpecialListing.h"

#include <optional>

namespace Tovak {

// The shop's offers as the save keeps them. One that is missing is drawn anew.
struct CashShopSave
{
    // Empty if the offer had no listing when it was saved. A stored listing is used only while its
    // expiry is still ahead.
    std::optional<CashShopDailyListingSave> dailyListingSave;
    DateTimeSimple dailyExpireTime;
    std::optional<CashShopSpecialListingSave> specialListingSave;
    DateTimeSimple specialExpireTime;
    std::optional<CashShopLuckyChestListingSave> luckyChestListingSave;
    DateTimeSimple luckyExpireTime;
    std::optional<CashShopEpicChestListingSave> epicChestListingSave;
    DateTimeSimple epicExpireTime;
    // Found again by listingGUID rather than by position, so the shop's listings may be reordered;
    // one without an entry starts new.
    std::vector<RandomItemListingSave> randomListingSaves;
    bool notification = false;

    template <class Fields> void Describe(Fields& f)
    {
        f("dailyListingSave", dailyListingSave)("dailyExpireTime", dailyExpireTime);
        f("specialListingSave", specialListingSave)("specialExpireTime", specialExpireTime);
        f("luckyChestListingSave", luckyChestListingSave)("luckyExpireTime", luckyExpireTime);
        f("epicChestListingSave", epicChestListingSave)("epicExpireTime", epicExpireTime);
        f("randomListingSaves", randomListingSaves)("notification", notification);
    }
};

} // namespace Tovak
