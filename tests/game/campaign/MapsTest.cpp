/*
 * Checks level progression, rewards by difficulty and the edge geometry of a sub-map's ground. A
 * test writes its content as JSON into a temporary folder, loads that folder, and only then
 * instantiates templates or looks up data by name. Services the level manager works with are
 * registered before it is instantiated, because a boss's death reaches it as an event. Geometry is
 * checked with hand-computed points around one small rectangle.
 */
#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "game/campaign/maps/LevelData.h"
#include "game/campaign/maps/MapsManagerService.h"
#include "game/campaign/maps/SubMapInfo.h"
#include "game/core/EventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/items/rewards/Reward.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/core/FakeSaveService.h"

#include <gtest/gtest.h>

using namespace Tovak;
using Engine::Vec3;

namespace {

struct Maps : testing::Test
{
    // The loaded content is global, so it is dropped here. A destructor body runs before members
    // are destroyed, so the world and the folder still exist at this point.
    ~Maps() override { Engine::Content::Unload(); }
    TempFolder folder;
    Engine::World world;
};

} // namespace

TEST_F(Maps, ABossUnlocksTheNextLevelThroughAllDifficulties)
{
    folder.Write("assets/a.json", R"({"Map": {"type": "MapInfo"},
        "A": {"type": "LevelData", "mapInfo": "Map"}, "B": {"type": "LevelData", "mapInfo": "Map"},
        "C": {"type": "LevelData", "mapInfo": "Map"}, "D": {"type": "LevelData", "mapInfo": "Map"}})");
    // Four levels per difficulty over three difficulties give the indexes 0 to 11 used below.
    folder.Write("templates/Maps.json", R"({"components": [{"type": "MapsManagerService",
        "levelsOrdered": ["A", "B", "C", "D"], "LevelsCountPerDifficulty": 4}]})");
    Engine::Content::Load(folder.Path());
    ServiceProvider::AddOrReplaceService<IEventAggregator>(std::make_shared<EventAggregator>());
    ServiceProvider::AddOrReplaceService<ISaveService>(std::make_shared<FakeSaveService>());
    auto& maps = *Engine::Instantiate("Maps").Find<MapsManagerService>();
    world.Frame();

    // Beating the boss of the newest unlocked level (5) opens 6. Replaying level 2 opens nothing,
    // and the last level (11) has no successor.
    const struct
    {
        int selected, unlocked, after;
    } bosses[] = {{5, 5, 6}, {2, 5, 5}, {11, 11, 11}};
    for (const auto& [selected, unlocked, after] : bosses) {
        maps.SetLastUnlockedLevelIndex(unlocked);
        maps.SetSelectedLevelIndex(selected);
        Service<IEventAggregator>().Invoke(this, OnBossDeathEventArgs{});
        EXPECT_EQ(maps.LastUnlockedLevelIndex(), after);
    }
    // The index runs through all levels once per difficulty: 11 / 4 = 2 gives BRUTAL and 11 % 4 =
    // 3 gives the fourth level, "D".
    const struct
    {
        int index;
        Difficulty difficulty;
        const char* level;
    } levels[] = {{3, Difficulty::NORMAL, "D"},
                  {4, Difficulty::HEROIC, "A"},
                  {8, Difficulty::BRUTAL, "A"},
                  {11, Difficulty::BRUTAL, "D"}};
    for (const auto& [index, difficulty, level] : levels) {
        EXPECT_EQ(maps.GetDifficultyFromLevel(index), difficulty);
        EXPECT_EQ(maps.GetLevelData(index)->Name(), level);
    }
    maps.OnLoad(maps.GetSaveData());
    EXPECT_EQ(maps.LastUnlockedLevelIndex(), 11);
    // Saved indexes outside the list are pulled to its nearest end: 99 becomes 11 and -1 becomes
    // 0.
    maps.OnLoad(R"({"selectedMapIndex":99,"lastUnlockedMapIndex":-1})");
    EXPECT_EQ(maps.SelectedLevelIndex(), 11);
    EXPECT_EQ(maps.LastUnlockedLevelIndex(), 0);
}

TEST_F(Maps, ALevelPaysForItsDifficulty)
{
    // HEROIC appears twice with NORMAL in between, so a lookup that stops at the first match would
    // miss the amount 5.
    folder.Write(
        "assets/a.json",
        R"({"Map": {"type": "MapInfo"}, "Gem": {"type": "ItemData", "guid": 1}, "Level": {"type": "LevelData", "mapInfo": "Map",
        "mobCountPairs": [{"Difficulty": "HEROIC", "MobCount": 12}], "levelRewards": [
        {"Difficulty": "HEROIC", "Rewards": [{"type": "Reward", "itemData": "Gem", "amount": 3}]},
        {"Difficulty": "NORMAL", "Rewards": [{"type": "Reward", "itemData": "Gem", "amount": 9}]},
        {"Difficulty": "HEROIC", "Rewards": [{"type": "Reward", "itemData": "Gem", "amount": 5}]}]}})");
    Engine::Content::Load(folder.Path());
    const auto level = Engine::Content::Get<LevelData>("Level");
    const auto own = level->GetPreMatchRewards(Difficulty::HEROIC),
               copies = level->GetAllRewards(Difficulty::HEROIC);
    ASSERT_EQ(own.size(), 2u);
    ASSERT_EQ(copies.size(), 2u);
    EXPECT_EQ(copies[0]->Amount(), 3);
    EXPECT_EQ(copies[1]->Amount(), 5);
    // GetAllRewards hands out new objects, so changing one does not touch the level's own reward.
    EXPECT_NE(copies[0], own[0]);
    EXPECT_EQ(level->GetMobCountPerSubmap(Difficulty::HEROIC), 12);
    // A difficulty without an entry in mobCountPairs falls back to 1.
    EXPECT_EQ(level->GetMobCountPerSubmap(Difficulty::BRUTAL), 1);
}

TEST_F(Maps, TheGroundOfASubMapKnowsItsEdges)
{
    // The corners span x from -4 to 4 and z from -6 to 6, while mapRange reaches 5 both ways. The
    // two rectangles therefore differ on both axes.
    folder.Write("templates/Ground.json", R"({"components": [{"type": "SubMapInfo", "mapRange": 5,
        "boundCorners": ["A", "B", "C", "D"]}], "children": [{"name": "A", "position": [-4, 0, -6]},
        {"name": "B", "position": [4, 0, -6]}, {"name": "C", "position": [4, 0, 6]},
        {"name": "D", "position": [-4, 0, 6]}]})");
    Engine::Content::Load(folder.Path());
    Engine::SceneObject& object = Engine::Instantiate("Ground");
    auto& ground = *object.Find<SubMapInfo>();
    // The limit itself counts as inside, and the height of 9 is ignored.
    EXPECT_TRUE(ground.IsPointWithinMapRangeRectangle({5, 9, -5}));
    EXPECT_FALSE(ground.IsPointWithinMapRangeRectangle({5.1f, 0, 0}));
    EXPECT_TRUE(ground.IsPointWithinMapBoundsRectangle({4, 9, 6}));
    object.Child(0).SetPosition({-40, 0, -60}); // too late
    // The corners are not read again: with A at x = -40 the point (-5, 0, 0) would be inside.
    EXPECT_FALSE(ground.IsPointWithinMapBoundsRectangle({-5, 0, 0}));
    object.Child(0).SetPosition({-4, 0, -6});

    // The normal belongs to the nearest edge and points inwards. From (1, 0, 4) the edge z = 6 is
    // 2 away and x = 4 is 3 away, so the result is -z.
    EXPECT_EQ(ground.GetBoundsNormal({-4, 0, 1}), Vec3(1, 0, 0));
    EXPECT_EQ(ground.GetBoundsNormal({1, 0, 4}), Vec3(0, 0, -1));
    EXPECT_EQ(ground.GetBoundsNormal({1, 0, -4}), Vec3(0, 0, 1));
    EXPECT_EQ(ground.GetBoundsNormal({4, 0, 1}), Vec3(-1, 0, 0));

    // The first argument is a direction and the second a point: going along +z from (1, 0, 4)
    // meets the edge at z = 6.
    EXPECT_EQ(ground.GetCloserPointToBounds({0, 0, 1}, {1, 0, 4}), Vec3(1, 0, 6));
    // An end inside stays, and one past the edge is pulled back from z = 8 to 6. At x = 5 the way
    // never crosses the ground, so nothing changes.
    for (const auto& [end, kept] : {std::pair(Vec3(1, 0, 4), Vec3(1, 0, 4)),
                                    {{1, 0, 8}, {1, 0, 6}},
                                    {{5, 0, 8}, {5, 0, 8}}}) // on a way beside the ground
        EXPECT_EQ(ground.KeepWithinBounds({0, 0, 1}, end), kept);
    for (int degrees = 1; degrees < 360; ++degrees) { // a rounding step may not lose the edge
        // The comparison is exact, so one coordinate has to land on the edge value itself, even
        // from this off-centre point.
        const Vec3 edge = ground.GetCloserPointToBounds(
            Engine::FromEuler({0, static_cast<float>(degrees), 0}) * Engine::Forward, {0.3f, 0, 0.7f});
        EXPECT_TRUE(std::abs(edge.x) == 4 || std::abs(edge.z) == 6) << degrees;
    }
    Vec3 crossing;
    // Each line is a point and a direction. Two steps along both lead to (2, 0, 2).
    EXPECT_TRUE(SubMapInfo::CheckIfLinesIntersect({0, 0, 0}, {1, 0, 1}, {4, 0, 0}, {-1, 0, 1}, crossing));
    EXPECT_EQ(crossing, Vec3(2, 0, 2));
    // (-2, 0, -2) is parallel to (1, 0, 1), so there is no crossing.
    EXPECT_FALSE(SubMapInfo::CheckIfLinesIntersect({0, 0, 0}, {1, 0, 1}, {4, 0, 0}, {-2, 0, -2}, crossing));
}
