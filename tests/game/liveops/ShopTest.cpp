/*
 * Runs the cash shop inside a small game that can be closed and opened again from its save. The
 * tests buy offers, move the clock, spoil saves and draw deals, then compare wallet, pockets and
 * offers with what the shop writes as JSON. The offers' timer has to be started with StartTimer
 * before renewal is looked at. Restart replaces the whole game, so what was fetched before it must
 * be fetched again.
 */
#include "tests/game/liveops/LiveOpsGame.h"

#include "engine/content/Json.h"
#include "game/items/data/ItemData.h"
#include "game/items/data/SkinData.h"
#include "game/liveops/shop/CashShopSave.h"
#include "game/liveops/shop/CashShopService.h"
#include "game/liveops/shop/listings/CashShopDollarListing.h"
#include "game/liveops/shop/listings/CashShopSkinListing.h"
#include "game/liveops/shop/offers/CashShopDailyDatabase.h"

#include <gmock/gmock.h>

using namespace Tovak;

namespace {

struct ShopTest : testing::Test, Tovak::Test::ReopenedGame
{
    // Looked up at each call, because a reference kept over a restart would belong to the game
    // that is gone.
    CashShopService& Shop() { return game->Find<CashShopService>(); }
    // Goes through the text of the save rather than the live offers, so a test sees just what a
    // reopened game would get. The check is an EXPECT since ASSERT can't stand in a function that
    // returns a value.
    CashShopSave Saved()
    {
        CashShopSave save;
        EXPECT_TRUE(Engine::JsonRecord::Read(Shop().GetSaveData(), save));
        return save;
    }
};

} // namespace

TEST_F(ShopTest, OffersStandUntilTheirTimeIsUp)
{
    Shop().StartTimer(true);
    const std::string before = Shop().GetSaveData();
    EXPECT_TRUE(Shop().HasNotification());
    Restart(game->clock->now);
    Shop().StartTimer(true);
    EXPECT_FALSE(Shop().HasNotification());
    // The notice is the one thing that the restart may change. With it put back, the whole text
    // must equal the first save, which proves that no offer was drawn again.
    auto old = Saved();
    old.notification = true;
    EXPECT_EQ(Engine::JsonRecord::Write(old), before);

    int renewed = 0;
    Shop().OnDailyListingsUpdated().Add(&Shop(), [&renewed](const auto&) { ++renewed; });
    // Even with the 31 seconds added to the clock, 9 are left before the offers expire, so nothing
    // may be renewed yet.
    game->clock->now = Shop().DailyExpireTime() - std::chrono::seconds(40);
    game->Advance(31);
    EXPECT_EQ(renewed, 0);
    game->clock->now = Shop().DailyExpireTime();
    game->Advance(31);
    EXPECT_EQ(renewed, 1);
    EXPECT_EQ(Shop().Status(), DirtyStatus::DIRTY);
}

// Opening a box saves. Whoever is cut off right after any save has paid and got it, or neither.
TEST_F(ShopTest, EverySaveThatKnowsOfAPaymentKnowsThatTheOfferIsSold)
{
    int saves = 0, sold = 0;
    game->save->OnSave = [this, &saves, &sold] {
        ++saves;
        EXPECT_EQ(Shop().Status(), DirtyStatus::DIRTY);
        const CashShopSave save = Saved();
        // Each negated flag counts as 0 or 1, so the sum is the number of offers that this save
        // knows as sold. It is compared at every save, also at those in the middle of a purchase.
        EXPECT_EQ(sold, !save.dailyListingSave->IsAvailable + !save.specialListingSave->IsAvailable +
                            !save.luckyChestListingSave->IsAvailable +
                            !save.epicChestListingSave->IsAvailable);
    };
    const auto buyTwice = [this, &saves, &sold](const auto& offer) {
        offer->Buy(); // without a gem
        EXPECT_TRUE(offer->IsAvailable);
        EXPECT_EQ(std::exchange(saves, 0), 0);
        game->wallet->AddGems(500);
        // Raised before Buy because the saves happen inside it. An offer marked as sold only after
        // its box was opened would leave the first of them one short.
        ++sold;
        offer->Buy();
        EXPECT_GE(saves, 1);
        const int left = game->Gems();
        EXPECT_LT(left, 500);
        offer->Buy();
        EXPECT_EQ(game->Gems(), left);
        // Takes away what is left, so that the next offer too is first tried without a gem.
        game->wallet->AddGems(-left);
        saves = 0;
    };
    buyTwice(Shop().GetLuckyChestListing());
    buyTwice(Shop().GetEpicChestListings());
    buyTwice(Shop().GetDailyListings());
    buyTwice(Shop().GetSpecialListing());
    // The two chests make 2. The daily deal is drawn at random, and adds 1 only if it happens to
    // be a container.
    EXPECT_EQ(
        game->Get<IStatsService>().GetCount(StatKey::CONTAINER_OPENED),
        2 + (dynamic_cast<CashShopContainerListing*>(Shop().GetDailyListings()->Listing().get()) != nullptr));

    Restart(game->clock->now);
    EXPECT_FALSE(Shop().GetLuckyChestListing()->IsAvailable);
    EXPECT_FALSE(Shop().GetEpicChestListings()->IsAvailable);
    EXPECT_FALSE(Shop().GetDailyListings()->IsAvailable);
    EXPECT_FALSE(Shop().GetSpecialListing()->IsAvailable);
}

TEST_F(ShopTest, AnOfferWhoseGoodsAreGoneIsDrawnAnew)
{
    CashShopSave save = Saved();
    save.dailyListingSave->ListingGUIDs = {"CSL_Gone_GEMS_01"};
    save.specialListingSave->ItemDataGUID = 9999;
    save.epicChestListingSave->ListingGUID = "";
    save.luckyChestListingSave->ItemCost = 7;
    // Copied first, since the clock can't be reached through the game once that is reset.
    const DateTime now = game->clock->now;
    game.reset();
    game.emplace(std::map<SaveKey, std::string>{{SaveKey::CASH, Engine::JsonRecord::Write(save)}}, now);
    EXPECT_TRUE(Shop().GetDailyListings()->IsAvailable);
    EXPECT_TRUE(Shop().GetSpecialListing()->ItemData);
    EXPECT_TRUE(Shop().GetEpicChestListings()->Listing);
    // The odd price of 7 must survive: one offer with lost goods doesn't cause the others to be
    // drawn again.
    EXPECT_EQ(Shop().GetLuckyChestListing()->ItemCost, 7);
    Shop().GetSaveData();
}

TEST_F(ShopTest, DiscountsAreTakenOnceAndRoundedDown)
{
    const struct
    {
        float price;
        int discount;
        // 99 less 25 percent is 74.25 and becomes 74. The third row pins 52 where exact arithmetic
        // gives 53, so another way to compute the price would show here.
        float reduced;
    } cases[] = {{100, 30, 70}, {99, 25, 74}, {100, 47, 52}, {10, 49, 5}};
    for (const auto& [price, discount, reduced] : cases) {
        const auto shared = std::make_shared<CashShopDollarListing>();
        shared->ItemCost = price;
        // One listing stands under both keys, yet it may be reduced only once: 100 at 30 has to
        // give 70, not 49.
        const CashShopDailyListing deal({{0, shared}, {101, shared}}, discount);
        EXPECT_EQ(shared->ItemCost, reduced) << price << " at " << discount;
    }
    const auto& deals = *Engine::Content::Get<CashShopDailyDatabase>("DailyDeals");
    for (int i = 0; i < 200; ++i) {
        const auto deal = deals.CreateDailyListing({});
        EXPECT_TRUE(deal->Discount >= 25 && deal->Discount < 50);
        // A deal rebuilt from its save must cost the same as the deal that was saved.
        EXPECT_EQ(deals.GetDataFromSave(deal->GetSave(), {})->Listing()->ItemCost, deal->Listing()->ItemCost);
    }
}

TEST_F(ShopTest, AListingGivesWhatItCosts)
{
    const auto pack = Shop().GetDollarListings().front();
    EXPECT_EQ(pack->GUID, "CSL_500Dollars_GEMS_01");
    int bought = 0;
    Shop().OnListingBought().Add(&Shop(), [&bought] { ++bought; });
    EXPECT_FALSE(pack->Buy());
    // Ten gems pay for one pack but not for two. The count of 1 below shows that listeners don't
    // hear of refused purchases.
    game->wallet->AddGems(10);
    EXPECT_TRUE(pack->Buy());
    EXPECT_FALSE(pack->Buy());
    EXPECT_EQ(game->Dollars(), 500);
    EXPECT_EQ(bought, 1);

    Shop().StartTimer(true);
    const auto find = [] { return Engine::Content::Get<CashShopRandomItemListing>("MarketRareWeapon"); };
    auto market = find();
    const std::string weapon = market->Item()->Name();
    game->wallet->AddDollars(5000);
    EXPECT_TRUE(market->Buy());
    EXPECT_FALSE(market->Buy()); // once a day
    EXPECT_THAT(game->pockets->given, testing::ElementsAre(testing::Pair(weapon, 4)));
    Restart(game->clock->now);
    game->wallet->AddDollars(5000);
    Shop().StartTimer(true);
    market = find();
    EXPECT_EQ(market->Item()->Name(), weapon);
    EXPECT_FALSE(market->IsAvailable());
    game->PassHours(24);
    game->Advance(31);
    EXPECT_TRUE(market->IsAvailable());

    const auto outfit = Shop().GetSkinListings().front();
    game->wallet->AddGems(5000);
    EXPECT_TRUE(outfit->Buy());
    // Naming Inventory's own AddItem passes by any override in the pockets. The outfit is then
    // owned, and an owned outfit can't be bought again.
    game->pockets->Inventory::AddItem(outfit->SkinData, 1);
    EXPECT_FALSE(outfit->Buy());

    CashShopContainerListing unknown; // no such box
    unknown.ItemType = Missions::RewardType::ROYAL_ACC_CONTAINER;
    unknown.PaymentType = PaymentType::DOLLARS;
    unknown.ItemCost = 1;
    const int dollars = game->Dollars();
    // At least 5000 dollars are there, so the price isn't the reason to refuse. The missing box
    // must be noticed before the dollar is taken.
    EXPECT_FALSE(unknown.Buy());
    EXPECT_EQ(game->Dollars(), dollars);
}
