/*
 * Checks how bonuses from several sources add up to one total and how a total is clamped. The
 * fixture listens to the manager, counting its updates and keeping the last total.
 */
#include "engine/scene/World.h"
#include "game/items/bonuses/BonusManager.h"

#include <gtest/gtest.h>

using namespace Tovak;

namespace {

struct BonusTest : testing::Test, Engine::Trackable
{
    BonusTest() { manager.OnBonusUpdated().Add(this, &BonusTest::OnUpdated); }
    void OnUpdated(const BonusContainer& total)
    {
        ++updates;
        last = total;
    }

    Engine::World world;
    // Refers into the world, so it must be declared after it.
    BonusManager& manager = world.AddObject("Hero").AddComponent<BonusManager>();
    int updates = 0;
    BonusContainer last;
};

} // namespace

TEST_F(BonusTest, SumsItsSourcesAndForgetsOnlyWhatPasses)
{
    manager.AddBonus(BonusType::NONE, 5);
    EXPECT_EQ(updates, 0);
    // None of these types adds to the total, not even the unknown 77, yet each call still sends an
    // update.
    for (const auto type : {BonusType::ATTACK_SPEED, BonusType::EFFECTS_DURATION, BonusType::WHISTLE_COOLDOWN,
                            static_cast<BonusType>(77)}) {
        manager.AddBonus(type, 5);
        EXPECT_EQ(manager.GetBonus(type), 0);
    }
    EXPECT_EQ(updates, 4);
    EXPECT_EQ(last, BonusContainer());

    manager.SetBonus(BonusSource::INVENTORY, BonusContainer::Of(BonusType::SPEED, 0.5f));
    // Setting a source again replaces its share: speed is 0.25 now, not 0.75. The added 0.5 then
    // makes 0.75.
    manager.SetBonus(BonusSource::INVENTORY, BonusContainer::Of(BonusType::SPEED, 0.25f));
    manager.SetBonus(BonusSource::UPGRADES, BonusContainer::Of(BonusType::MELEE, 0.5f));
    manager.AddBonus(BonusType::SPEED, 0.5f);
    EXPECT_EQ(last.runBonusPerc, 0.75f);
    manager.RemoveBonus(BonusType::SPEED, 0.25f);
    EXPECT_EQ(manager.GetBonus(BonusType::SPEED), 0.5f);
    // Drops what was added in passing and keeps the sources, so the inventory's 0.25 is left.
    manager._Reset();
    EXPECT_EQ(manager.GetBonus(BonusType::SPEED), 0.25f);
    EXPECT_EQ(manager.GetWeaponBonus(WeaponSubType::MELEE), 0.5f);
    EXPECT_EQ(manager.GetWeaponBonus(WeaponSubType::THROWABLE), 0);
}

TEST(BonusContainer, IsLiftedToZeroOnlyWhereTheCapSaysSo)
{
    BonusContainer bonus = BonusContainer::Of(BonusType::MELEE, -0.2f);
    bonus.hpBonusPerc = -0.2f;
    bonus.runBonusPerc = 0.9f;
    BonusContainer cap = BonusContainer::Of(BonusType::MELEE, 0.5f);
    cap.runBonusPerc = 0.5f;
    // Melee has a cap above zero, so -0.2 is lifted to 0; health has none and stays negative.
    // Running stays at 0.9 although its cap is 0.5.
    bonus.Clamp(cap);
    EXPECT_EQ(bonus.meleeBonusPerc, 0);
    EXPECT_EQ(bonus.hpBonusPerc, -0.2f);
    EXPECT_EQ(bonus.runBonusPerc, 0.9f);
}
