// What bad luck and bad manners bring about in a match.

#include "engine/log/Log.h"
#include "game/combat/IAttackSkillManager.h"
#include "game/core/time/ITimersManager.h"
#include "game/multiplayer/avatar/skills/NetworkGrenadeController.h"
#include "game/multiplayer/avatar/skills/NetworkTurretController.h"
#include "game/multiplayer/avatar/weapons/NetworkInventoryAdapter.h"
#include "tests/game/multiplayer/fight/Fighters.h"

#include <gmock/gmock.h>

using namespace Tovak;
using namespace Tovak::Test;

namespace {

class MisfortuneTest : public FightTest
{
protected:
    // Strikes on the server, past all aiming and the line. The tests use 1000 against 100 hit
    // points to make sure that he falls.
    static void Hurt(Fighters& fight, uint32_t player, int damage)
    {
        const World::Inside inside(fight.match.Server().GetWorld());
        fight.Avatar(player).Find<IAttackable>()->TakeDamage(damage, Forward, WeaponSubType::PISTOL, 250, -1);
    }
    // Takes the way of a real respawn instead of activating him directly, so whatever a new life
    // resets is reset here too.
    static void Revive(Fighters& fight, uint32_t player, float after)
    {
        const World::Inside inside(fight.match.Server().GetWorld());
        fight.Avatar(player).Find<NetworkPlayerController>()->InitRespawnSequence(after, after);
    }
};

// They press whatever there is, fall at any moment and come back; afterwards each of them can still fight.
TEST_F(MisfortuneTest, NobodyIsStuckHoweverHeFell)
{
    // The seed is fixed, so the same falls and presses come again in each run.
    Random chance(5);
    std::string failures; // of single ticks: the match goes on
    const int listener = Log::AddListener([&failures](Log::Level, const std::string& line) {
        if (line.find(" failed: ") != std::string::npos)
            failures += line + '\n';
    });
    // Each skill gets a turn in the first place. HotFrag is the second one, except beside itself,
    // where Sweeper steps in, so nobody carries the same skill twice.
    for (const uint16_t skill : {HotFrag, Sweeper, Barrier, TinyFriend}) {
        SCOPED_TRACE(skill);
        Fighters fight(3, {.weapons = {{Slugger, 0}, {StaplePistol, 0}, {MailTube, 0}},
                           .skills = {{skill, 0}, {HotFrag == skill ? Sweeper : HotFrag, 0}}});
        for (int frame = 0; frame < 2400; ++frame) {
            for (uint32_t player = 1; player <= 3; ++player) {
                auto& held = fight.FingersOf(player).held;
                held.moveVector = chance.Unit() < 0.5f
                                      ? Vec2(0)
                                      : Normalized(Vec2(chance.Float(-1, 1), chance.Float(-1, 1)));
                held.attackVector = Normalized(Vec2(chance.Float(-1, 1), chance.Float(-1, 1)));
                // Every button is set anew in each frame, also to "not pressed"; -1 stands for no
                // weapon and no skill.
                held.SetAttack(chance.Unit() < 0.2f);
                held.SetDash(chance.Unit() < 0.05f);
                // The range reaches beyond the three weapons he carries, so slots without one of
                // them are asked for as well.
                held.SetWeaponButton(chance.Unit() < 0.03f ? chance.Int(0, 7) : -1);
                held.SetSkillButton(chance.Unit() < 0.05f ? chance.Int(0, 3) : -1);
                // About 24 times for each player in 2400 frames. Nobody checks whether he is up,
                // so he may also be struck while he is down.
                if (chance.Unit() < 0.01f)
                    Hurt(fight, player, 1000);
                // One chance in fifty for each frame, so he lies there for some 50 frames on
                // average, with presses still coming in.
                if (!fight.Avatar(player).Find<NetworkPlayerController>()->IsActive && chance.Unit() < 0.02f)
                    Revive(fight, player, chance.Unit() < 0.5f ? 0 : 0.1f);
            }
            fight.match.Frames(1);
        }
        // Lets go of sticks and buttons, so that whatever is still busy afterwards is stuck and
        // not merely being pressed.
        for (uint32_t player = 1; player <= 3; ++player)
            fight.FingersOf(player).held = {};
        fight.match.Frames(1000); // until no turret shoots any more
        for (uint32_t player = 1; player <= 3; ++player)
            if (!fight.Avatar(player).Find<NetworkPlayerController>()->IsActive)
                Revive(fight, player, 0);
        fight.match.Frames(60);
        for (uint32_t player = 1; player <= 3; ++player) {
            SCOPED_TRACE(player);
            // Both the server's avatar and the player's own copy must be up and idle: a phone
            // could be stuck where the server is not.
            for (SceneObject* avatar : {&fight.Avatar(player), &fight.OwnAvatar(player)}) {
                EXPECT_TRUE(avatar->Find<NetworkPlayerController>()->IsActive);
                EXPECT_FALSE(avatar->Find<NetworkAttackController>()->IsBusy());
            }
            EXPECT_LT(Distance(fight.Avatar(player).Position(), fight.OwnAvatar(player).Position()), 0.01f);
            auto& fingers = fight.FingersOf(player);
            const auto& attacks = *fight.Avatar(player).Find<NetworkAttackController>();
            // Chance has left a different weapon in each hand. Slot 0 gives all of them the same
            // start for the blow and the roll below.
            fingers.held.SetWeaponButton(0);
            fight.match.Frames(60);
            fingers.Attack({0, 1});
            EXPECT_TRUE(fight.Until([&] { return attacks.IsAttackingNow(); }, 60));
            fight.match.Frames(90);
            fingers.held.attackVector = {0, 1};
            fingers.held.SetDash(true);
            EXPECT_TRUE(fight.Until(
                [&] { return fight.Avatar(player).Find<NetworkMovementController>()->IsDash.Get(); }, 60));
            fight.match.Frames(90);
        }
    }
    // The listener writes into a local string, so it has to go before the test returns. For that
    // reason the checks above are EXPECTs, which don't leave the function early.
    Log::RemoveListener(listener);
    EXPECT_EQ(failures, "");
}

TEST_F(MisfortuneTest, WhoPressesEverythingAtOnceFillsNoLog)
{
    Fighters fight(2, {.weapons = {{Slugger, 0}, {ConfettiCannon, 0}, {MailTube, 0}},
                       .skills = {{HotFrag, 0}, {TinyFriend, 0}}});
    std::vector<std::string> errors;
    const int listener = Log::AddListener([&errors](Log::Level level, const std::string& line) {
        if (level == Log::Level::Error)
            errors.push_back(line);
    });
    for (int frame = 0; frame < 1800; ++frame) {
        auto& held = fight.FingersOf(1).held;
        held.SetAttack(true);
        // Changes every 120 frames: not held from 0 to 119, held from 120 to 239, and so on.
        held.SetDash(frame / 120 % 2);
        // For 240 frames another slot every 7 frames, then none for 240. Frame 20 asks for slot 2,
        // frame 50 for slot 0 again, as 50 / 7 is 7.
        held.SetWeaponButton(frame / 240 % 2 ? -1 : frame / 7 % 7);
        // Runs through 0, 1 and 2 although he carries only two skills, so every third frame asks
        // for one he doesn't have.
        held.SetSkillButton(frame % 3);
        fight.match.Frames(1);
    }
    Log::RemoveListener(listener);
    const std::string full = "Invalid last index! Couldn't add new atk!";
    // Exactly two lines from 1800 frames of pressing: a queue that stays full may not complain in
    // every tick.
    EXPECT_THAT(errors, testing::ElementsAre(full, full)) << "the server's, and his phone's";
}

TEST_F(MisfortuneTest, WhatHeBeganBeforeHisDeathEndsWithIt)
{
    Fighters fight(2, {.weapons = {{Slugger, 0}}, .skills = {{HotFrag, 0}}});
    fight.Place(1, Vec3(0));
    // Within reach of the blow, so that a swing which outlived its owner would show in the hit
    // points.
    fight.Place(2, {0, 0, 1.2f}, -Forward);
    fight.match.Frames(30);
    const auto& skills = *fight.Avatar(1).Find<IAttackSkillManager>();
    const auto& attacks = *fight.Avatar(1).Find<NetworkAttackController>();

    fight.FingersOf(1).Attack({0, 1});
    ASSERT_TRUE(fight.Until([&] { return attacks.IsAttackingNow(); }, 30));
    Hurt(fight, 1, 1000);
    // Revived in the same frame in which he fell: there is no pause in which the old blow could
    // run out unnoticed.
    Revive(fight, 1, 0);
    fight.match.Frames(60);
    EXPECT_EQ(fight.HitPoints(2), 100);

    fight.FingersOf(1).held.SetSkillButton(0);
    // Waits until the throw has begun but not ended, so that death comes in the midst of it.
    ASSERT_TRUE(fight.Until([&] { return skills.IsPerformingSkill(); }, 30));
    Hurt(fight, 1, 1000);
    Revive(fight, 1, 0);
    fight.match.Frames(60);
    EXPECT_TRUE(fight.Avatar(1).Find<NetworkPlayerController>()->IsActive);
    // Sixty frames into the new life no grenade exists on the server, so the throw of the old one
    // was not finished.
    EXPECT_TRUE(fight.match.Server().All<NetworkGrenadeController>().empty());
}

// A roll keeps the swings behind it, also when he takes a gun in hand before it.
TEST_F(MisfortuneTest, NobodySwingsAGun)
{
    Fighters fight(1, {.weapons = {{Slugger, 0}, {StaplePistol, 0}}});
    auto& fingers = fight.FingersOf(1);
    const auto& attacks = *fight.Avatar(1).Find<NetworkAttackController>();
    fingers.Attack({0, 1});
    // Two frames between the presses keep them in order: the blow, the roll behind it, a second
    // swing behind the roll and last the gun.
    fight.match.Frames(2);
    fingers.held.SetDash(true);
    fight.match.Frames(2);
    fingers.Attack({0, 1});
    fight.match.Frames(2);
    fingers.held.SetWeaponButton(2);
    fight.match.Frames(150);
    EXPECT_EQ(fight.Avatar(1).Find<NetworkInventoryAdapter>()->ActiveWeaponSlot, 2);
    // The second swing was pressed with the Slugger in hand. It must neither be struck with the
    // gun nor stay in the queue and keep him busy.
    EXPECT_FALSE(attacks.IsBusy());
    fingers.Attack({0, 1});
    // A new press shoots, so the change of weapon has left the attack usable.
    EXPECT_TRUE(fight.Until([&] { return attacks.IsAttackingRangedNow(); }, 30));
}

TEST_F(MisfortuneTest, WhoLeavesTakesHisTurretAndHisGrenadeHarmsNobody)
{
    Fighters fight(2, {.weapons = {{Slugger, 0}}, .skills = {{HotFrag, 0}, {TinyFriend, 0}}});
    fight.Place(1, Vec3(0));
    fight.Place(2, {0, 0, 9}, -Forward);
    fight.match.Frames(30);
    fight.FingersOf(1).held.SetSkillButton(0);
    // He may only leave once the grenade is out on the server, or there would be nothing left
    // behind to test.
    ASSERT_TRUE(
        fight.Until([&] { return !fight.match.Server().All<NetworkGrenadeController>().empty(); }, 60));
    // Taking away his avatar is all that happens here; his phone stays in the match and is looked
    // at below like the others.
    fight.match.Server().Despawn(*fight.Avatar(1).Find<NetworkObject>());
    fight.match.Frames(300);
    EXPECT_EQ(fight.HitPoints(2), 100);
    for (const Match::Peer* peer : fight.match.Peers()) {
        EXPECT_TRUE(peer->All<NetworkGrenadeController>().empty());
        // Both players brought TinyFriend. One turret left on each peer means that player 1's went
        // with him and player 2's stayed.
        EXPECT_EQ(peer->All<NetworkTurretController>().size(), 1u); // the other one's
    }
}

// Hits and pick-ups from before his time are neither shown nor counted.
TEST_F(MisfortuneTest, WhoComesLateHearsNoOldHits)
{
    Fighters fight(2, {.weapons = {{Slugger, 0}}});
    // 25 points of damage before the late one joins, few enough to leave player 2 alive.
    for (int i = 0; i < 5; ++i)
        Hurt(fight, 2, 5);
    const Match::Peer& late = fight.match.Join(BadLine);
    fight.match.Frames(90);
    const World::Inside inside(late.GetWorld());
    // Both avatars have reached him, so the old hits had their chance to be counted. He has no
    // avatar of his own, as those are spawned when the Fighters are built.
    ASSERT_EQ(late.All<NetworkPlayerController>().size(), 2u);
    EXPECT_EQ(Service<IStatsService>().GetCount(StatKey::ONLINE_DAMAGE), 0u);
}

// What ends in the same tick may stop another countdown, as a new life stops a reload.
TEST_F(MisfortuneTest, ACountdownThatIsStoppedAsItEndsDoesntEnd)
{
    Fighters fight(1, {.weapons = {{Slugger, 0}}});
    auto& timers = *fight.Avatar(1).Find<ITimersManager>();
    int ends = 0;
    {
        const World::Inside inside(fight.match.Server().GetWorld());
        // Two timers of equal length, each of which stops the other as it ends. The handle is
        // copied into the callback because the pair it comes from is gone when the timer ends.
        for (const auto& [own, other] : {std::pair(TimerHandle::STUN, TimerHandle::RESPAWN),
                                         std::pair(TimerHandle::RESPAWN, TimerHandle::STUN)})
            timers.RegisterTimer(own, 0.1f,
                                 [&, other = other] {
                                     ++ends;
                                     timers.StopTimer(other);
                                 },
                                 {});
    }
    // 0.1 s are 6 frames, so 20 leave time enough for both to end if the stopping didn't work.
    fight.match.Frames(20);
    // Whichever comes first stops the other: 2 would mean that a stopped countdown ended all the
    // same, 0 that neither did.
    EXPECT_EQ(ends, 1);
}

} // namespace
