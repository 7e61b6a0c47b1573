/*
 * Declares the service that holds the shop's listings and hands them to its callers. Dollars,
 * containers and skins sit in plain lists, while the daily, special, lucky chest and epic chest
 * offers each pair a current listing with its end time and an update event. The getters return
 * what these members hold at the time of the call. Restore and WriteRestored carry the state
 * through the save, which is filed under the CASH key.
 */
#pragma once

#include "game/core/badges/Notifier.h"
#include "game/liveops/ICashShopService.h"
#include "game/online/WaitingRecord.h"

namespace Tovak {

// Forward declarations are enough here because the members are shared pointers; code that looks
// inside a database or listing has to include its full header.
class CashShopContainersDatabase;
class CashShopDailyDatabase;
class CashShopDollarsDatabase;
class CashShopEpicChestDatabase;
class CashShopListing;
class CashShopLuckyChestDatabase;
class CashShopRandomItemListing;
class CashShopSkinDatabase;
class CashShopSpecialDatabase;

// Keeps what the shop sells for the game's own currencies, and draws its changing offers.
class CashShopService : public WaitingRecord, public ICashShopService, public Notifier
{
public:
    CashShopService();
    void Describe(Engine::Fields& fields) override;

    Engine::Event<>& OnListingBought() override { return listingBought; }
    // Before the first draw this is a time long past, so a caller that counts down to it must cope
    // with a negative span.
    DateTime DailyExpireTime() const override { return daily.expireTime; }
    DateTime SpecialExpireTime() const override { return special.expireTime; }
    // Call it only once infoDatabase is set, since the pointer is dereferenced here.
    CashShopInfoDatabase& InfoDatabase() const override { return *infoDatabase; }
    void StartTimer(bool start) override;
    // The reference is to the service's own list, so a caller that keeps it sees later changes;
    // copying the list still shares the listings in it.
    const std::vector<std::shared_ptr<CashShopContainerListing>>& GetContainerListings() const override
    {
        return containerListings;
    }
    const std::vector<std::shared_ptr<CashShopDollarListing>>& GetDollarListings() const override
    {
        return dollarListings;
    }
    const std::vector<std::shared_ptr<CashShopSkinListing>>& GetSkinListings() const override
    {
        return skinListings;
    }
    // Null while there is no chest. The caller shares ownership, so a listing it holds stays alive
    // after the offer moves on to another.
    std::shared_ptr<CashShopEpicChestListing> GetEpicChestListings() const override
    {
        return epicChest.listing;
    }
    std::shared_ptr<CashShopDailyListing> GetDailyListings() const override { return daily.listing; }
    std::shared_ptr<CashShopSpecialListing> GetSpecialListing() const override { return special.listing; }
    std::shared_ptr<CashShopLuckyChestListing> GetLuckyChestListing() const override
    {
        return luckyChest.listing;
    }
    Updated<CashShopEpicChestListing>& OnEpicChestListingUpdated() override { return epicChest.updated; }
    Updated<CashShopDailyListing>& OnDailyListingsUpdated() override { return daily.updated; }
    Updated<CashShopSpecialListing>& OnSpecialListingUpdated() override { return special.updated; }
    Updated<CashShopLuckyChestListing>& OnLuckyChestListingUpdated() override { return luckyChest.updated; }

    // The return type is written with its namespace because inside the class the plain name means
    // this method.
    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::DAILY; }
    SaveKey Key() const override { return SaveKey::CASH; }

protected:
    void Restore(const std::string& saveData) override;
    std::string WriteRestored() override;
    void OnTimer() override;

private:
    // Keeps a listing, its end and its event together, so that Present and RestoreOffer can each
    // be written once for different kinds of offer.
    template <class Listing> struct Offer
    {
        std::shared_ptr<Listing> listing; // or none
        DateTime expireTime;              // long past until it is drawn first
        Updated<Listing> updated;
    };

    void InitStaticListings();
    void InitDaily();
    void InitSpecial();
    void InitLuckyChest();
    void InitEpicChest();
    template <class Listing> void Present(Offer<Listing>& offer, std::shared_ptr<Listing> listing);
    // The save is optional, so a missing one is a normal input and not an error.
    template <class Listing, class Database, class Save>
    bool RestoreOffer(Offer<Listing>& offer, const Database& database, const std::optional<Save>& save,
                      const struct DateTimeSimple& expireTime);
    void OnOfferRenewed();
    bool UpdateOffers(); // true when something was drawn
    // The result has the type that CashShopListing::Init stores and OnBought calls once a purchase
    // has gone through.
    std::function<void()> BuyCallback();
    void OnSimpleListingBought();

    std::shared_ptr<CashShopDailyDatabase> dailyDB;
    std::shared_ptr<CashShopSpecialDatabase> specialDB;
    std::shared_ptr<CashShopLuckyChestDatabase> luckyChestDB;
    std::shared_ptr<CashShopEpicChestDatabase> epicChestDB;
    std::shared_ptr<CashShopDollarsDatabase> dollarsDB;
    std::shared_ptr<CashShopContainersDatabase> containersDB;
    std::shared_ptr<CashShopSkinDatabase> skinDB;
    std::vector<std::shared_ptr<CashShopRandomItemListing>> randomItemListings;
    std::vector<std::shared_ptr<CashShopListing>> simpleListings;
    std::shared_ptr<CashShopInfoDatabase> infoDatabase;

    Offer<CashShopDailyListing> daily;
    Offer<CashShopSpecialListing> special;
    Offer<CashShopLuckyChestListing> luckyChest;
    Offer<CashShopEpicChestListing> epicChest;
    std::vector<std::shared_ptr<CashShopDollarListing>> dollarListings;
    std::vector<std::shared_ptr<CashShopContainerListing>> containerListings;
    std::vector<std::shared_ptr<CashShopSkinListing>> skinListings;
    Engine::Event<> listingBought;
};

} // namespace Tovak
