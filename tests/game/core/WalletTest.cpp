/*
 * Checks the wallet of dollars, gems and tokens: what it accepts, which events it raises, what it
 * passes on to the statistics and how it takes part in saving. The fixture connects a real wallet
 * and real statistics to a fake save and a fake tutorial service. Both change events write into
 * one list, so their order can be compared too.
 */
#include "engine/scene/World.h"
#include "game/core/ServiceProvider.h"
#include "game/items/ResourcesService.h"
#include "game/items/WeaponSubType.h"
#include "game/liveops/StatsService.h"
#include "tests/game/core/FakeSaveService.h"
#include "tests/game/core/FakeTutorialService.h"

#include <gmock/gmock.h>

#include <limits>

using namespace Tovak;
using testing::ElementsAre;

namespace {

// The wallet with the statistics that it feeds.
struct WalletTest : testing::Test, Engine::Trackable
{
    // Services are registered from the bottom up: save and tutorial first, then the statistics,
    // and last the wallet that feeds them.
    WalletTest()
    {
        ServiceProvider::AddOrReplaceService<ISaveService>(save);
        ServiceProvider::AddOrReplaceService<ITutorialService>(tutorial);
        stats = std::make_shared<StatsService>();
        ServiceProvider::AddOrReplaceService<IStatsService>(stats);
        wallet = std::make_shared<ResourcesService>();
        wallet->OnResourceChanged().Add(this, &WalletTest::OnChanged);
        wallet->OnGemsChanged().Add(this, &WalletTest::OnGems);
    }
    void OnChanged(PaymentType type, int value) { changes.emplace_back(static_cast<int>(type), value); }
    void OnGems(int value) { changes.emplace_back(-1, value); }

    Engine::World world;
    std::shared_ptr<FakeSaveService> save = std::make_shared<FakeSaveService>();
    std::shared_ptr<FakeTutorialService> tutorial = std::make_shared<FakeTutorialService>();
    std::shared_ptr<StatsService> stats;
    std::shared_ptr<ResourcesService> wallet;
    std::vector<std::pair<int, int>> changes;
};

// OwnEvent marks entries from the separate gems event, which carries no payment type.
constexpr int Gems = 0, Tokens = 2, Dollars = 3, OwnEvent = -1;

} // namespace

TEST_F(WalletTest, AddsPaysAndTells)
{
    wallet->OnLoad(R"({"dollars":1000,"diamonds":20,"tokens":5})");
    EXPECT_TRUE(changes.empty());
    EXPECT_EQ(wallet->Status(), DirtyStatus::CLEAR);

    EXPECT_FALSE(wallet->TryPayWithDollars(1001));
    EXPECT_EQ(wallet->Status(), DirtyStatus::CLEAR);
    wallet->AddGems(-30);
    // 20 - 30 is told as -10 first and then, lifted, as 0. Each value goes out on the general
    // event before the gems' own.
    EXPECT_THAT(changes, ElementsAre(std::pair(Gems, -10), std::pair(OwnEvent, -10), std::pair(Gems, 0),
                                     std::pair(OwnEvent, 0)));
    changes.clear();
    wallet->AddDollars(250);
    EXPECT_TRUE(wallet->TryPayWithCurrency(PaymentType::TOKEN, 5));
    // Adding dollars tells 1250 twice, while paying with tokens tells its result once.
    EXPECT_THAT(changes,
                ElementsAre(std::pair(Dollars, 1250), std::pair(Dollars, 1250), std::pair(Tokens, 0)));
    // This value is no currency one can pay with, so even a price of 0 is refused.
    EXPECT_FALSE(wallet->TryPayWithCurrency(static_cast<PaymentType>(1), 0));

    // Taking away is no collecting.
    wallet->AddDollars(-300);
    EXPECT_EQ(wallet->Dollars(), 950);
    EXPECT_EQ(stats->GetCount(StatKey::DOLLAR_COLLECTED), 250u);
    EXPECT_EQ(stats->GetCount(StatKey::GEM_COLLECTED), 0u);
    // 950 more than the largest int would overflow, so the sum stops at that limit.
    wallet->AddDollars(std::numeric_limits<int>::max());
    EXPECT_EQ(wallet->Dollars(), std::numeric_limits<int>::max());
}

TEST_F(WalletTest, IsOneRecordOfTheSave)
{
    EXPECT_TRUE(save->records.empty());
    // The records join the save during a frame, not when they are constructed.
    world.Frame();
    EXPECT_THAT(save->records, testing::UnorderedElementsAre(wallet.get(), stats.get()));

    wallet->OnLoad(R"({"dollars":-5,"diamonds":3,"tokens":0})");
    wallet->AddDollars(1500);
    // The loaded -5 counts as 0, or the sum would be 1495. Asking for the data also moves the
    // status on to PEDDING.
    EXPECT_EQ(wallet->GetSaveData(), R"({"dollars":1500,"diamonds":3,"tokens":0})");
    EXPECT_EQ(wallet->Status(), DirtyStatus::PEDDING);
    wallet->AddTokens(1); // while the write is on its way
    // A successful write does not clear the status here, because the token added meanwhile is not
    // in what was written.
    wallet->OnSaveCompleted(true);
    EXPECT_EQ(wallet->Status(), DirtyStatus::DIRTY);
    EXPECT_THROW(wallet->OnLoad("[1"), std::runtime_error);
}
