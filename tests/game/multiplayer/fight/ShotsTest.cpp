/*
 * Fires shots in simulated matches and compares what the peers end up with, because every peer
 * keeps its own world and its own copies of the shots. Weapon fire is steered through a player's
 * held input, while bullets and rockets are launched by hand on the server and must then appear on
 * the other peers. Walls have to be added to each world separately. Frames must be run between an
 * action and its check, as nothing travels between peers otherwise.
 */
#include "engine/log/Log.h"
#include "engine/visual/Particles.h"
#include "game/multiplayer/avatar/skills/NetworkBulletController.h"
#include "game/multiplayer/avatar/skills/NetworkBulletsProvider.h"
#include "game/multiplayer/avatar/weapons/Projectile.h"
#include "game/multiplayer/avatar/weapons/ProjectileUtility.h"
#include "tests/game/multiplayer/fight/Fighters.h"

using namespace Tovak;
using namespace Tovak::Test;

namespace {

class ShotsTest : public FightTest
{
protected:
    // Adds the wall to this peer's world alone, so a test that needs it everywhere calls this once
    // per peer. The box is centred 2 up, so that casts and shots starting at height 1 meet it.
    static void AddWall(const Match::Peer& peer, float distance)
    {
        const World::Inside inside(peer.GetWorld());
        const World::Building building(peer.GetWorld());
        SceneObject& wall = peer.GetWorld().AddObject("Wall");
        wall.SetPosition({0, 0, distance});
        wall.AddComponent<BoxCollider>().SetBox({0, 2, 0}, {2, 4, 0.2f});
    }
};

TEST_F(ShotsTest, EveryoneSeesEachShotOnce)
{
    Fighters fight(2, {.weapons = {{StaplePistol, 0}}}); // two shots at a time
    fight.Place(2, {0, 0, -20});
    fight.FingersOf(1).held.SetWeaponButton(1);
    fight.match.Frames(30);
    std::map<const Match::Peer*, std::set<const Projectile*>> flying;
    std::map<const Match::Peer*, int> seen;
    for (int frame = 0; frame < 240; ++frame) {
        // Attacks fall on frames 0, 50, 100 and 150, two shots each, which makes the 8 expected
        // below. The remaining frames let the last shots reach the other phone.
        if (frame % 50 == 0 && frame < 200)
            fight.FingersOf(1).Attack({1, 0});
        fight.match.Frames(1);
        for (const Match::Peer* peer : fight.match.Players()) {
            std::set<const Projectile*> now;
            for (const Projectile* shot : peer->All<Projectile>())
                if (shot->Object().IsActive() && !shot->IsFinished)
                    now.insert(shot);
            // Only the previous frame's set is compared, so a projectile object that lands and is
            // later used again counts as a new shot, while one still in flight isn't counted
            // twice.
            for (const Projectile* shot : now)
                seen[peer] += !flying[peer].contains(shot);
            flying[peer] = std::move(now);
        }
    }
    for (const Match::Peer* peer : fight.match.Players()) {
        EXPECT_EQ(seen[peer], 8);
        uint32_t flashes = 0;
        for (const Particles* flash : peer->All<Particles>())
            if (!flash->Object().Parent() && flash->Object().Name().ends_with("Flash"))
                flashes += flash->Starts();
        EXPECT_EQ(flashes, 8u); // it flashes for each of the two
    }
}

TEST_F(ShotsTest, SceneryFarFromBothDoesntHideATarget)
{
    const auto isHidden = [](float wall, float distanceToTarget) {
        Fighters empty(0, {}, {});
        AddWall(empty.match.Server(), wall);
        ProjectileUtility::Hits hits;
        return ProjectileUtility::ProjectileCastAll(*empty.match.Server().runner, {}, nullptr, Up, Forward,
                                                    distanceToTarget, 12, MaskOf(Layer::Default), hits);
    };
    // With the target at 10, a wall at 5 is near neither end and is passed over, while walls at 2
    // and 9.5 count. With a target distance of 0 the same wall at 5 counts too.
    EXPECT_FALSE(isHidden(5, 10));
    EXPECT_TRUE(isHidden(2, 10));
    EXPECT_TRUE(isHidden(9.5f, 10));
    EXPECT_TRUE(isHidden(5, 0));
}

// Shots that are objects of their own.
TEST_F(ShotsTest, BulletsAndRocketsAreStoppedByWhatTheyMeet)
{
    struct Case
    {
        const char* prefab;
        float victim, wall;
        std::optional<float> multiplier; // none: he isn't hit
    };
    // Victim and wall are distances from the shooter at the origin. A bullet weakens from 1 at 5
    // to 0.6 at 9.6, and a wall at 3 shields a victim at 6. A rocket still harms him fully at 6
    // when the wall stands at 4.
    for (const Case& shot : {Case{"NetworkBullet", 5, 20, 1.0f}, Case{"NetworkBullet", 9.6f, 20, 0.6f},
                             Case{"NetworkBullet", 13, 20, {}}, Case{"NetworkBullet", 6, 3, {}},
                             Case{"NetworkRocket", 5, 20, 1.0f}, Case{"NetworkRocket", 6, 4, 1.0f},
                             Case{"NetworkRocket", 14, 20, {}}}) {
        SCOPED_TRACE(std::string(shot.prefab) + " at " + std::to_string(shot.victim));
        Fighters fight(2, {});
        fight.Place(1, Vec3(0));
        fight.Place(2, {0, 0, shot.victim}, -Forward);
        for (const Match::Peer* peer : fight.match.Peers())
            AddWall(*peer, shot.wall);
        fight.match.Frames(30);
        std::vector<float> hits;
        size_t told = 0;
        // The listener writes to a local, so it must be removed before this case ends; an ASSERT
        // in between would return too early.
        const int listener = Log::AddListener([&told](Log::Level, const std::string& line) {
            told += line == "In a rocket's blast: Player 2";
        });
        {
            const World::Inside inside(fight.match.Server().GetWorld());
            SceneObject& shooter = fight.Avatar(1);
            auto& provider = shooter.AddComponent<NetworkBulletsProvider>();
            provider.Init(Content::Get<Template>(shot.prefab), WeaponSubType::PISTOL, 8, shooter, {},
                          [] { return Vec3(0, 1, 0.6f); });
            provider.FireBullet(
                Forward, 0,
                [&hits](IAttackable&, std::optional<Vec3>, float multiplier) { hits.push_back(multiplier); },
                0, {});
        }
        // Long enough for the bullet to exist on every peer, yet short enough that none has
        // removed it.
        fight.match.Frames(12);
        for (const Match::Peer* peer : fight.match.Peers())
            EXPECT_EQ(peer->All<NetworkBulletController>().size(), 1u);
        fight.match.Frames(240);
        Log::RemoveListener(listener);
        const bool isInBlast = shot.multiplier && std::string_view(shot.prefab) == "NetworkRocket";
        EXPECT_EQ(told, isInBlast ? fight.match.Peers().size() : 0);
        EXPECT_EQ(hits, shot.multiplier ? std::vector{*shot.multiplier} : std::vector<float>());
        for (const Match::Peer* peer : fight.match.Peers())
            EXPECT_TRUE(peer->All<NetworkBulletController>().empty());
    }
}

} // namespace
