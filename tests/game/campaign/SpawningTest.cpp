#include "engine/content/SceneLoading.h"
#include "game/campaign/maps/LevelData.h"
#include "game/campaign/maps/RewardsConfig.h"
#include "game/campaign/spawning/BaseSpawner.h"
#include "game/campaign/spawning/IBulletsPickUp.h"
#include "game/campaign/spawning/SpawnerConfig.h"
#include "game/core/pools/ISpawnable.h"
#include "game/items/rewards/Reward.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/combat/CombatRun.h"

#include <gmock/gmock.h>

using namespace Tovak;
using testing::HasSubstr;

namespace {

// Something to spawn: an enemy, or bullets for a weapon.
struct Thing : Engine::Component, ISpawnable, IBulletsPickUp
{
    Tovak::WeaponSubType bullets = Tovak::WeaponSubType::NONE;

    void Describe(Engine::Fields& f) override { f("bullets", bullets); }
    Tovak::WeaponSubType WeaponSubType() const override { return bullets; }
    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)>) override {}
    void Clear() override { Object().Destroy(); }
    void OnRelease() override { Object().SetActive(false); }
    void OnRequested() override { Object().SetActive(true); }
};
const Engine::RegisterComponent<Thing> registration("SpawnedThing");

struct SpawningTest : testing::Test, Test::CombatRun
{
    struct Level : FakeMapsManagerService
    {
        std::shared_ptr<LevelData> GetSelectedLevelData() const override
        {
            return Engine::Content::Get<LevelData>("Level");
        }
    };

    SpawningTest()
    {
        ServiceProvider::AddOrReplaceService<ITracker<BaseSpawner>>(std::make_shared<Tracker<BaseSpawner>>());
        ServiceProvider::AddOrReplaceService<IMapsManagerService>(map);
        folder.Write("templates/Enemy.json", R"({"components": [{"type": "SpawnedThing"}]})");
        folder.Write("templates/Shells.json",
                     R"({"components": [{"type": "SpawnedThing", "bullets": "SHOTGUN"}]})");
        folder.Write("templates/Rockets.json",
                     R"({"components": [{"type": "SpawnedThing", "bullets": "ROCKET"}]})");
        folder.Write("assets/a.json", R"({"Map": {"type": "MapInfo"},
            "Level": {"type": "LevelData", "mapInfo": "Map",
                      "mobCountPairs": [{"Difficulty": "NORMAL", "MobCount": 5}]},
            "E": {"type": "BaseSpawnable", "prefab": "Enemy"},
            "S": {"type": "BaseSpawnable", "prefab": "Shells"},
            "R": {"type": "BaseSpawnable", "prefab": "Rockets"},
            "Heavy": {"type": "SimpleAddressablesSpawnable", "prefabReference": "Enemy"},
            "HeavyOnes": {"type": "SpawnListAddressables", "spawnables": ["Heavy"]},
            "HeavyConfig": {"type": "SpawnerConfig", "targetSpawerID": 0, "spawnAtStartPlay": true,
                "spawnCountAtStartPlay": 3, "spawnablesList": "HeavyOnes"},
            "Enemies": {"type": "SpawnsListSimple", "spawnables": ["E"]},
            "PickUps": {"type": "SpawnsListSimple", "spawnables": ["R", "S"]},
            "EnemyConfig": {"type": "SpawnerConfig", "targetSpawerID": 0, "spawnAtStartPlay": true,
                "spawnCountAtStartPlay": 2, "spawnPointRadius": 2, "spawnChancePerSecond": 100,
                "spawnablesList": "Enemies"},
            "CrowdConfig": {"type": "SpawnerConfig", "spawnChancePerSecond": 100, "mostEnemiesAtOnce": 3,
                "spawnablesList": "Enemies"},
            "BulletConfig": {"type": "SpawnerConfig", "targetSpawerID": 2, "spawnAtStartPlay": true,
                "spawnCountAtStartPlay": 20, "spawnablesList": "PickUps"}})");
        folder.Write("scenes/Ground.json", R"({"objects": [{"name": "Floor", "components": [
            {"type": "BoxCollider", "center": [0, -0.5, 0], "size": [20, 1, 20], "walkable": true}]},
            {"name": "Point", "position": [5, 0, 0]},
            {"name": "Enemies", "components": [{"type": "BaseSpawner", "spawnPointsTranforms": ["//Point"]}]},
            {"name": "Bullets", "components": [{"type": "BaseSpawner", "spawnerID": 2,
                "spawnPointsTranforms": ["//Point"]}]}]})");
        Engine::Content::Load(folder.Path());
        Engine::LoadSceneAdditive("Ground");
        world.Frame();
    }

    BaseSpawner& Spawner(const char* config, std::vector<WeaponSubType> weapons = {})
    {
        const auto settings = Engine::Content::Get<SpawnerConfig>(config);
        for (BaseSpawner* spawner : Service<ITracker<BaseSpawner>>().GetAll())
            if (spawner->SpawnerID() == settings->targetSpawerID) {
                spawner->Init(*settings, weapons);
                return *spawner;
            }
        throw std::logic_error("no such spawner");
    }
    size_t CountThings() const { return world.FindAll<Thing>().size(); }

    TempFolder folder;
    std::shared_ptr<Level> map = std::make_shared<Level>();
};

} // namespace

TEST_F(SpawningTest, EnemiesComeUntilTheQuotaAndAgainInTheNextSubMap)
{
    Spawner("EnemyConfig");
    Pass(3);
    EXPECT_EQ(CountThings(), 0u);
    Publish(OnSubMapStart{false});
    Publish(OnMapStarPlayEventArgs{false});
    EXPECT_EQ(CountThings(), 2u);
    for (const Thing* enemy : world.FindAll<Thing>()) {
        const Engine::Vec3 place = enemy->GetTransform().Position();
        EXPECT_LE(Engine::Distance(place, {5, 0, 0}), 2.3f);
        EXPECT_NEAR(place.y, 0, 0.2f);
    }
    Pass(1.1);
    EXPECT_EQ(CountThings(), 3u);
    Pass(10);
    EXPECT_EQ(CountThings(), 5u); // as many as have to fall
    Publish(OnSubMapStart{false});
    Pass(1.1);
    EXPECT_EQ(CountThings(), 6u);
    Publish(OnSubMapWinConditionReached());
    Pass(3);
    EXPECT_EQ(CountThings(), 6u);

    map->subMap = 3; // the arena has no quota
    BaseSpawner& spawner = Spawner("EnemyConfig");
    spawner.Activate(true);
    Pass(8.2);
    EXPECT_EQ(CountThings(), 6u + 2 + 8);
    spawner.Activate(false);
    EXPECT_EQ(CountThings(), 0u);
}

TEST_F(SpawningTest, ACrowdGrowsOnlyOnceSomebodyHasFallen)
{
    Spawner("CrowdConfig").Activate(true);
    Pass(8);
    EXPECT_EQ(CountThings(), 3u);
    level->updated(1, 5);
    Pass(8);
    EXPECT_EQ(CountThings(), 4u);
}

TEST_F(SpawningTest, AmmunitionSuitsTheWeaponsAtHand)
{
    const struct
    {
        std::vector<WeaponSubType> weapons;
        size_t kinds;
    } cases[] = {{{WeaponSubType::SHOTGUN, WeaponSubType::MELEE}, 1}, {{}, 2}, {{WeaponSubType::PISTOL}, 0}};
    for (const auto& [weapons, kinds] : cases) {
        BaseSpawner& spawner = Spawner("BulletConfig", weapons);
        spawner.Activate(true);
        std::set<WeaponSubType> found;
        for (const Thing* thing : world.FindAll<Thing>())
            found.insert(thing->bullets);
        EXPECT_EQ(found.size(), kinds);
        spawner.Activate(false);
    }
}

TEST_F(SpawningTest, HeavyOnesAreLoadedWhenTheyCome)
{
    map->subMap = 3;
    Spawner("HeavyConfig").Activate(true);
    EXPECT_EQ(CountThings(), 3u);
}

TEST_F(SpawningTest, NobodyLoadsALevelThatCantBeWon)
{
    const struct
    {
        const char *config, *quota, *fault;
    } cases[] = {{R"("spawnChancePerSecond": 50)", R"({"Difficulty": "NORMAL", "MobCount": 5})",
                  "nobody has to fall at HEROIC"},
                 {R"("spawnAtStartPlay": true, "spawnCountAtStartPlay": 4)", "",
                  "5 enemies have to fall at NORMAL, but only 4 come"},
                 {R"("spawnChancePerSecond": 50, "enemyRemainingStopThresshold": 2)", "",
                  "Config may stop with fewer enemies than have to fall at NORMAL"},
                 {R"("targetSpawerID": 2)", "", "no enemies come to Place"}};
    for (const auto& [config, quota, fault] : cases) {
        const std::string all =
            R"({"Difficulty": "NORMAL", "MobCount": 5}, {"Difficulty": "HEROIC", "MobCount": 6},
                                  {"Difficulty": "BRUTAL", "MobCount": 7})";
        folder.Write("assets/b.json", std::string(R"({"Place": {"type": "MapInfo", "sceneName": "Ground",
            "spawnConfigs": ["Config"]}, "Config": {"type": "SpawnerConfig", "spawnablesList": "Enemies", )") +
                                          config + R"(}, "Hard": {"type": "LevelData", "mapInfo": "Place",
            "mobCountPairs": [)" + (*quota ? quota : all) +
                                          "]}}");
        try {
            Engine::Content::Load(folder.Path());
            ADD_FAILURE() << "loaded, though " << fault;
        } catch (const Engine::ContentError& error) {
            EXPECT_THAT(error.what(), HasSubstr(fault));
        }
    }
}
