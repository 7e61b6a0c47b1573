#include "game/combat/looks/FollowParticles.h"
#include "game/combat/looks/ParticleSystemHandler.h"
#include "tests/game/campaign/Meadow.h"

#include <gtest/gtest.h>

using namespace Tovak;
using Engine::Vec3;

namespace {

struct SceneryTest : testing::Test, Test::Meadow
{
};

} // namespace

TEST_F(SceneryTest, OneBalloonAfterTheOtherLeavesItsBunch)
{
    Engine::Instantiate("Balloons").SetPosition({5, 0, 5});
    Pass(0.1);
    const auto balloons = [this] { return world.FindAll<ParticleSystemHandler>(); };
    ASSERT_EQ(balloons().size(), 1u);
    const Engine::Ref<ParticleSystemHandler> first = balloons().front();
    const float start = first->Object().Position().y;
    Pass(3);
    EXPECT_NEAR(first->Object().Position().y, start + 3.9f, 0.1f);
    Pass(9);
    EXPECT_FALSE(first);
    ASSERT_EQ(balloons().size(), 1u);
    EXPECT_LT(balloons().front()->Object().Position().y, 6);
}

TEST_F(SceneryTest, SparksFlyBehindAHeroInAHurryUntilHeIsNot)
{
    const auto speed = Engine::Content::Get<Effect>("SpeedEffect");
    hero->Find<EffectsManager>()->AddEffect(speed, 0, 1);
    const Engine::Ref<FollowParticles> sparks = world.Find<FollowParticles>();
    ASSERT_TRUE(sparks);
    for (int i = 0; i < 30; ++i) {
        hero->GetTransform().SetPosition({0.15f * static_cast<float>(i), 0, 0});
        world.Frame();
    }
    const float behind = hero->GetTransform().Position().x - sparks->GetTransform().Position().x;
    EXPECT_GT(behind, 0.5f);
    EXPECT_LT(behind, 2);
    Pass(1);
    EXPECT_FALSE(sparks);
}
