/*
 * Uses grenades, turrets and the other skills in matches and checks that the server and the phones
 * agree on the outcome. A skill is started through the player's held input, appears on his own
 * phone first and reaches the other peers as frames run. Tests therefore wait with Until for a
 * state to appear and then compare the peers. Objects are looked up in each peer's own world, so a
 * pointer found on one peer says nothing about another.
 */
#include "engine/visual/WorldBar.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillData.h"
#include "game/items/skills/SkillDataDatabase.h"
#include "game/multiplayer/avatar/skills/NetworkGrenadeController.h"
#include "game/multiplayer/avatar/skills/NetworkTurretController.h"
#include "game/multiplayer/avatar/weapons/ProjectileManager.h"
#include "tests/game/multiplayer/fight/Fighters.h"

using namespace Tovak;
using namespace Tovak::Test;

namespace {

class SkillsInMatchesTest : public FightTest
{
protected:
    // Only sets the input; the skill starts when frames are run afterwards. Slots count from 0 in
    // the order of the loadout's skills.
    static void Use(Fighters& fight, uint32_t player, int slot = 0)
    {
        fight.FingersOf(player).held.SetSkillButton(slot);
    }
};

TEST_F(SkillsInMatchesTest, AGrenadeFliesAtOnceAndIsOneEverywhere)
{
    Fighters fight(4, {.weapons = {{Slugger, 0}}, .skills = {{HotFrag, 0}}});
    fight.Place(1, Vec3(0));
    fight.Place(2, {0.5f, 0, 9}, -Forward);
    fight.Place(3, {-0.5f, 0, 9}, -Forward);
    fight.Place(4, {8, 0, 9}, -Forward);
    fight.match.Frames(30);
    Use(fight, 1);
    const Match::Peer& thrower = fight.Phone(1);
    ASSERT_TRUE(fight.Until([&] { return !thrower.All<NetworkGrenadeController>().empty(); }, 30));
    EXPECT_TRUE(fight.match.Server().All<NetworkGrenadeController>().empty()); // he sees it first
    // Kept to be compared by address below: the server's grenade must be matched with the one the
    // thrower already sees, not added beside it, and its range must not change on the way.
    const NetworkGrenadeController* seen = thrower.All<NetworkGrenadeController>().front();
    const float range = seen->Range();
    fight.match.Frames(25);
    for (const Match::Peer* peer : fight.match.Peers()) {
        ASSERT_EQ(peer->All<NetworkGrenadeController>().size(), 1u);
        EXPECT_EQ(peer->All<NetworkGrenadeController>().front()->Range(), range);
    }
    EXPECT_EQ(thrower.All<NetworkGrenadeController>().front(), seen);

    ASSERT_TRUE(fight.Until([&] { return fight.HitPoints(2) < 100; }, 120));
    // Taken as soon as player 2 is hurt, so player 3 must have been hurt by the same blast. Both
    // values must then stay as they are until the grenade is gone everywhere, which shows that one
    // blast harms each of them once.
    const int after[] = {fight.HitPoints(2), fight.HitPoints(3)};
    EXPECT_LT(after[1], 100);
    ASSERT_TRUE(fight.Until(
        [&] {
            for (const Match::Peer* peer : fight.match.Peers())
                if (!peer->All<NetworkGrenadeController>().empty())
                    return false;
            return true;
        },
        300));
    EXPECT_EQ(fight.HitPoints(2), after[0]);
    EXPECT_EQ(fight.HitPoints(3), after[1]);
    EXPECT_EQ(fight.HitPoints(1), 100);
    EXPECT_EQ(fight.HitPoints(4), 100);
}

TEST_F(SkillsInMatchesTest, AnAimedGrenadeFliesWhereItIsMeantHoweverHeRuns)
{
    Fighters fight(2, {.weapons = {{Slugger, 0}}, .skills = {{HotFrag, 0}}});
    fight.Place(1, Vec3(0));
    fight.Place(2, {0, 0, 20});
    fight.match.Frames(30);
    // He runs left while aiming right, so a throw that followed his movement would go the wrong
    // way. The grenade is compared with its own first position, as he has moved from 0 by then.
    fight.FingersOf(1).held.moveVector = {-1, 0};
    fight.FingersOf(1).held.attackVector = {1, 0};
    Use(fight, 1);
    const Match::Peer& server = fight.match.Server();
    ASSERT_TRUE(fight.Until([&] { return !server.All<NetworkGrenadeController>().empty(); }, 60));
    const float start = server.All<NetworkGrenadeController>().front()->GetTransform().Position().x;
    fight.match.Frames(10);
    EXPECT_GT(server.All<NetworkGrenadeController>().front()->GetTransform().Position().x, start + 0.5f);
}

TEST_F(SkillsInMatchesTest, AClusterGrenadeBurstsIntoARing)
{
    Fighters fight(2, {.weapons = {{Slugger, 0}}, .skills = {{Sweeper, 0}}});
    fight.Place(1, Vec3(0));
    fight.Place(2, {1.5f, 0, 10}, -Forward);
    fight.match.Frames(30);
    Use(fight, 1);
    // Each Until runs the match on for everyone, so the order matters: the thrower's phone sees
    // the burst first and is asked first. Asked last, it might have had its seven grenades and
    // lost some again.
    for (const Match::Peer* peer : {&fight.Phone(1), &fight.match.Server(), &fight.Phone(2)})
        EXPECT_TRUE(fight.Until([&] { return peer->All<NetworkGrenadeController>().size() == 7; }, 120));
    fight.match.Frames(60);
    EXPECT_LT(fight.HitPoints(2), 100);
    EXPECT_EQ(fight.Phone(1).All<NetworkGrenadeController>().size(),
              fight.match.Server().All<NetworkGrenadeController>().size());
}

TEST_F(SkillsInMatchesTest, ATurretFightsForItsOwnerUntilItIsStruckOften)
{
    Fighters fight(2, {.weapons = {{Slugger, 0}}, .skills = {{HotFrag, 0}, {TinyFriend, 0}}});
    fight.Place(1, Vec3(0));
    fight.Place(2, {0, 0, 7}, -Forward);
    fight.match.Frames(30);
    Use(fight, 1, 1);
    using State = NetworkTurretController::TurretState;
    // A turret that isn't in use stays in the world with the state NONE, so finding the component
    // isn't enough. The result is null when no turret is standing.
    const auto turretOf = [&](const Match::Peer& peer) {
        for (auto* turret : peer.All<NetworkTurretController>())
            if (turret->State() != State::NONE)
                return turret;
        return static_cast<NetworkTurretController*>(nullptr);
    };
    ASSERT_TRUE(fight.Until([&] { return fight.HitPoints(2) < 100; }, 240));
    for (const Match::Peer* peer : fight.match.Peers()) {
        ASSERT_TRUE(turretOf(*peer));
        EXPECT_LT(Distance(turretOf(*peer)->GetTransform().Position(), {0, 0.6f, 1.5f}), 0.1f);
    }

    // Taken while the turret stands, since turretOf gives null once it is gone. The same object is
    // checked again after its death and when it is next put up.
    NetworkTurretController& turret = *turretOf(fight.match.Server());
    auto& attackable = *turret.Find<IAttackable>();
    const World::Inside inside(fight.match.Server().GetWorld());
    const int hits = attackable.HitPoints();
    attackable.TakeDamage(1000, Forward, WeaponSubType::PISTOL, 1, 0); // its own side
    EXPECT_EQ(attackable.HitPoints(), hits);
    // Runs frames first, so that the server's change reaches the phones. The number of segments
    // stays at the full count while the share shrinks.
    const auto expectBars = [&](float share) {
        fight.match.Frames(30);
        for (const Match::Peer* peer : fight.match.Players()) {
            const auto* bar = turretOf(*peer)->FindInChildren<WorldBar>();
            ASSERT_TRUE(bar && bar->IsActiveAndEnabled());
            EXPECT_FLOAT_EQ(bar->Share(), share);
            EXPECT_EQ(bar->segments, hits);
        }
    };
    // Each strike takes one hit point however large its damage. With 3 hit points the bars would
    // show 1, 2/3 and 1/3, and the third strike would bring DEATH.
    for (int left = hits; left > 0; --left) {
        expectBars(static_cast<float>(left) / static_cast<float>(hits));
        attackable.TakeDamage(1000, Forward, WeaponSubType::PISTOL, 2, 1);
    }
    EXPECT_EQ(turret.State(), State::DEATH);
    fight.match.Frames(120);
    EXPECT_EQ(turret.State(), State::NONE);
    // On the phones a turret out of use is kept far below the ground, where nobody sees it.
    for (const Match::Peer* peer : fight.match.Players())
        for (auto* gone : peer->All<NetworkTurretController>())
            EXPECT_LT(gone->GetTransform().Position().y, -100);

    // The skill must have cooled down before it can be used again. The second turret is the same
    // object, so putting it up has to restore its hit points, which the full bar shows.
    ASSERT_TRUE(fight.Until([&] { return fight.Avatar(1).Find<Inventory>()->CanUseSkill(1); }, 3600));
    Use(fight, 1, 1);
    ASSERT_TRUE(fight.Until([&] { return turret.State() == State::NORMAL; }));
    expectBars(1);
}

TEST_F(SkillsInMatchesTest, ATurretShootsAtWhoKeepsMovingToo)
{
    Fighters fight(2, {.weapons = {{Slugger, 0}}, .skills = {{TinyFriend, 0}}});
    fight.Place(1, Vec3(0));
    fight.Place(2, {-3, 0, 6}, Right);
    fight.match.Frames(30);
    Use(fight, 1);
    int frames = 0;
    EXPECT_TRUE(fight.Until(
        [&] {
            // The condition also steers, as it is evaluated again and again while waiting.
            // Evaluations 1 to 59 send him right, 60 to 119 left, and so on, so he keeps moving
            // near the turret.
            fight.FingersOf(2).held.moveVector = {++frames / 60 % 2 ? -1 : 1, 0};
            const auto turrets = fight.match.Server().All<NetworkTurretController>();
            return std::any_of(turrets.begin(), turrets.end(), [](const NetworkTurretController* turret) {
                return turret->Find<ProjectileManager>()->CountFlying() > 0;
            });
        },
        600));
}

TEST_F(SkillsInMatchesTest, EachOneIsUsedAndSeenByTheOthers)
{
    for (const auto& data : Content::Get<SkillDataDatabase>("SkillsDB")->skills) {
        SCOPED_TRACE(data->Name());
        Fighters fight(2, {.weapons = {{Popgun, 0}}, .skills = {{data->guid, 0}}});
        Use(fight, 1);
        // One frame is enough for the user's own phone to start the cooldown; the other phone may
        // take longer, as it has to hear of it.
        fight.match.Frames(1);
        const auto skillOf = [&](const Match::Peer& peer) {
            return fight.Avatar(peer, 1).Find<Inventory>()->EquipedSkillSlots()[0]->skill;
        };
        EXPECT_GT(skillOf(fight.Phone(1))->RemainingCooldown(), 0);
        EXPECT_TRUE(fight.Until([&] { return skillOf(fight.Phone(2))->RemainingCooldown() > 0; }, 40));
    }
}

} // namespace
