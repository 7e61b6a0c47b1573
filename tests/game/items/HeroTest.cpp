#include "game/items/inventory/InventorySlot.h"
#include "game/items/owned/Hero.h"
#include "game/core/badges/INotificationService.h"
#include "game/items/data/HeroData.h"
#include "tests/game/items/ArmedHero.h"

#include <gtest/gtest.h>

using namespace Tovak;

TEST(Hero, RisesForCardsAndDollarsAndSaysWhenHeCan)
{
    Tovak::Test::ArmedHero game;
    auto& wallet = game.Get<IResourcesService>();
    const auto slot = game.Give("Rex");
    auto& rex = static_cast<Hero&>(*slot->Item);
    const auto badges = [&] {
        return game.Get<INotificationService>().GetAllNotifications(NotificationType::HEROES).size();
    };
    game.Publish(OnHubEnterEventArgs());
    wallet.AddDollars(1);
    rex.LevelUp(true);
    EXPECT_EQ(rex.Level, 0) << "without a card";
    EXPECT_EQ(wallet.Dollars(), 1);

    game.Give("RexCard", 3);
    game.Publish(OnHubEnterEventArgs()); // the first cards are noticed here
    EXPECT_TRUE(rex.HasNotification());
    EXPECT_EQ(badges(), 1u);
    rex.LevelUp(true);
    EXPECT_EQ(rex.Level, 1);
    EXPECT_EQ(wallet.Dollars(), 0);
    EXPECT_EQ(badges(), 0u);

    game.Publish(OnHubExitEventArgs());
    wallet.AddDollars(100);
    EXPECT_FALSE(rex.HasNotification());
    EXPECT_TRUE(rex.CanUpgrade());
    rex.LevelUp(true);
    rex.LevelUp(true);
    EXPECT_EQ(rex.Level, 2) << "the highest";
    EXPECT_EQ(wallet.Dollars(), 98);
    EXPECT_EQ(game.Inventory().GetItem(game.Find("RexCard").get())->Quantity(), 0);
}
