#include "bench/Arena.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

class ArenaTest : public testing::Test
{
protected:
    static void Rest(const Match& match)
    {
        for (const Match::Peer* player : match.Players())
            player->Only<Arena::Bot>().Rest();
    }
    Arena::Scenery scenery;
};

TEST_F(ArenaTest, AfterALossyFightAllAgreeToTheLastBit)
{
    Match match(8, {.delay = 3, .uneven = 3, .loss = 0.05f}, Arena::Prepare());
    Arena::Fill(match);
    match.Frames(60 * 60);
    match.SetQuality({.delay = 3});
    Rest(match);
    match.Frames(240); // the last shots land
    const auto state = StateOf(match.Server());
    ASSERT_EQ(state.size(), 8u);
    int hits = 0;
    for (const Arena::Figure* figure : match.Server().All<Arena::Figure>()) {
        hits += figure->hitCount;
        EXPECT_NEAR(figure->GetTransform().Position().y, 0.8f, 0.8f);
    }
    EXPECT_GT(hits, 100);
    for (const Match::Peer* player : match.Players())
        EXPECT_TRUE(StateOf(*player) == state) << player->runner->LocalPlayer().Text();
}

TEST_F(ArenaTest, NothingIsCorrectedWhileNobodyIsHit)
{
    Match match(8, {.delay = 4, .uneven = 1}, Arena::Prepare());
    Arena::Fill(match);
    match.Frames(30);
    for (const Match::Peer* peer : match.Peers())
        for (Hitbox* hitbox : peer->All<Hitbox>())
            hitbox->SetEnabled(false);
    match.Frames(60);
    const auto count = [&match] {
        uint32_t corrections = 0;
        for (const Match::Peer* player : match.Players())
            corrections += player->runner->Figures().corrections;
        return corrections;
    };
    const uint32_t before = count();
    match.Frames(1200);
    EXPECT_EQ(count(), before);
    int flying = 0;
    for (const Arena::Weapon* weapon : match.Server().All<Arena::Weapon>())
        flying += weapon->CountFlying();
    EXPECT_GT(flying, 20) << "they should have fought";
}

} // namespace
