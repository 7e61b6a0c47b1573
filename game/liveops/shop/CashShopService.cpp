/*
 * Runs the shop's listings: fixed ones copied from databases, random ones, and four offers that
 * are replaced when they expire. Restore sets everything up from the save, drawing anew each offer
 * that RestoreOffer can't bring back. After that OnTimer calls UpdateOffers, which renews what has
 * run out and saves if something changed. The listings made here get the same BuyCallback, which
 * leads to OnSimpleListingBought, and the offers reach listeners through Present.
 */
#include "game/liveops/shop/CashShopService.h"

#include "engine/content/Fields.h"
#include "engine/content/Json.h"
#include "engine/scene/WhileAlive.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/DateTimeUtils.h"
#include "game/core/time/Now.h"
#include "game/liveops/shop/CashShopInfoDatabase.h"
#include "game/liveops/shop/CashShopSave.h"
#include "game/liveops/shop/listings/CashShopContainersDatabase.h"
#include "game/liveops/shop/listings/CashShopDollarsDatabase.h"
#include "game/liveops/shop/listings/CashShopSkinDatabase.h"
#include "game/liveops/shop/offers/CashShopDailyDatabase.h"
#include "game/liveops/shop/offers/CashShopEpicChestDatabase.h"
#include "game/liveops/shop/offers/CashShopLuckyChestDatabase.h"
#include "game/liveops/shop/offers/CashShopSpecialDatabase.h"
#include "game/online/ISaveService.h"
#include "game/online/SaveProgress.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<CashShopService> registration("CashShopService");

} // namespace

CashShopService::CashShopService() : WaitingRecord(Holds<CashShopSave>), Notifier(NotificationType::STORE) {}

std::function<void()> CashShopService::BuyCallback()
{
    return WhileAlive(*this, &CashShopService::OnSimpleListingBought);
}

void CashShopService::OnSimpleListingBought()
{
    // Marked dirty first, so that the save right after includes this record. Saving at once keeps
    // a purchase from waiting for the next timed save.
    SetDirty();
    Service<ISaveService>().Save();
    listingBought();
}

void CashShopService::InitStaticListings()
{
    // Copies take the callback and the state of this shop, while the databases keep their own
    // listings.
    dollarListings = dollarsDB->GetListingCopies();
    containerListings = containersDB->GetListingCopies();
    skinListings = skinDB->GetListingCopies();
    const auto init = [this](const auto& listings) {
        for (const auto& listing : listings)
            listing->Init(BuyCallback());
    };
    init(dollarListings);
    init(containerListings);
    init(skinListings);
    init(simpleListings);
    init(randomItemListings);
}

template <class Listing>
void CashShopService::Present(Offer<Listing>& offer, std::shared_ptr<Listing> listing)
{
    // A null listing is allowed and still announced, so listeners learn that there is nothing to
    // show.
    offer.listing = std::move(listing);
    if (offer.listing)
        offer.listing->OnAvailabilityChanged = WhileAlive(*this, [this] { SetDirty(); });
    offer.updated(offer.listing);
}

void CashShopService::InitDaily()
{
    // Set before Present, because a listener of the updated event may ask for the new expiry.
    daily.expireTime = DateTimeUtils::GetExpirationTime(dailyDB->ResetTime, Now());
    Present(daily, dailyDB->CreateDailyListing(BuyCallback()));
    OnOfferRenewed();
}

void CashShopService::InitSpecial()
{
    special.expireTime = DateTimeUtils::GetExpirationTime(specialDB->ResetTime, Now());
    Present(special, specialDB->GetSpecialListing(BuyCallback()));
    OnOfferRenewed();
}

void CashShopService::InitLuckyChest()
{
    luckyChest.expireTime = DateTimeUtils::GetExpirationTime(luckyChestDB->ResetTime, Now());
    Present(luckyChest, luckyChestDB->GetLuckyChestItem(BuyCallback()));
    OnOfferRenewed();
}

void CashShopService::InitEpicChest()
{
    epicChest.expireTime = DateTimeUtils::GetExpirationTime(epicChestDB->ResetTime, Now());
    Present(epicChest, epicChestDB->GetEpicChestItem(BuyCallback()));
    OnOfferRenewed();
}

void CashShopService::OnOfferRenewed()
{
    SetDirty(); // a restart shows the same offers
    Notify();
}

// Returns false if the offer has to be drawn anew: nothing stored, expired, or no longer known to
// the database. The expiry may be overwritten even then, so the caller must follow up with the
// matching Init method, which sets it again.
template <class Listing, class Database, class Save>
bool CashShopService::RestoreOffer(Offer<Listing>& offer, const Database& database,
                                   const std::optional<Save>& save, const DateTimeSimple& expireTime)
{
    offer.expireTime = expireTime.IsValid() ? DateTime(expireTime) : DateTime();
    // An offer is over at the very moment of its expiry, just as in UpdateOffers.
    if (!save || Now() >= offer.expireTime)
        return false;
    auto listing = database.GetDataFromSave(*save, BuyCallback());
    if (!listing) // what it sold is gone
        return false;
    Present(offer, std::move(listing));
    return true;
}

void CashShopService::Restore(const std::string& saveData)
{
    // Must run first: the random listings need their Init before InitFromSave or InitNew is called
    // on them below.
    InitStaticListings();
    CashShopSave save;
    // If the record can't be read, the four offers find no stored listing and are drawn anew.
    const bool isStored = Engine::JsonRecord::Read(saveData, save);
    if (!RestoreOffer(daily, *dailyDB, save.dailyListingSave, save.dailyExpireTime))
        InitDaily();
    if (!RestoreOffer(special, *specialDB, save.specialListingSave, save.specialExpireTime))
        InitSpecial();
    if (!RestoreOffer(luckyChest, *luckyChestDB, save.luckyChestListingSave, save.luckyExpireTime))
        InitLuckyChest();
    if (!RestoreOffer(epicChest, *epicChestDB, save.epicChestListingSave, save.epicExpireTime))
        InitEpicChest();
    if (!isStored)
        return; // the timer's first pass draws the rest
    // A listing added to the shop after the save was made has no entry and starts new, while
    // entries of removed listings are ignored.
    for (const auto& listing : randomItemListings) {
        const auto stored =
            std::find_if(save.randomListingSaves.begin(), save.randomListingSaves.end(),
                         [&listing](const auto& entry) { return entry.listingGUID == listing->GUID; });
        if (stored != save.randomListingSaves.end())
            listing->InitFromSave(*stored);
        else
            listing->InitNew();
    }
}

std::string CashShopService::WriteRestored()
{
    CashShopSave save;
    // An offer without a listing is left out, so the next start tries to draw one again, even
    // before the expiry.
    if (daily.listing)
        save.dailyListingSave = daily.listing->GetSave();
    save.dailyExpireTime = daily.expireTime;
    if (special.listing)
        save.specialListingSave = special.listing->GetSave();
    save.specialExpireTime = special.expireTime;
    if (luckyChest.listing)
        save.luckyChestListingSave = luckyChest.listing->GetSave();
    save.luckyExpireTime = luckyChest.expireTime;
    if (epicChest.listing)
        save.epicChestListingSave = epicChest.listing->GetSave();
    save.epicExpireTime = epicChest.expireTime;
    for (const auto& listing : randomItemListings)
        save.randomListingSaves.push_back(listing->GetSave());
    save.notification = HasNotification();
    return Engine::JsonRecord::Write(save);
}

void CashShopService::StartTimer(bool start)
{
    RunTimer(start);
}

void CashShopService::OnTimer()
{
    // One save covers the whole pass, however many offers were renewed in it.
    if (UpdateOffers())
        SaveProgress();
}

bool CashShopService::UpdateOffers()
{
    // Read once, so that all offers are measured against the same moment.
    const DateTime now = Now();
    bool changed = false;
    // Takes the expiry by reference, as init writes the next one into the same offer; without that
    // the offer would be renewed on every pass. If the stored expiry is three days ahead but the
    // next reset is tomorrow, tomorrow counts.
    const auto renew = [this, &now, &changed](DateTime& expireTime, const ResetTime& resetTime,
                                              void (CashShopService::*init)()) {
        // Sooner than it was said to, should the clock have been put back.
        expireTime = std::min(expireTime, DateTimeUtils::GetExpirationTime(resetTime, now));
        if (now < expireTime)
            return;
        (this->*init)();
        changed = true;
    };
    renew(daily.expireTime, dailyDB->ResetTime, &CashShopService::InitDaily);
    renew(special.expireTime, specialDB->ResetTime, &CashShopService::InitSpecial);
    renew(luckyChest.expireTime, luckyChestDB->ResetTime, &CashShopService::InitLuckyChest);
    renew(epicChest.expireTime, epicChestDB->ResetTime, &CashShopService::InitEpicChest);
    for (const auto& listing : randomItemListings)
        if (listing->Update()) {
            // The four offers mark the record dirty through OnOfferRenewed; random listings have
            // no such step, so it is done here.
            SetDirty();
            changed = true;
        }
    return changed;
}

void CashShopService::Describe(Engine::Fields& f)
{
    f("dailyDB", dailyDB)("specialDB", specialDB)("luckyChestDB", luckyChestDB)("epicChestDB", epicChestDB);
    f("dollarsDB", dollarsDB)("containersDB", containersDB)("skinDB", skinDB);
    // These two lists are part of the component's own data, unlike the dollar, container and skin
    // listings, which InitStaticListings copies from the databases above.
    f("randomItemListings", randomItemListings)("simpleListings", simpleListings);
    f("InfoDatabase", infoDatabase);
}

} // namespace Tovak
