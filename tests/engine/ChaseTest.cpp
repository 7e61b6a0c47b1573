/*
 * Plays a built map for a counted number of frames, gathers the walker's counters and the place of
 * each root object, and demands that two such runs are exactly equal. Each run has a World of its
 * own, so state left behind by the first would show as a difference.
 */
#include "bench/ChaseMap.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

struct Played
{
    int coins, touches, strikes;
    std::vector<float> places; // to the bit
    bool operator==(const Played&) const = default;
};

Played Play(int seconds)
{
    World world;
    const auto& walker = ChaseMap::Build(world, 10);
    for (int i = 0; i < 60 * seconds; ++i)
        world.Frame();
    Played played{walker.coins, walker.touches, walker.strikes, {}};
    for (const SceneObject* root : world.ActiveScene().Roots()) {
        const Vec3 p = root->Position();
        const Quat q = root->Rotation();
        played.places.insert(played.places.end(), {p.x, p.y, p.z, q.x, q.y, q.z, q.w});
    }
    return played;
}

} // namespace

TEST(ChaseTest, ThePackChasesTheWalkerTheSameWayEachTime)
{
    const Played first = Play(60);
    EXPECT_GT(first.coins, 3);
    EXPECT_GT(first.strikes, 10);
    EXPECT_GT(first.touches, 60 * 60) << "the floor at least";
    // Each root adds seven floats, three of position and four of rotation, so i is its x and i + 1
    // its height.
    for (size_t i = 0; i < first.places.size(); i += 7) {
        EXPECT_LT(std::abs(first.places[i]), 25);
        EXPECT_NEAR(first.places[i + 1], 0, 0.06f);
    }
    EXPECT_EQ(Play(60), first);
}
