/*
 * Checks that AttackablesTracker gives out the numbers 1 to 255, then 0, then 1 again, and that a
 * number nobody holds leads to null.
 */
#include "engine/scene/World.h"
#include "game/multiplayer/avatar/body/AttackablesTracker.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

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
    // Registering null must leave no entry: 0 still means nobody.
    tracker.Register(nullptr);
    EXPECT_EQ(tracker.GetAttackableFromGUID(0), nullptr);
    EXPECT_EQ(tracker.GetAttackableFromGUID(9), nullptr);
}

} // namespace
