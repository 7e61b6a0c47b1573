/*
 * Plays fights with the real weapons and compares what the server decides with what the phones
 * show. Each test builds a Fighters, presses through its Fingers or through a propagator of its
 * own, lets frames pass and then looks at avatars, magazines or hit points. The server's avatar
 * tells what truly happened, the player's own avatar what his phone foresaw, and the runner's
 * count of corrections whether the two disagreed. Times are counted in frames, 60 to the second.
 */
#include "engine/feedback/FeedbackSequence.h"
#include "engine/net/Hitbox.h"
#include "game/core/input/JoystickPackInputService.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/Skill.h"
#include "game/items/weapons/IBulletManager.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/multiplayer/avatar/body/NetworkInputPropagator.h"
#include "game/multiplayer/avatar/weapons/ProjectileManager.h"
#include "tests/game/multiplayer/fight/Fighters.h"

using namespace Tovak;
using namespace Tovak::Test;

namespace {

class AttacksTest : public FightTest
{
protected:
    static NetworkAttackController& AttacksOf(SceneObject& avatar)
    {
        return *avatar.Find<NetworkAttackController>();
    }
};

TEST_F(AttacksTest, QueuedSwingsMakeAComboOnBothSides)
{
    Fighters fight(1, {.weapons = {{Slugger, 0}}});
    Fingers& fingers = fight.FingersOf(1);
    std::vector<int> here, there;
    // Adds a step only while a blow is running and its number differs from the last one noted, so
    // a blow that lasts for many frames is listed once.
    const auto note = [](std::vector<int>& steps, const NetworkAttackController& attacks) {
        if (attacks.IsAttackingNow() && (steps.empty() || steps.back() != attacks.ComboCount()))
            steps.push_back(attacks.ComboCount());
    };
    const auto frames = [&](int count) {
        for (; count > 0; --count) {
            fight.match.Frames(1);
            note(here, AttacksOf(fight.OwnAvatar(1)));
            note(there, AttacksOf(fight.Avatar(1)));
        }
    };
    // The presses come 4 frames apart, faster than the blows are struck. They wait in line and are
    // fought out in the 160 frames that follow.
    for (int i = 0; i < 4; ++i) {
        fingers.Attack({1, 0});
        frames(4);
    }
    frames(160);
    EXPECT_EQ(here, (std::vector{0, 1, 2, 3}));
    EXPECT_EQ(there, here);

    frames(60); // longer than a combo waits
    fingers.Attack({1, 0});
    frames(30);
    // After the pause the count begins at 0 again. This adds a fifth entry to both lists, which
    // must still be equal.
    EXPECT_EQ(here.back(), 0);
    EXPECT_EQ(there, here);
}

TEST_F(AttacksTest, HeavyBlowsAreFeltByTheTwoWhomTheyConcern)
{
    Fighters fight(3, {.weapons = {{Slugger, 0}}});
    fight.Place(1, Vec3(0), Right);
    // Player 2 stands within reach of the blow. Player 3 stands aside as a witness who must feel
    // nothing.
    fight.Place(2, {1.2f, 0, 0});
    fight.Place(3, {0, 0, 3});
    fight.match.Frames(30);
    // Indexed by the player's number, so element 0 stays unused.
    std::array<int, 4> felt{};
    std::array<bool, 4> feels{};
    const auto frames = [&](int count) {
        for (; count > 0; --count) {
            fight.match.Frames(1);
            for (uint32_t player = 1; player <= 3; ++player) {
                const auto* shock = fight.OwnAvatar(player).FindChild("HeavyHit")->Find<FeedbackSequence>();
                // Counts beginnings, not frames: exchange stores whether the effect plays now and
                // returns whether it played a frame ago. Only the change from false to true adds
                // one.
                const bool before = std::exchange(feels[player], shock->IsPlaying());
                felt[player] += feels[player] && !before;
            }
        }
    };
    for (int i = 0; i < 4; ++i) {
        fight.FingersOf(1).Attack({1, 0});
        frames(4);
    }
    frames(160);
    ASSERT_LT(fight.HitPoints(2), 100);
    // He has to be alive still, or the one shock counted so far could be that of the knock-out.
    ASSERT_GT(fight.HitPoints(2), 0);
    EXPECT_EQ(felt, (std::array{0, 1, 0, 0})) << "the last blow of the combination";

    frames(60);
    // Single blows, 90 frames apart, until he falls. They may add no shock of their own: the
    // expected counts rise by just one for the striker, from 1 to 2, and for the victim, from 0 to
    // 1.
    for (int i = 0; i < 20 && fight.HitPoints(2) > 0; ++i) {
        fight.FingersOf(1).Attack({1, 0});
        frames(90);
    }
    ASSERT_LE(fight.HitPoints(2), 0);
    EXPECT_EQ(felt, (std::array{0, 2, 1, 0})) << "the knock-out";
}

TEST_F(AttacksTest, ARollClearsTheSwingsThatWaitAndStartsAfterTheRunningOne)
{
    Fighters fight(1, {.weapons = {{Slugger, 0}}});
    Fingers& fingers = fight.FingersOf(1);
    for (int i = 0; i < 3; ++i) {
        fingers.Attack({1, 0});
        fight.match.Frames(2);
    }
    // The roll is asked for while the first swing runs and others wait behind it.
    fingers.held.attackVector = {0, 1};
    fingers.held.SetDash(true);
    SceneObject& own = fight.OwnAvatar(1);
    const auto& movement = *own.Find<NetworkMovementController>();
    // Two frames later the swing must still be running: the roll neither breaks it off nor starts
    // beside it.
    fight.match.Frames(2);
    EXPECT_TRUE(AttacksOf(own).IsAttackingNow());
    EXPECT_FALSE(movement.IsDash);
    ASSERT_TRUE(fight.Until([&] { return movement.IsDash.Get(); }, 60));
    EXPECT_FALSE(AttacksOf(own).IsAttackingNow());
    // The roll has cost one charge. The last line of the test finds it restored, 290 frames later.
    EXPECT_EQ(AttacksOf(own).DashCharges(), 1);
    const float before = own.Position().z;
    fight.match.Frames(90);
    // Long after the roll no swing is running, though three had been pressed before it.
    EXPECT_FALSE(AttacksOf(own).IsAttackingNow());
    EXPECT_GT(own.Position().z, before + 2);
    EXPECT_LT(Distance(own.Position(), fight.Avatar(1).Position()), 0.05f);
    fight.match.Frames(200);
    EXPECT_EQ(AttacksOf(own).DashCharges(), 2);
}

// The server knows better by now where the runner is, but nobody could aim at that.
TEST_F(AttacksTest, WhoIsStruckWhereHeWasSeenIsHurt)
{
    // Once with the stick pushed towards the runner and once with the stick at rest, where the
    // game has to find the direction itself.
    for (const Vec2 stick : {Vec2(0, 1), Vec2(0)}) {
        SCOPED_TRACE(stick == Vec2(0) ? "a tap" : "aimed");
        Fighters fight(2, {.weapons = {{Slugger, 0}}}, {.delay = 3});
        fight.Place(1, Vec3(0));
        fight.Place(2, {-5, 0, 1.3f}, Right);
        fight.match.Frames(30);
        fight.FingersOf(2).held.moveVector = {1, 0};
        // Where player 1's phone shows the runner, which is behind the place the server has for
        // him. The blow is timed by this one.
        const SceneObject& seen = fight.Avatar(fight.Phone(1), 2);
        ASSERT_TRUE(fight.Until([&] { return seen.Position().x > -0.6f; })); // the blow falls 0.15 s later
        // Taken just before the blow, so that corrections from the run-up don't count.
        const auto corrections = fight.Phone(1).runner->Figures().corrections;
        fight.FingersOf(1).Attack(stick);
        EXPECT_TRUE(fight.Until([&] { return fight.HitPoints(2) < 100; }, 60));
        EXPECT_EQ(fight.Phone(1).runner->Figures().corrections, corrections) << "both turned the same way";
    }
}

// Whatever a player's game sends: he presses everything in every tick, and tilts his sticks beyond any stick.
TEST_F(AttacksTest, NobodyShootsMoreOftenOrFartherThanHisWeaponAllows)
{
    Fighters fight(2, {.weapons = {{PeaShooter, 0}}});
    fight.Place(1, Vec3(0));
    // A quarter more than 10.4 is 13, so at 15 he is out of reach either way, while the 9 further
    // down is within it.
    fight.Place(2, {0, 0, 15}, -Forward); // it reaches 10.4 m, and a quarter further for less
    Fingers& fingers = fight.FingersOf(1);
    fingers.held.SetWeaponButton(1);
    fight.match.Frames(20);
    // Set only after the weapon has been chosen. The weapon button was cleared after its tick, so
    // from here on the attack is the only button held down.
    fingers.keepsPressing = true;
    fingers.held.attackVector = {0, 1};
    fingers.held.SetAttack(true);
    const Inventory& inventory = *fight.Avatar(1).Find<Inventory>();
    const auto& bullets = *inventory.EquipedWeaponSlots()[1]->Record()->BulletManager();
    const int most = bullets.ActiveMagCount(), before = bullets.TotalBulletCount();
    const float cooldown = inventory.ActiveWeapon()->Weapon->WeaponData->cooldown;
    // Between the first and the last shot of a magazine lie most - 1 pauses. With a cooldown of
    // 0.2 s and 11 bullets, for instance, that makes 0.2 * 60 * 10 = 120 frames.
    const int frames = static_cast<int>(cooldown * 60 * static_cast<float>(most - 1));
    fight.match.Frames(frames);
    const int shots = before - bullets.TotalBulletCount();
    // The lower bound shows that he did shoot all the while; without it a gun that never fired
    // would pass.
    EXPECT_GE(shots, most / 2);
    EXPECT_LE(shots, most);
    EXPECT_EQ(fight.HitPoints(2), 100);

    // The same shots do harm from nearer by, so it was the distance that spared him before.
    fight.Place(2, {0, 0, 9}, -Forward);
    EXPECT_TRUE(fight.Until([&] { return fight.HitPoints(2) < 100; }, 240));
}

TEST_F(AttacksTest, APressCountsThoughThePhoneHasStumbled)
{
    Fighters fight(1, {.weapons = {{Popgun, 0}}});
    fight.FingersOf(1).held.SetWeaponButton(1);
    fight.match.Frames(60);
    const auto& bullets =
        *fight.Avatar(1).Find<Inventory>()->EquipedWeaponSlots()[1]->Record()->BulletManager();
    for (int shots = 1; shots <= 4; ++shots) {
        // The phone misses 12 frames, a fifth of a second, and the press falls right on its waking
        // up.
        fight.Phone(1).sleeps = true;
        fight.match.Frames(12);
        fight.Phone(1).sleeps = false;
        fight.FingersOf(1).Attack({0, 1});
        fight.match.Frames(90);
        // Exactly one bullet for each round, so MagSize - 2 after the second: neither a lost press
        // nor a doubled one would pass.
        EXPECT_EQ(bullets.ActiveMagCount(), bullets.MagSize() - shots);
    }
}

// By the player's own buttons, which know when his hands are full.
TEST_F(AttacksTest, WhatIsPressedAmidABlowOrARollIsDoneAfterIt)
{
    Fighters fight(1, {.weapons = {{Slugger, 0}, {Popgun, 0}}, .skills = {{HotFrag, 0}}});
    const Match::Peer& phone = fight.Phone(1);
    const World::Inside inside(phone.GetWorld());
    const auto buttons = std::make_shared<JoystickPackInputService>();
    ServiceProvider::AddOrReplaceService<IInputService>(buttons);
    auto& propagator = phone.GetWorld().AddObject("Input").AddComponent<NetworkInputPropagator>();
    propagator.SetNetworkRunner(*phone.runner);
    // The propagator is given the player's own avatar, the one on the phone, from which it can
    // tell whether his hands are full.
    propagator.Init(fight.OwnAvatar(1).Find<NetworkPlayerController>());

    const auto& attacks = AttacksOf(fight.Avatar(1)); // the server's, which decides
    const auto& movement = *fight.Avatar(1).Find<NetworkMovementController>();
    const auto& inventory = *fight.Avatar(1).Find<Inventory>();
    // The skill counts as used from the moment it can't be used again.
    const auto isUsed = [&] { return !inventory.EquipedSkillSlots()[0]->skill->CanBeUsed(); };

    buttons->OnAttackInput()({0, 1});
    ASSERT_TRUE(fight.Until([&] { return attacks.IsAttackingNow(); }, 30));
    propagator.OnSkillButton(0);
    ASSERT_TRUE(fight.Until([&] { return !attacks.IsAttackingNow(); }, 60));
    // When the blow ends the skill is still unused, so it did not start amid the blow. It has 10
    // frames to follow.
    EXPECT_FALSE(isUsed());
    EXPECT_TRUE(fight.Until(isUsed, 10));
    buttons->OnAttackInput()({0, 1}); // amid the throw
    EXPECT_TRUE(fight.Until([&] { return attacks.IsAttackingNow(); }, 90));
    fight.match.Frames(90);

    buttons->OnDashInput()(Right);
    ASSERT_TRUE(fight.Until([&] { return movement.IsDash.Get(); }, 30));
    // The change of weapon and the shot are both pressed during the roll. A bullet missing from
    // slot 2 shows that both were done, and in this order: a shot before the change would have
    // left that magazine full.
    propagator.OnWeaponButton(2);
    buttons->OnAttackInput()({0, 1});
    ASSERT_TRUE(fight.Until([&] { return !movement.IsDash; }, 60));
    const auto& bullets = *inventory.EquipedWeaponSlots()[2]->Record()->BulletManager();
    EXPECT_TRUE(fight.Until([&] { return bullets.ActiveMagCount() < bullets.MagSize(); }, 60));
}

// Without loss the phone foresees all that its player does.
TEST_F(AttacksTest, NothingIsCorrectedWhileNobodyIsHit)
{
    Fighters fight(1,
                   {.weapons = {{Slugger, 0}, {ConfettiCannon, 0}, {MailTube, 0}},
                    .skills = {{HotFrag, 0}, {Sweeper, 0}}},
                   {.delay = 3});
    Fingers& fingers = fight.FingersOf(1);
    const Runner& runner = *fight.Phone(1).runner;
    // A fixed seed gives the same presses in every run, so a failure can be repeated.
    Random chance(7);
    fight.match.Frames(60);
    // What was corrected while the match settled down is left out of the count.
    const uint32_t before = runner.Figures().corrections;
    for (int i = 0; i < 1200; ++i) {
        // He runs for 45 frames and stands for 45, so starting and stopping are foreseen as well.
        fingers.held.moveVector = i % 90 < 45 ? Vec2(0.6f, -0.8f) : Vec2(0);
        fingers.held.attackVector = Normalized(Vec2(chance.Float(-1, 1), chance.Float(-1, 1)));
        // One frame in ten, some 120 presses in 1200 frames. The roll, the weapons and the skills
        // below come up about 12 times each.
        fingers.held.SetAttack(chance.Unit() < 0.1f);
        if (chance.Unit() < 0.01f)
            fingers.held.SetDash(true);
        if (chance.Unit() < 0.01f)
            fingers.held.SetWeaponButton(chance.Int(0, 4));
        if (chance.Unit() < 0.01f)
            fingers.held.SetSkillButton(chance.Int(0, 2));
        fight.match.Frames(1);
    }
    EXPECT_EQ(runner.Figures().corrections, before);
}

// He runs across the line of fire, 50 ms and more away: who aims at him as he is seen hits him.
TEST_F(AttacksTest, WhoAimsWellHitsARunner)
{
    Fighters fight(2, {.weapons = {{Popgun, 0}}});
    fight.Place(1, Vec3(0));
    fight.Place(2, {-6, 0, 2.5f}, Right);
    fight.FingersOf(1).held.SetWeaponButton(1);
    fight.match.Frames(30);
    fight.FingersOf(2).keepsPressing = true;
    fight.FingersOf(2).held.moveVector = {1, 0};
    const SceneObject& seen = fight.Avatar(fight.Phone(1), 2);
    // The clip and the bullet take their time, 0.05 s and some ticks: he aims so far ahead.
    ASSERT_TRUE(fight.Until([&] { return seen.Position().x > -1.1f; }, 200));
    // He shoots straight ahead, not at the place where he sees the runner, who covers the
    // remaining 1.1 while the bullet is on its way.
    fight.FingersOf(1).Attack({0, 1});
    EXPECT_TRUE(fight.Until([&] { return fight.HitPoints(2) < 100; }, 60));
}

} // namespace
