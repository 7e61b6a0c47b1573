// Every arena of every mode, as a match server loads it.

#include "engine/content/Content.h"
#include "engine/content/SceneLoading.h"
#include "engine/content/Template.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/spawning/SpawnPoint.h"
#include "game/combat/props/EnvironmentAttackable.h"
#include "game/multiplayer/arena/NetworkDeathZone.h"
#include "game/multiplayer/arena/NetworkPlayerSpawner.h"
#include "game/multiplayer/arena/PlayerSpawnPoint.h"
#include "game/multiplayer/host/MatchStage.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "tests/common/SourceFolder.h"
#include "tests/engine/TempFolder.h"

#include <gtest/gtest.h>
#include <queue>
#include <set>

using namespace Engine;
using namespace Tovak;

namespace {

// What a body bumps into. Sight is tested against Default alone, so props do not count as cover.
constexpr LayerMask Solid = MaskOf({Layer::Default, Layer::Prop});
constexpr float Width = 0.46f; // an avatar's radius, and a little air
constexpr float Eyes = 1.1f;   // and how high he looks

// The sphere's lowest point is 0.1 above the place, so the floor he stands on is not taken for an
// obstacle. With Width its centre is at 0.56. One slot is enough for the result, as it only
// matters whether anything is there.
bool IsFree(Vec3 place, float radius = Width)
{
    std::array<Collider*, 1> found;
    return Physics::OverlapSphere(place + Up * (radius + 0.1f), radius, found, Solid) == 0;
}

// Whether nothing but air is between two who stand there, on at least one side of their bodies.
bool SeeEachOther(Vec3 a, Vec3 b)
{
    // Level and square to the line of sight, 0.46 * 0.7 = 0.322 long. The two places must differ,
    // or there is no direction to take it from.
    const Vec3 side = Normalized(glm::cross(b - a, Up)) * (Width * 0.7f);
    // Three parallel lines, one from the middle and one from each side. A single clear one is
    // enough to be seen.
    for (const Vec3 offset : {Vec3(0), side, -side})
        if (!Physics::Linecast(a + offset + Up * Eyes, b + offset + Up * Eyes, MaskOf(Layer::Default)))
            return true;
    return false;
}

// Where one can get to from a place, in half metres.
struct Ground
{
    using Cell = std::pair<int, int>;
    static Vec3 At(Cell cell) { return {cell.first * 0.5f, 0, cell.second * 0.5f}; }
    // Rounds to the nearest cell: x = 1.3 becomes 2.6 and then cell 3, which At turns back into
    // 1.5. The height is dropped.
    static Cell Of(Vec3 place)
    {
        return {static_cast<int>(std::lround(place.x * 2)), static_cast<int>(std::lround(place.z * 2))};
    }

    // A flood fill in widening rings, moving from cell to free cell. It ends only when no free
    // neighbour is left, so the ground has to be closed in by something solid. The start is not
    // entered at once but when a neighbour steps back onto it, and only if it is free.
    explicit Ground(Vec3 start)
    {
        std::queue<Cell> next;
        for (next.push(Of(start)); !next.empty(); next.pop())
            for (const Cell& step : {Cell{1, 0}, Cell{-1, 0}, Cell{0, 1}, Cell{0, -1}})
                if (const Cell cell{next.front().first + step.first, next.front().second + step.second};
                    !reached.contains(cell) && IsFree(At(cell))) {
                    reached.insert(cell);
                    next.push(cell);
                    west = std::min(west, cell.first), east = std::max(east, cell.first);
                    south = std::min(south, cell.second), north = std::max(north, cell.second);
                }
    }
    // Answers for the nearest cell, so a place can be up to a quarter of a metre off along each
    // axis.
    bool Reaches(Vec3 place) const { return reached.contains(Of(place)); }

    std::set<Cell> reached;
    // The outermost cells reached. They begin at 0, so the box includes the origin even if the
    // fill never came there.
    int west = 0, east = 0, south = 0, north = 0;
};

struct Arenas : testing::Test
{
    Arenas()
    {
        Localization::Load(SourceFolder() + "/content/texts");
        Content::Load(SourceFolder() + "/content");
    }
    ~Arenas() override { Content::Unload(); }

    // In a world of its own each.
    template <class Look> void ForEach(Look look) const
    {
        std::set<GameModeType> modes;
        // The maps of a mode are asked for by number until there is none. A mode without maps is
        // never looked at and is missing from the set checked at the end.
        for (const auto& mode : Content::All<GameModeConfig>())
            for (uint16_t i = 0; const auto map = mode->GetMapInfoWithIndex(i); ++i) {
                SCOPED_TRACE(mode->Name() + " on " + map->Name());
                modes.insert(mode->GameModeType);
                World world;
                // The stage is in the world before the scene is loaded, and two frames pass before
                // the look, so the tests see a world that is already running.
                world.AddObject("Stage").AddComponent<MatchStage>();
                LoadScene(map->sceneName);
                world.Frame();
                world.Frame();
                look(world, *mode);
            }
        // Guards against passing for nothing: were modes or their maps not found, the look would
        // not be called and could not fail.
        EXPECT_EQ(modes.size(), 4u);
    }
};

} // namespace

TEST_F(Arenas, EveryoneHasAPlaceWhereNobodyWaitsForHim)
{
    ForEach([](World& world, const GameModeConfig& mode) {
        const auto points = world.FindAll<PlayerSpawnPoint>();
        std::set<int> ids;
        std::map<int, int> ofTeam;
        for (const PlayerSpawnPoint* point : points) {
            SCOPED_TRACE(point->Object().Name());
            // The insertion fails for a number that is there already, so this finds two points
            // with the same ID.
            EXPECT_TRUE(ids.insert(point->ID).second);
            // Without teams all points are counted together under 0, whatever team they name.
            ++ofTeam[mode.TeamsCount ? point->Team : 0];
            EXPECT_TRUE(IsFree(point->GetWorldPosition(), 0.7f));
            // Only possible enemies must not see each other: without teams that is anyone else,
            // with teams those of another one. Mates may start in view of each other.
            for (const PlayerSpawnPoint* other : points)
                EXPECT_FALSE(other != point && (!mode.TeamsCount || other->Team != point->Team) &&
                             SeeEachOther(point->GetWorldPosition(), other->GetWorldPosition()))
                    << "in sight of " << other->Object().Name();
        }
        const int teams = std::max(mode.TeamsCount, 1);
        // More places than players, not just as many: with 6 players in 2 teams each team needs at
        // least 4.
        for (int team = 0; team < teams; ++team)
            EXPECT_GT(ofTeam[team], mode.MaxPlayers / teams) << "team " << team;
        // The spawner keeps its own list, and a point missing from it would never be used. One
        // listed twice fails as well.
        for (const NetworkPlayerSpawner* spawner : world.FindAll<NetworkPlayerSpawner>())
            EXPECT_TRUE(std::all_of(points.begin(), points.end(), [spawner](const PlayerSpawnPoint* point) {
                const auto& known = spawner->SpawnPoints();
                return std::count(known.begin(), known.end(), Ref(point)) == 1;
            })) << spawner->Object().Name();
    });
}

// A place stays taken for a while after the return, or the next to fall would come back into the fight there.
TEST_F(Arenas, PlacesLastThoughAllFallAsSoonAsTheyAreBack)
{
    ForEach([](World& world, const GameModeConfig& mode) {
        // Leaves this map only; ForEach goes on with the next one.
        if (mode.RespawnDelay <= 0)
            return;
        const float taken = Instantiate("Multiplayer").Find<MultiplayerManager>()->SpawnPointResetTime;
        // How many places one player can keep taken if he falls at once each time. With a reset
        // time of 10 and 4 seconds from death to return it is 2.5, so 3, and a team of 3 would
        // need 9 points.
        const float ofEach = std::ceil(taken / (mode.PreRespawnDelay + mode.RespawnDelay));
        // The place must stay taken for longer than one death and return lasts, or it would be
        // free again before the next one comes back.
        EXPECT_GT(ofEach, 1);
        const int teams = std::max(mode.TeamsCount, 1);
        // Here the points are counted by the team they name, so in a mode without teams they have
        // to name team 0.
        for (int team = 0; team < teams; ++team)
            EXPECT_GE(std::ranges::count(world.FindAll<PlayerSpawnPoint>(), team, &PlayerSpawnPoint::Team),
                      ofEach * mode.MaxPlayers / teams);
    });
}

TEST_F(Arenas, NobodyIsOutOfReach)
{
    ForEach([](World& world, const GameModeConfig&) {
        const auto points = world.FindAll<PlayerSpawnPoint>();
        // One fill is enough: steps lead both ways, so if each point can be reached from the
        // first, each can be reached from any other.
        const Ground ground(points.front()->GetWorldPosition());
        for (const PlayerSpawnPoint* point : points)
            EXPECT_TRUE(ground.Reaches(point->GetWorldPosition())) << point->Object().Name();
        std::set<SpawnPointType> kinds;
        for (const SpawnPoint* point : world.FindAll<SpawnPoint>()) {
            kinds.insert(point->SpawnPointType);
            // Half a metre is one cell, so the cells on all four sides of the point have to be
            // reached, not just one of them.
            for (const Vec3 away : {Vec3(0.5f, 0, 0), Vec3(-0.5f, 0, 0), Vec3(0, 0, 0.5f), Vec3(0, 0, -0.5f)})
                EXPECT_TRUE(ground.Reaches(point->GetWorldPosition() + away)) << point->Object().Name();
        }
        // Compares the whole set: both kinds have to be on the map, and no other kind may be.
        EXPECT_EQ(kinds, (std::set{SpawnPointType::BULLETS, SpawnPointType::BUFFS}));
        // Goes through the whole box around the reached cells. A cell that is free but was not
        // reached is a pocket into which nobody can walk.
        for (int x = ground.west; x <= ground.east; ++x)
            for (int z = ground.south; z <= ground.north; ++z) {
                const Vec3 place = Ground::At({x, z});
                EXPECT_TRUE(ground.Reaches(place) || !IsFree(place))
                    << "a hole at " << place.x << " " << place.z;
            }
    });
}

TEST_F(Arenas, TeamsMeetOnEqualGround)
{
    ForEach([](World& world, const GameModeConfig& mode) {
        if (mode.TeamsCount != 2)
            return;
        const Ground ground(world.Find<PlayerSpawnPoint>()->GetWorldPosition());
        // The sides mirror each other across x = 0: if cell {7, -3} is reached, {-7, -3} has to be
        // too. The message halves whole numbers, so it names cell 7 as 3 and not 3.5.
        for (const auto& [x, z] : ground.reached)
            EXPECT_TRUE(ground.reached.contains({-x, z})) << x / 2 << " " << z / 2;
        const auto prizes = world.FindAll<SpawnPoint>();
        // Each point needs one of the same kind within 0.1 of its mirror image at height 0. A
        // point on the middle line is its own counterpart.
        for (const SpawnPoint* prize : prizes)
            EXPECT_TRUE(std::any_of(prizes.begin(), prizes.end(), [prize](const SpawnPoint* other) {
                const Vec3 place = prize->GetWorldPosition();
                return prize->SpawnPointType == other->SpawnPointType &&
                       Distance(other->GetWorldPosition(), {-place.x, 0, place.z}) < 0.1f;
            })) << prize->Object().Name();
    });
}

TEST_F(Arenas, PropsHaveNumbersOfTheirOwn)
{
    ForEach([](World& world, const GameModeConfig&) {
        std::set<int> ids;
        // Peers find the same prop by its GUID, so with two alike a blow could land on different
        // props.
        for (const auto* prop : world.FindAll<EnvironmentAttackable>())
            EXPECT_TRUE(ids.insert(prop->GUID).second) << prop->Object().Name() << " " << prop->GUID;
        EXPECT_FALSE(ids.empty());
    });
}

TEST_F(Arenas, NobodyStartsInTheFirstDeathZoneAndTheLastLeavesNoSafeGround)
{
    ForEach([](World& world, const GameModeConfig& mode) {
        // Without such a prefab there are no zones in this mode to look at.
        if (mode.GamePlayManagerPrefabs.empty())
            return;
        const auto zones =
            mode.GamePlayManagerPrefabs[0]->Instantiate().FindAllInChildren<NetworkDeathZone>();
        // A zone can have several volumes, and touching one of them is enough. The shape is a
        // sphere of an avatar's width with its centre raised by Up.
        const auto isIn = [](const NetworkDeathZone* zone, Vec3 place) {
            return std::ranges::any_of(zone->Object().FindAllInChildren<Collider>(), [place](auto* volume) {
                return volume->GetShape().Overlaps(Shape::Sphere(place + Up, Width));
            });
        };
        // The zones count in the order of the prefab's children, and the front one is taken as the
        // first to hurt.
        for (const PlayerSpawnPoint* point : world.FindAll<PlayerSpawnPoint>())
            EXPECT_FALSE(isIn(zones.front(), point->GetWorldPosition())) << point->Object().Name();
        const Ground ground(world.Find<PlayerSpawnPoint>()->GetWorldPosition());
        // Each cell has to lie in some zone, no matter which, so it is the zones taken together
        // that must leave no gap.
        for (const auto& cell : ground.reached)
            EXPECT_TRUE(std::ranges::any_of(zones, [&](auto* zone) { return isIn(zone, Ground::At(cell)); }))
                << cell.first / 2 << " " << cell.second / 2;
    });
}

// What stands on it is drawn once, by the server; each peer has to put up the same.
TEST(ArenaVariation, AMatchServerPutsUpTheOneThatWasDrawn)
{
    // The test adds a scene, templates and a map to the content, so it works on a copy and not in
    // the source folder.
    const TempFolder folder;
    std::filesystem::copy(SourceFolder() + "/content", folder.Path(),
                          std::filesystem::copy_options::recursive);
    // The map root names Inner as the object that is to receive the variation. It starts out
    // empty, so any child found there later was put up by the loading.
    folder.Write(
        "scenes/Split.json",
        R"({"objects": [{"name": "Whole", "components": [{"type": "MapRoot", "mapInnerRoot": "Inner"}],
                                  "children": [{"name": "Inner"}]}]})");
    folder.Write("templates/Left.json", "{}");
    folder.Write("templates/Right.json", "{}");
    folder.Write(
        "assets/split.json",
        R"({"Split": {"type": "MapInfo", "sceneName": "Split", "mapVariations": ["Left", "Right"]}})");
    Localization::Load(folder.Path() + "/texts");
    Content::Load(folder.Path());
    // The variation is an index into the map's list, so 0 has to give Left and 1 has to give
    // Right. Each gets a new world, so nothing is left over from the one before.
    for (const auto& [variation, name] : {std::pair(0, "Left"), std::pair(1, "Right")}) {
        World world;
        MatchStage::Set();
        auto& maps = Service<IMapsManagerService>();
        dynamic_cast<Component&>(maps).StartRoutine(
            maps.LoadSceneFromMapInfoRoutine(Content::Get<MapInfo>("Split"), {}, {}, variation));
        // The loading is a routine that goes on from frame to frame, so it needs some frames to
        // finish.
        for (int i = 0; i < 10; ++i)
            world.Frame();
        const SceneObject* inner = world.ActiveScene().FindObject("Whole/Inner");
        // Exactly one child: the variation that was drawn, without the other beside it.
        ASSERT_TRUE(inner && inner->ChildCount() == 1);
        EXPECT_EQ(inner->Child(0).Name(), name);
    }
    Content::Unload();
}
