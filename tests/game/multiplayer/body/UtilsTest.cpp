#include "engine/scene/World.h"
#include "game/multiplayer/avatar/body/AttackablesTracker.h"
#include "game/multiplayer/avatar/utils/ListPool.h"
#include "game/multiplayer/avatar/utils/NumberExtensions.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

TEST(MatchUtilsTest, TheSmallestSufficientListComesBack)
{
    using Pool = ListPool<short>; // of this test alone
    auto first = Pool::Get(0);
    EXPECT_EQ(first.capacity(), 16u);
    first.push_back(7);
    const short* const memory = first.data();
    Pool::Return(std::move(first));
    auto again = Pool::Get(8);
    EXPECT_EQ(again.data(), memory);
    EXPECT_TRUE(again.empty());

    Pool::Return(std::vector<short>(4));
    Pool::Return(std::vector<short>(32));
    Pool::Return(std::nullopt);
    EXPECT_EQ(Pool::Get(16).capacity(), 32u);
    EXPECT_EQ(Pool::Get(0).capacity(), 4u);
}

TEST(MatchUtilsTest, BitsOfBytesAndIntegers)
{
    uint8_t flags = 0x80;
    EXPECT_TRUE(NumberExtensions::IsBitSet(flags, 7));
    EXPECT_EQ(NumberExtensions::SetBitNoRef(flags, 0, true), 0x81);
    EXPECT_EQ(NumberExtensions::SetBit(flags, 7, false), 0);
    EXPECT_EQ(flags, 0);
    EXPECT_TRUE(NumberExtensions::IsBitSet(NumberExtensions::SetBitNoRef(int32_t{0}, 31, true), 31));
}

TEST(MatchUtilsTest, TargetsAreNumberedFromOneAndZeroIsNobody)
{
    World world;
    const World::Inside inside(world);
    auto& tracker = world.AddObject("Tracker").AddComponent<AttackablesTracker>();
    ASSERT_EQ(AttackablesTracker::Instance(), &tracker);
    for (int i = 1; i <= 255; ++i)
        ASSERT_EQ(tracker.GetUniqueGUID(), i);
    EXPECT_EQ(tracker.GetUniqueGUID(), 0);
    EXPECT_EQ(tracker.GetUniqueGUID(), 1);
    tracker.Register(nullptr);
    EXPECT_EQ(tracker.GetAttackableFromGUID(0), nullptr);
    EXPECT_EQ(tracker.GetAttackableFromGUID(9), nullptr);
}

} // namespace
