/*
 * Plays short matches in the HenYard scene and checks that what happens on the server is seen the
 * same way by the players' peers. HenYardTest builds a fight of two over a poor line, loads the
 * scene into the world of each peer and puts the two players in fixed places. The tests then
 * change things in the server's world through OnServer or Drop and let frames pass before they
 * read the phones, because a change needs time to arrive. Code that works on the current world has
 * to run inside World::Inside, and the drop places rely on where the constructor has put the
 * players.
 */
#include "engine/content/SceneLoading.h"
#include "engine/physics/Body.h"
#include "engine/visual/WorldText.h"
#include "game/campaign/spawning/SpawnPoint.h"
#include "game/campaign/spawning/SpawnerConfig.h"
#include "game/combat/Effect.h"
#include "game/combat/props/EnvironmentAttackable.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/weapons/IBulletManager.h"
#include "game/multiplayer/arena/NetworkDeathZone.h"
#include "game/multiplayer/arena/NetworkEnvironmentAttackablesManager.h"
#include "game/multiplayer/arena/NetworkPlayerSpawner.h"
#include "game/multiplayer/arena/PlayerSpawnPoint.h"
#include "game/multiplayer/avatar/pickups/NetworkBasePickableController.h"
#include "game/multiplayer/avatar/pickups/NetworkBaseSpawnable.h"
#include "game/multiplayer/avatar/pickups/NetworkSpawner.h"
#include "tests/game/multiplayer/fight/Fighters.h"

#include <set>

using namespace Tovak;
using namespace Tovak::Test;

namespace {

// Used by each test of HenYardTest, so what a phone shows is waited for with Until or Frames and
// not read at once.
constexpr LineQuality TerribleLine{.delay = 6, .uneven = 4, .loss = 0.1f};

// Two players in the hen yard.
struct HenYardTest : FightTest
{
    // Each peer has a world of its own, so the manager and the scene are set up once per peer.
    // LoadSceneAdditive is given no world, which is why the loop first enters the peer's.
    HenYardTest() : fight(2, {.weapons = {{Popgun, 1}}}, TerribleLine)
    {
        for (const Match::Peer* peer : fight.match.Peers()) {
            World& world = peer->GetWorld();
            const World::Inside inside(world);
            world.AddObject("Managers")
                .AddComponent<NetworkEnvironmentAttackablesManager>()
                .SetNetworkRunner(*peer->runner);
            LoadSceneAdditive("HenYard");
        }
        // Tests count on these places: a pick-up dropped at {8, 0, -4} lands on player 2, while
        // one at x = 0 is 8 away from both. The frames afterwards let the places reach the phones.
        fight.Place(1, {-8, 0, -4});
        fight.Place(2, {8, 0, -4});
        fight.match.Frames(30);
    }

    // Runs in the server's world.
    template <class Work> auto OnServer(Work work) const
    {
        const World::Inside inside(fight.match.Server().GetWorld());
        return work(fight.match.Server().GetWorld());
    }
    // Adds a new object as the spawn point on each call, so several drops in one test don't move
    // each other's points.
    void Drop(const char* what, Vec3 place) const
    {
        OnServer([&](World& world) {
            SceneObject& point = world.AddObject("Here");
            point.SetPosition(place);
            Content::Get<NetworkBaseSpawnable>(what)->Spawn(point, 0, nullptr);
        });
    }
    // An object that exists but is disabled, or whose first child is inactive, is not counted.
    // Pick-ups stay in the world after they are gone from sight, so the number of controllers
    // alone would be too high.
    static int CountShown(const Match::Peer& peer)
    {
        const auto all = peer.All<NetworkBasePickableController>();
        return static_cast<int>(std::count_if(all.begin(), all.end(), [](const auto* pickUp) {
            return pickUp->IsEnabled && pickUp->Object().Child(0).IsActive();
        }));
    }
    // The server is among the peers, and the count has to be right on each of them in the same
    // check, not on one after the other.
    bool IsShownByAll(int count)
    {
        return fight.Until([&] {
            const auto& peers = fight.match.Peers();
            return std::all_of(peers.begin(), peers.end(),
                               [count](const auto* peer) { return CountShown(*peer) == count; });
        });
    }
    // Counts the whole pistol ammunition, loaded or not, so a reload between two readings makes no
    // difference.
    int Bullets(uint32_t player) const
    {
        return fight.Avatar(player)
            .Find<Inventory>()
            ->GetBulletManager(WeaponSubType::PISTOL)
            ->TotalBulletCount();
    }

    Fighters fight;
};

// The mean of the positions. It divides by the number of pieces, so the list must not be empty.
Vec3 MiddleOf(const std::vector<Body*>& pieces)
{
    Vec3 sum(0);
    for (const Body* piece : pieces)
        sum += piece->GetTransform().Position();
    return sum / static_cast<float>(pieces.size());
}

} // namespace

TEST_F(HenYardTest, PropsBreakForEverybodyTheSameWay)
{
    // The peers hold separate objects for the same prop, and the GUID is what they have in common.
    // The Ref is empty if no prop has number 1.
    const auto propOf = [](const Match::Peer& peer) {
        for (auto* prop : peer.All<EnvironmentAttackable>())
            if (prop->GUID == 1)
                return Ref(prop);
        return Ref<EnvironmentAttackable>();
    };
    // A unit vector, halfway between +x and -z, so the dot product below is the cosine of the
    // angle between the two directions.
    const Vec3 direction(0.7071f, 0, -0.7071f);
    {
        const World::Inside inside(fight.match.Player(1).GetWorld());
        // The same ten blows of 50 that are the upper limit for the server below. Here, on a
        // phone, they must not break the prop.
        for (int i = 0; i < 10; ++i)
            propOf(fight.match.Player(1))->TakeDamage(50, direction, WeaponSubType::PISTOL, 1, 0);
        EXPECT_FALSE(propOf(fight.match.Player(1))->IsDead()) << "only the server decides";
    }
    OnServer([&](World&) {
        // Stops as soon as the prop is dead, so the last blow that counts is the one that broke
        // it.
        for (int i = 0; i < 10 && !propOf(fight.match.Server())->IsDead(); ++i)
            propOf(fight.match.Server())->TakeDamage(50, direction, WeaponSubType::PISTOL, 1, 0);
    });
    for (const Match::Peer* peer : fight.match.Players()) {
        const auto prop = propOf(*peer);
        // An assertion and not an expectation, as the pieces are measured only after the prop has
        // broken on this phone.
        ASSERT_TRUE(fight.Until([&] { return prop->IsDead(); }));
        const auto pieces = prop->Object().FindAllInChildren<Body>();
        const Vec3 before = MiddleOf(pieces);
        fight.match.Frames(20);
        const Vec3 way = Normalized(MiddleOf(pieces) - before);
        // The height is left out because the pieces also fall. A cosine above 0.8 allows about 37
        // degrees to either side of the blow.
        EXPECT_GT(glm::dot(Normalized(Vec3(way.x, 0, way.z)), direction), 0.8f);
    }
}

TEST_F(HenYardTest, ShotsBreakCrates)
{
    const auto crate = OnServer([](World& world) {
        for (auto* prop : world.FindAll<EnvironmentAttackable>())
            if (prop->Object().Name() == "BreakableCrate" && prop->GetWorldPosition().x < 0)
                return Ref(prop);
        return Ref<EnvironmentAttackable>();
    });
    const Vec3 place = crate->GetWorldPosition();
    // The shooter stands three units behind the crate along Forward, so an attack with {0, 1}
    // points straight at it.
    fight.Place(1, place - Forward * 3.0f);
    fight.FingersOf(1).held.SetWeaponButton(1);
    fight.match.Frames(60);
    EXPECT_TRUE(fight.Until([&] {
        fight.FingersOf(1).Attack({0, 1});
        // The Ref is empty once the crate is gone from the world, so it has to be tested before it
        // is used.
        return !crate || crate->IsDead();
    }));
}

TEST_F(HenYardTest, OneOfTwoTakesAPickUpOnce)
{
    // Both stand 0.4 from the middle, where the pick-up comes down from a height of 5, so both
    // could take it.
    fight.Place(1, {-0.4f, 0, -4});
    fight.Place(2, {0.4f, 0, -4});
    const int before = Bullets(1) + Bullets(2);
    Drop("MatchPistolAmmoPickUps", {0, 5, -4});
    fight.match.Frames(60);
    // Five more for the two together. If each had been given the magazine, it would be ten.
    EXPECT_EQ(Bullets(1) + Bullets(2), before + 5) << "one magazine";
    EXPECT_TRUE(IsShownByAll(0));
    for (const Match::Peer* peer : fight.match.Peers()) {
        // Adds up the pick-up index of the avatars as this peer knows them. One pick-up taken by
        // one player makes 1, while a second taker or a repeated message would make more.
        int taken = 0;
        for (const auto* avatar : peer->All<NetworkPlayerController>())
            taken += avatar->lastPickUpIndex;
        EXPECT_EQ(taken, 1);
    }
}

TEST_F(HenYardTest, EverybodyReadsWhatWasPickedUpAndWhoTookItInLargerWords)
{
    Drop("MatchSpeedPickUps", {8, 0, -4});
    // Long enough for the words to reach both phones, yet short enough that they are still there
    // to be read.
    fight.match.Frames(45);
    const auto own = fight.Phone(2).GetWorld().FindAll<WorldText>();
    const auto others = fight.Phone(1).GetWorld().FindAll<WorldText>();
    ASSERT_EQ(own.size(), 1u);
    ASSERT_EQ(others.size(), 1u);
    EXPECT_EQ(others[0]->text, own[0]->text);
    EXPECT_LT(others[0]->size, own[0]->size);
}

TEST_F(HenYardTest, AnEffectIsFeltByWhomItWasTaken)
{
    Drop("MatchSpeedPickUps", {8, 0, -4});
    const auto speed = [this](uint32_t player) {
        return fight.Avatar(player).Find<IBonusManager>()->GetBonus(BonusType::SPEED);
    };
    // Waits for the taker's bonus first. Only then does the zero of player 1 say that the bonus
    // was not given to both.
    EXPECT_TRUE(fight.Until([&] { return speed(2) > 0.2f; }));
    EXPECT_EQ(speed(1), 0);
}

TEST_F(HenYardTest, WhatNobodyTakesIsShownToAllAndGoes)
{
    Drop("MatchRocketAmmoPickUps", {0, 0, 4});
    EXPECT_TRUE(IsShownByAll(1));
    for (const Match::Peer* peer : fight.match.Peers())
        EXPECT_NEAR(peer->Only<NetworkBasePickableController>().GetTransform().Position().z, 4, 0.01f);
    // 840 frames are 14 seconds at 60 a second. One more second below takes it past the 15 for
    // which it lies there.
    fight.match.Frames(14 * 60);
    EXPECT_TRUE(IsShownByAll(1)) << "it lies there for 15 seconds";
    fight.match.Frames(60);
    EXPECT_TRUE(IsShownByAll(0));
    Drop("MatchRocketAmmoPickUps", {0, 0, -7});
    EXPECT_TRUE(IsShownByAll(1));
    // The server still has a single controller after the second drop: the hidden object of the
    // first was taken again instead of a new one being made.
    EXPECT_EQ(fight.match.Server().All<NetworkBasePickableController>().size(), 1u) << "it is used again";
}

TEST_F(HenYardTest, ASpawnerScattersWhatItsPointsAreFor)
{
    fight.Place(1, {-12, 0, 3});
    fight.Place(2, {12, 0, 3});
    // The chance and the count are changed below, so the test works on a copy and leaves the
    // loaded content as it is.
    const auto config = CopyOf(*Content::Get<SpawnerConfig>("DuelAmmunitionSpawner"));
    // Both spawners share the one config. The second call changes it for the first one too, which
    // does no harm as that one has been switched off by then.
    const auto begin = [&](float chance, int atStart) {
        config->spawnChancePerSecond = chance;
        config->spawnCountAtStartPlay = atStart;
        return OnServer([&](World& world) {
            auto& spawner = world.AddObject("Spawner").AddComponent<NetworkSpawner>();
            spawner.Setup(SpawnPointType::BULLETS);
            spawner.Init(config, *fight.match.Server().runner);
            spawner.Activate(true);
            return Ref(spawner);
        });
    };
    const auto always = begin(100, 2);
    // Read without a frame in between, so the two of the start have to be there as soon as
    // Activate returns.
    EXPECT_EQ(CountShown(fight.match.Server()), 2);
    fight.match.Frames(30 * 10);
    // 300 frames with one pick-up every 30 make 10, and the 2 from the start make 12. The chance
    // is set so high that no draw fails.
    EXPECT_EQ(CountShown(fight.match.Server()), 12) << "one every 30 ticks";
    OnServer([&](World& world) {
        for (const auto* pickUp : world.FindAll<NetworkBasePickableController>()) {
            // Starts far off, so without any point for bullets the distance stays 100 and the
            // check against the radius fails.
            float nearest = 100;
            for (const SpawnPoint* point : world.FindAll<SpawnPoint>())
                if (point->SpawnPointType == SpawnPointType::BULLETS)
                    nearest =
                        std::min(nearest, Distance(point->GetWorldPosition(), Vec3(pickUp->position.Get())));
            EXPECT_LE(nearest, config->spawnPointRadius);
        }
        // Switching the spawner off also clears away what it has scattered, which the next check
        // waits for on all peers.
        always->Activate(false);
    });
    EXPECT_TRUE(IsShownByAll(0));
    begin(0, 0);
    fight.match.Frames(30 * 10);
    EXPECT_EQ(CountShown(fight.match.Server()), 0);
}

TEST_F(HenYardTest, WhoFindsNoPlaceSharesOneOfHisTeam)
{
    OnServer([](World& world) {
        const auto& spawner = *world.Find<NetworkPlayerSpawner>();
        std::set<int> taken;
        // Asking for a point also takes it, though the spawner is const here: three calls in a row
        // give three different points of team 1.
        for (int i = 0; i < 3; ++i) {
            const PlayerSpawnPoint* point = spawner.GetAvailableSpawnPoint(1, 2);
            EXPECT_EQ(point->Team, 1);
            EXPECT_TRUE(taken.insert(point->ID).second);
        }
        // With the three points taken, the fourth call still answers, and with one that was given
        // out before rather than one of the other team.
        EXPECT_TRUE(taken.contains(spawner.GetAvailableSpawnPoint(1, 2)->ID));
    });
}

TEST_F(HenYardTest, DeathZonesHurtWhoIsInThem)
{
    const Ref<NetworkDeathZone> outer = OnServer([](World&) {
        SceneObject& zones = Instantiate("DeathZones");
        // Only the first zone stays active, so damage can come from no other. The zones are put up
        // in the server's world alone.
        for (size_t i = 1; i < zones.ChildCount(); ++i)
            zones.Child(i).SetActive(false);
        return Ref(zones.Child(0).Find<NetworkDeathZone>());
    });
    const auto hurt = [&] {
        // 0.101 of 100 hit points is 10.1, which is rounded up to 11.
        OnServer([&](World&) { outer->DoDamage(0.101f); });
        fight.match.Frames(5);
    };
    fight.Place(1, {18, 0, 15.5f}); // on the seam of two of its volumes
    fight.match.Frames(5);
    hurt();
    // He touches two volumes of the zone but is hurt once: 11 are gone, not 22.
    EXPECT_EQ(fight.HitPoints(1), 100 - 11) << "a part of a point counts as a whole one";
    EXPECT_EQ(fight.HitPoints(2), 100);
    OnServer([&](World&) { fight.Avatar(1).Find<IAttackable>()->EnableShield(true); });
    hurt();
    EXPECT_EQ(fight.HitPoints(1), 89);
    OnServer([&](World&) { fight.Avatar(1).Find<IAttackable>()->EnableShield(false); });
    hurt();
    // The share is taken from the full 100 and not from what is left: 89 - 11 = 78, whereas 0.101
    // of 89 would have cost only 9.
    EXPECT_EQ(fight.HitPoints(1), 78);
    fight.Place(1, {0, 0, -4});
    fight.match.Frames(5);
    hurt();
    EXPECT_EQ(fight.HitPoints(1), 78);
}
