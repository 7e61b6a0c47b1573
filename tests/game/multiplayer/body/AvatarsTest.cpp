// How an avatar obeys, is hurt, dies and returns, on a server and on phones behind a bad line.

#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "game/combat/effects/BonusEffect.h"
#include "game/core/time/ITimersManager.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/multiplayer/arena/PlayerSpawnPoint.h"
#include "game/multiplayer/avatar/body/NetworkEffectsManager.h"
#include "game/multiplayer/avatar/body/NetworkPlayerAttackable.h"
#include "game/multiplayer/avatar/weapons/NetworkBulletManager.h"
#include "game/multiplayer/avatar/weapons/NetworkInventoryAdapter.h"
#include "tests/game/multiplayer/fight/Fighters.h"

using namespace Tovak;
using namespace Tovak::Test;

namespace {

// Late but with no loss set, for tests that compare speeds and corrections exactly.
constexpr LineQuality CleanLine{.delay = 3};
const Loadout WithPopgun{.weapons = {{Popgun, 3}}};

// Holds no fight of its own: each test makes its Fighters with the number of players and the line
// it needs.
class AvatarsTest : public FightTest
{
protected:
    static float SpeedOf(const SceneObject& avatar)
    {
        return avatar.Find<NetworkMovementController>()->MoveSpeed.Get();
    }
    // Deals the damage in the server's world, as the server decides about hit points. Phones learn
    // of it only after some frames.
    static void Hurt(Fighters& fight, uint32_t player, int damage, int by = 1)
    {
        const World::Inside inside(fight.match.Server().GetWorld());
        fight.Avatar(player).Find<IAttackable>()->TakeDamage(damage, Forward, WeaponSubType::PISTOL, 250, by);
    }
};

TEST_F(AvatarsTest, StepsAndRollsAnswerAtOnceAndAreNotCorrected)
{
    Fighters fight(1, WithPopgun, CleanLine);
    auto& fingers = fight.FingersOf(1);
    const SceneObject &own = fight.OwnAvatar(1), &there = fight.Avatar(1);
    const auto& movement = *own.Find<NetworkMovementController>();
    const auto before = fight.match.Player(1).runner->Figures().corrections;

    fingers.held.moveVector = {1, 0};
    std::vector<float> speeds;
    for (int i = 0; i < 7; ++i) {
        fight.match.Frames(1);
        speeds.push_back(SpeedOf(own));
    }
    // He gains 1.5 in each frame up to 7.5, reached in the fifth. His own phone shows this from
    // the first frame, without waiting for the server.
    EXPECT_EQ(speeds, (std::vector<float>{1.5f, 3, 4.5f, 6, 7.5f, 7.5f, 7.5f}));
    EXPECT_GT(own.Position().x, 0.1f);
    // The server hears of the stick only after the delay, so its avatar is still behind.
    EXPECT_LT(there.Position().x, own.Position().x);
    fight.match.Frames(60);
    fingers.held.moveVector = {0, 0};
    fight.match.Frames(1);
    // There is no slowing down: one frame after the stick is let go he stands.
    EXPECT_EQ(SpeedOf(own), 0);

    fingers.held.attackVector = {0, 1};
    fingers.held.SetDash(true);
    int ticks = 0;
    // One frame passes before the first look, so that the roll has begun. After that each frame
    // that still finds him rolling is counted.
    for (fight.match.Frames(1); movement.IsDash; fight.match.Frames(1))
        ++ticks;
    EXPECT_EQ(ticks, TicksIn(0.55f - 0.08f));
    EXPECT_NEAR(own.Position().z, 5.5f, 0.5f);
    EXPECT_GT(own.Forward().z, 0.99f);

    fight.match.Frames(30);
    // After the pause the server has worked through the same input. Both have come to the same
    // place by themselves, as the unchanged number of corrections shows.
    EXPECT_LT(Distance(own.Position(), there.Position()), 0.002f);
    EXPECT_EQ(fight.match.Player(1).runner->Figures().corrections, before);
}

TEST_F(AvatarsTest, NobodyJumpsOnABadLine)
{
    Fighters fight(2, WithPopgun, {.delay = 3, .uneven = 2, .loss = 0.02f});
    // The same avatar twice: on the phone of the one who moves it and on the phone of the one who
    // watches.
    const SceneObject* const seen[] = {&fight.OwnAvatar(1), &fight.Avatar(fight.match.Player(2), 1)};
    Vec3 before[] = {seen[0]->Position(), seen[1]->Position()};
    float longest[] = {0, 0};
    for (int frame = 0; frame < 1200; ++frame) {
        // A division of whole numbers, so he holds his course for 45 frames and then turns by one
        // radian at once.
        const float angle = static_cast<float>(frame / 45);
        fight.FingersOf(1).held.moveVector = {std::cos(angle), std::sin(angle)};
        fight.match.Frames(1);
        for (int i = 0; i < 2; ++i) {
            const Vec3 now = seen[i]->Position();
            // Measures the way since the last frame and stores the new place for the next one in
            // the same step.
            longest[i] = std::max(longest[i], Distance(now, std::exchange(before[i], now)));
        }
    }
    // At full speed he covers 0.125 in a frame, so the limits are 0.1875 for himself and 0.3125
    // for the watcher. A jump after lost input would be longer.
    constexpr float Step = 7.5f / 60;
    EXPECT_LT(longest[0], Step * 1.5f) << "to himself";
    EXPECT_LT(longest[1], Step * 2.5f) << "to the other";
}

TEST_F(AvatarsTest, WhoFallsSilentStandsStill)
{
    Fighters fight(1, WithPopgun, CleanLine);
    fight.FingersOf(1).held.moveVector = {1, 0};
    fight.match.Frames(30);
    fight.match.Player(1).sleeps = true;
    // Gives the server time to use up what was still on its way and to let him stop. The stick
    // stays pushed on the phone, so it is the silence that stops him.
    fight.match.Frames(45);
    const Vec3 stopped = fight.Avatar(1).Position();
    // Makes sure that he did run: thirty frames from a standstill come to about 3.5.
    EXPECT_GT(stopped.x, 3);
    fight.match.Frames(60);
    EXPECT_EQ(fight.Avatar(1).Position(), stopped);
}

TEST_F(AvatarsTest, WhoRunsAsARoundEndsIsNoLongerHeard)
{
    Fighters fight(2, WithPopgun);
    fight.FingersOf(1).held.moveVector = {1, 0};
    // The stick stays pushed throughout, so only the activation can silence his steps. The last
    // round shows that they come back.
    for (const bool active : {true, false, true}) {
        {
            const World::Inside inside(fight.match.Server().GetWorld());
            fight.Avatar(1).Find<NetworkPlayerController>()->Activate(active);
        }
        fight.match.Frames(40);
        for (const Match::Peer* phone : fight.match.Players()) {
            const auto& steps = *fight.Avatar(*phone, 1).FindChild("Steps")->Find<AudioSource>();
            // The clip is asked for only while the source plays; silence is compared as an empty
            // name.
            EXPECT_EQ(steps.IsPlaying() ? steps.Clip()->Name() : "", active ? "HeroRun" : "");
        }
    }
}

TEST_F(AvatarsTest, DamageIsReducedAndRoundedToTheEven)
{
    Fighters fight(2, WithPopgun);
    struct
    {
        float reduction;
        int damage, left;
    } const cases[] = {{0, 10, 90}, {0.25f, 10, 82}, {0.35f, 10, 76}, {1.5f, 10, 76}};
    // The damage adds up from case to case: 100 - 10 = 90, then 7.5 is rounded to 8 and leaves 82,
    // then 6.5 is rounded to 6 and leaves 76. A reduction above 1 takes nothing and does not heal.
    auto& bonuses = *fight.Avatar(2).Find<IBonusManager>();
    for (const auto& one : cases) {
        SCOPED_TRACE(one.reduction);
        BonusContainer bonus;
        bonus.reduceDamageBonusPerc = one.reduction;
        // Replaces the last reduction from this source. Were they added up, the third case would
        // be 0.6 and cost only 4.
        bonuses.SetBonus(BonusSource::UPGRADES, bonus);
        Hurt(fight, 2, one.damage);
        EXPECT_EQ(fight.HitPoints(2), one.left);
    }
    fight.match.Frames(20);
    for (const Match::Peer* peer : fight.match.Peers())
        EXPECT_EQ(fight.Avatar(*peer, 2).Find<IAttackable>()->HitPoints(), 76);
}

TEST_F(AvatarsTest, MoreHealthKeepsItsShareAndOtherBonusesLeaveItAlone)
{
    Fighters fight(1, WithPopgun);
    auto& bonuses = *fight.Avatar(1).Find<IBonusManager>();
    Hurt(fight, 1, 40);
    bonuses.AddBonus(BonusType::SPEED, 0.1f);
    EXPECT_EQ(fight.HitPoints(1), 60);
    bonuses.AddBonus(BonusType::HP, 0.5f);
    // The blow left 60 of 100. With half as much again the maximum is 150, and the same share of
    // it is 90.
    EXPECT_EQ(fight.HitPoints(1), 90);
    EXPECT_EQ(fight.Avatar(1).Find<IAttackable>()->CurrentMaxHitPoints(), 150);
}

TEST_F(AvatarsTest, ADeathIsSeenOnceAndTheNextLifeBeginsAnew)
{
    Fighters fight(3, WithPopgun);
    // A point is named by its ID, so each peer needs one with the same ID at the same place.
    for (const Match::Peer* peer : fight.match.Peers()) {
        const World::Inside inside(peer->GetWorld());
        auto& point = peer->GetWorld().AddObject("Point").AddComponent<PlayerSpawnPoint>();
        point.ID = 7;
        point.GetTransform().SetPosition({30, 0, 20});
    }
    struct Witness : Trackable
    {
        int deaths = 0;
    };
    std::vector<std::unique_ptr<Witness>> witnesses;
    for (const Match::Peer* peer : fight.match.Peers()) {
        // The callback keeps the address of its witness, so each is allocated by itself and stays
        // where it is while the vector grows.
        Witness& witness = *witnesses.emplace_back(std::make_unique<Witness>());
        fight.Avatar(*peer, 2).Find<IAttackable>()->OnDeath().Add(&witness,
                                                                  [&witness](Vec3) { ++witness.deaths; });
    }
    // Takes another weapon than the one in slot 0, so that the return to that slot can be seen
    // after his death.
    fight.FingersOf(2).held.SetWeaponButton(1);
    fight.match.Frames(30);
    auto& avatar = fight.Avatar(2);
    auto& adapter = *avatar.Find<NetworkInventoryAdapter>();
    ASSERT_EQ(adapter.ActiveWeaponSlot, 1);

    // A buff that would outlast his life
    {
        const World::Inside inside(fight.match.Server().GetWorld());
        avatar.Find<IEffectsManager>()->AddEffect(Content::Get<Effect>("SpeedEffect"), 0.3f, 1.5f);
    }
    EXPECT_FLOAT_EQ(avatar.Find<IBonusManager>()->GetBonus(BonusType::SPEED), 0.3f);
    // The fourth blow of 30 kills him. The other five hit someone already dead and must not be
    // counted as further deaths.
    for (int pellet = 0; pellet < 9; ++pellet)
        Hurt(fight, 2, 30);
    auto& controller = *avatar.Find<NetworkPlayerController>();
    EXPECT_FALSE(controller.IsActive);
    {
        const World::Inside inside(fight.match.Server().GetWorld());
        // The point is chosen before the sequence starts, which brings him back there after the
        // two halves of a second.
        controller.SetRespawnPointID(7);
        controller.InitRespawnSequence(0.5f, 0.5f);
    }
    fight.match.Frames(20);
    for (const auto& witness : witnesses)
        EXPECT_EQ(witness->deaths, 1);

    // With the 20 frames before, 80 have passed, or about 1.3 seconds, so the full second of the
    // sequence is over on the phones too.
    fight.match.Frames(60);
    for (const Match::Peer* peer : fight.match.Peers()) {
        const SceneObject& seen = fight.Avatar(*peer, 2);
        EXPECT_TRUE(seen.Find<NetworkPlayerController>()->IsActive);
        EXPECT_LT(Distance(seen.Position(), {30, 0, 20}), 0.1f);
        EXPECT_EQ(seen.Find<IAttackable>()->HitPoints(), 100);
        EXPECT_EQ(seen.Find<NetworkInventoryAdapter>()->ActiveWeaponSlot, 0);
    }
    fight.match.Frames(90); // beyond the buff's end
    // The buff was to last 1.5 seconds, and he died before that. If its end were to take the bonus
    // away a second time, the value would fall below 0.
    EXPECT_FLOAT_EQ(avatar.Find<IBonusManager>()->GetBonus(BonusType::SPEED), 0);
    for (const auto& witness : witnesses)
        EXPECT_EQ(witness->deaths, 1);
}

TEST_F(AvatarsTest, NobodyBringsWhatPlayersCantOwn)
{
    Fighters fight(0, WithPopgun);
    const World::Inside inside(fight.match.Server().GetWorld());
    // Each entry breaks a rule: a level far too high, the same weapon twice, an unknown number, a
    // fourth weapon, and more skills than there are slots.
    Loadout claimed{.weapons = {{Popgun, 60000}, {Popgun, 3}, {4711, 1}, {Slugger, 2}},
                    .skills = {{1, 1}, {}, {9, 9}}};
    claimed.hero = {Popgun, 3}; // a weapon
    claimed.skins.resize(400, {9999, 1, 1});
    const Loadout known = claimed.Checked();
    ASSERT_EQ(known.weapons.size(), 3u);
    EXPECT_EQ(known.weapons[0].Guid, Popgun);
    EXPECT_LT(known.weapons[0].Level, 200);
    // A refused weapon leaves an empty slot and is not cut out, so those behind it keep their
    // places.
    EXPECT_EQ(known.weapons[1].Guid, 0) << "its ammunition is counted by its kind";
    EXPECT_EQ(known.weapons[2].Guid, 0);
    EXPECT_EQ(known.skills.size(), 2u);
    EXPECT_EQ(known.skins.size(), 2u);
    EXPECT_EQ(known.skins[0].Guid, 0);
    EXPECT_EQ(known.hero.Guid, 0);

    NetworkBonusContainer bonus;
    // A comparison with NaN is false, so a plain limit could let it through. It needs a check of
    // its own.
    bonus.runBonusPerc = std::numeric_limits<float>::quiet_NaN();
    EXPECT_FALSE(bonus.IsSound());
    bonus.runBonusPerc = 50;
    bonus.LimitTo(BonusContainer::Of(BonusType::SPEED, 0.2f));
    EXPECT_FLOAT_EQ(bonus.runBonusPerc, 0.2f);
}

TEST_F(AvatarsTest, AmmunitionIsCountedMagazineByMagazine)
{
    Fighters fight(1, WithPopgun);
    const World::Inside inside(fight.match.Server().GetWorld());
    auto& bullets = *fight.Avatar(1).Find<NetworkBulletManager>();
    BulletsData data;
    data.SubType = WeaponSubType::PISTOL;
    data.MagSize = 10;
    data.MaxMagCount = 3;
    bullets.Setup(data, 1);
    // ConsumeBullet fills these in, so after a series of shots they tell about the last one.
    bool isOut = false, isReload = false;
    const auto shoot = [&](int count) {
        while (count-- > 0)
            bullets.ConsumeBullet(isOut, isReload);
    };
    shoot(9);
    EXPECT_FALSE(isReload);
    // The tenth shot empties the loaded magazine. There is still one in reserve, so he has to
    // reload but is not out.
    shoot(1);
    EXPECT_TRUE(isReload && !isOut);
    bullets.Reload();
    // The active count is what is loaded, and BulletCount is only the reserve: the one spare
    // magazine has moved from there into the weapon.
    EXPECT_EQ(bullets.ActiveMagCount(), 10);
    EXPECT_EQ(bullets.BulletCount(), 0);
    shoot(11); // one too many
    EXPECT_TRUE(isOut);
    // The shot without a bullet is reported as out and doesn't take the count below 0.
    EXPECT_EQ(bullets.TotalBulletCount(), 0);

    bullets.ResetBullets(2);
    bullets.AddBullets(0.5f, false);
    // Two magazines of 10 and half a magazine more are 25. The next whole one would make 35 but
    // stops at 30, which is three magazines.
    EXPECT_EQ(bullets.BulletCount(), 25);
    bullets.AddBullets(1, false);
    EXPECT_EQ(bullets.BulletCount(), 30);
    bullets.ResetBullets(4);
    bullets.AddBullets(1, false);
    // Four magazines are already above the limit of three. Adding must not cut them back to 30.
    EXPECT_EQ(bullets.BulletCount(), 40) << "a gift takes nothing away";
    EXPECT_THROW(bullets.RemoveBullets(1), std::logic_error);
}

TEST_F(AvatarsTest, CountdownsEndOnceAndStayKnown)
{
    Fighters fight(1, WithPopgun);
    auto& timers = *fight.Avatar(1).Find<ITimersManager>();
    int ends = 0, updates = 0;
    const auto start = [&](std::function<void(float)> update) {
        const World::Inside inside(fight.match.Server().GetWorld());
        // Uses the same handle each time. Registering it again after it has run out makes it count
        // anew, which the check below confirms at once.
        timers.RegisterTimer(
            TimerHandle::STUN, 0.1f, [&ends] { ++ends; }, std::move(update));
        EXPECT_FALSE(timers.TimerExpired(TimerHandle::STUN));
    };
    start([&updates](float) { ++updates; });
    fight.match.Frames(20);
    EXPECT_EQ(ends, 1);
    // A tenth of a second is six frames at 60 a second. The update is heard in five of them, and
    // not again after the end.
    EXPECT_EQ(updates, 5);
    // An ended timer is kept, so one can still ask about it, and its remaining time is 0 and not
    // negative.
    EXPECT_TRUE(timers.TimerExists(TimerHandle::STUN) && timers.TimerExpired(TimerHandle::STUN));
    EXPECT_EQ(timers.GetTimerRemainingTime(TimerHandle::STUN), 0);

    // The empty function takes the place of the old update, so the count of updates stays at 5
    // while the end is still reported.
    start({}); // without the one who followed it
    fight.match.Frames(20);
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(updates, 5);
    EXPECT_THROW(timers.GetTimerElapsedTimer(TimerHandle::STUN), std::logic_error);
}

} // namespace
