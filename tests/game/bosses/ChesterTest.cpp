#include "engine/visual/GroundMarker.h"
#include "game/bosses/chester/ChesterBalloonController.h"
#include "tests/game/bosses/BossFight.h"

#include <gmock/gmock.h>

using namespace Tovak;
using namespace Tovak::Test;
using Engine::Vec3;
using testing::Each;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

struct ChesterTest : testing::Test, BossFight
{
    ChesterTest() : BossFight("ChesterBoss") {}

    std::vector<ChesterBalloonController*> Balloons()
    {
        return world.FindAll<ChesterBalloonController>();
    }
    static void Hit(ChesterBalloonController& balloon, int times)
    {
        for (int i = 0; i < times; ++i)
            balloon.TakeDamage(1000, Engine::Forward, WeaponSubType::PISTOL, 0);
    }
    int SignsShown()
    {
        int shown = 0;
        for (const auto* marker : world.FindAll<Engine::GroundMarker>())
            shown += marker->kind != Engine::MarkerKind::Shade;
        return shown;
    }
};

} // namespace

TEST_F(ChesterTest, HeReappearsWhereTheHeroWasAndSpins)
{
    Attack(AttackType::NORMAL);
    Pass(5);
    EXPECT_THAT(hero->blows, SizeIs(1));
    EXPECT_NEAR(boss->GetTransform().Position().z, 13, 0.01f);
    EXPECT_EQ(completed, 1);

    Attack(AttackType::NORMAL);
    while (SignsShown() == 0)
        Pass(0.1);
    hero->GetTransform().SetPosition({8, 0, 5});
    Pass(5);
    EXPECT_THAT(hero->blows, SizeIs(1));
    EXPECT_EQ(completed, 2);
}

TEST_F(ChesterTest, OneBalloonBurstsOverTheHeroUnlessItIsHitThreeTimes)
{
    Attack(AttackType::HEAVY);
    Pass(1);
    ASSERT_THAT(Balloons(), SizeIs(1));
    Hit(*Balloons()[0], 2);
    EXPECT_EQ(Balloons()[0]->HitPoints(), 1);
    Pass(6);
    EXPECT_THAT(hero->blows, SizeIs(1));
    EXPECT_THAT(Balloons(), IsEmpty());
    EXPECT_EQ(SignsShown(), 0);

    Attack(AttackType::HEAVY);
    Pass(1);
    Hit(*Balloons().at(0), 5);
    Pass(6);
    EXPECT_THAT(hero->blows, SizeIs(1));
    EXPECT_THAT(Balloons(), IsEmpty());
}

TEST_F(ChesterTest, ManyBalloonsStandInTheArenaAndAreReadyAgainAfterAWhile)
{
    Attack(AttackType::AREA);
    Pass(1.5);
    EXPECT_THAT(Balloons(), SizeIs(6));
    for (const auto* balloon : Balloons())
        EXPECT_LE(Engine::Length(balloon->GetTransform().Position()), 20.5f);
    Pass(1);
    EXPECT_EQ(completed, 1);
    EXPECT_THAT(Attacks().GetAvailableAttacks(nullptr), testing::ElementsAre(AttackType::HEAVY));
    Pass(11);
    EXPECT_THAT(Attacks().GetAvailableAttacks(nullptr),
                testing::ElementsAre(AttackType::HEAVY, AttackType::AREA));
    EXPECT_THAT(Balloons(), IsEmpty());
}

TEST_F(ChesterTest, HisDeathTakesBalloonsAndSignsAlongEvenWhileTheyAppear)
{
    Play();
    Attack(AttackType::AREA);
    while (Balloons().empty())
        Pass(0.02);
    Health().TakeDamage(100000, Engine::Forward, WeaponSubType::PISTOL, 0);
    Pass(2);
    EXPECT_THAT(Balloons(), IsEmpty());
    EXPECT_EQ(SignsShown(), 0);
    EXPECT_THAT(hero->blows, IsEmpty());

    boss->Object().Destroy();
    Pass(0.1);
    EXPECT_THAT(world.FindAll<ChesterBalloonController>(), IsEmpty());
}

TEST_F(ChesterTest, AHitWhileHeRestsMakesHimAttackAtOnce)
{
    Play();
    const auto isResting = [this] { return boss->Machine().currentStateType == EnemyStateType::IDLE; };
    while (!isResting())
        Pass(0.02);
    Health().TakeDamage(1, Engine::Forward, WeaponSubType::PISTOL, 0);
    EXPECT_EQ(boss->Machine().currentStateType, EnemyStateType::GET_HIT);
    Pass(0.6);
    EXPECT_EQ(boss->Machine().currentStateType, EnemyStateType::ATTACK);
}

TEST_F(ChesterTest, HeFightsOnByHimselfAndAfterHisWinToo)
{
    Play();
    Pass(60);
    EXPECT_GE(hero->blows.size(), 8u);
    Publish(OnDazuDeathEventArgs());
    EXPECT_EQ(boss->Machine().currentStateType, EnemyStateType::IDLE_INFINITE);
    Pass(3);
    EXPECT_NE(boss->Machine().currentStateType, EnemyStateType::IDLE_INFINITE);
}
