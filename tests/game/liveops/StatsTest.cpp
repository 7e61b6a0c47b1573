/*
 * Checks how reported statistics are added up, told to listeners, saved and loaded. The fixture
 * owns one StatsService and writes down each callback as text, so both the values and their order
 * can be compared. Depending on the key, a report is added to a sum, kept as the highest value or
 * kept as the best place. A fake tutorial decides whether kills count yet.
 */
#include "engine/scene/World.h"
#include "game/core/ServiceProvider.h"
#include "game/items/WeaponSubType.h"
#include "game/liveops/StatsService.h"
#include "tests/game/core/FakeSaveService.h"
#include "tests/game/core/FakeTutorialService.h"

#include <gmock/gmock.h>

using namespace Tovak;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct StatsTest : testing::Test, Engine::Trackable
{
    StatsTest()
    {
        // The service under test is a member and already built when this body runs, so it can find
        // these two only in later calls.
        ServiceProvider::AddOrReplaceService<ISaveService>(std::make_shared<FakeSaveService>());
        ServiceProvider::AddOrReplaceService<ITutorialService>(tutorial);
    }
    void Listen(StatKey key)
    {
        stats.SubscribeToStatTotalChanged(key, this, &StatsTest::OnTotal);
        stats.SubscribeToStatChangedWithChangedValue(key, this, &StatsTest::OnValue);
    }
    void OnTotal(StatKey, uint32_t count) { heard.push_back("total " + std::to_string(count)); }
    void OnValue(StatKey, uint32_t count) { heard.push_back("value " + std::to_string(count)); }
    // Empties the list too, so each check sees only what was told since the one before.
    std::vector<std::string> Take() { return std::exchange(heard, {}); }

    Engine::World world;
    std::shared_ptr<FakeTutorialService> tutorial = std::make_shared<FakeTutorialService>();
    StatsService stats;
    std::vector<std::string> heard;
};

} // namespace

TEST_F(StatsTest, SumsRecordsAndBestPlacesAreToldInOrder)
{
    Listen(StatKey::ENEMY_KILL);
    stats.Report(StatKey::ENEMY_KILL, 4294967290u);
    // The sum would pass the largest 32-bit number, so it stops at 4294967295, while the listener
    // for values still hears the full 10. A report of 0 is told as well.
    stats.Report(StatKey::ENEMY_KILL, 10);
    stats.Report(StatKey::ENEMY_KILL, 0);
    EXPECT_THAT(Take(), ElementsAre("total 4294967290", "value 4294967290", "total 4294967295", "value 10",
                                    "total 4294967295", "value 0"));

    Listen(StatKey::MAX_GAME_DURATION);
    stats.Report(StatKey::MAX_GAME_DURATION, 60);
    Take();
    // A shorter game than the record of 60 changes nothing, and neither listener is called.
    stats.Report(StatKey::MAX_GAME_DURATION, 45);
    EXPECT_THAT(Take(), IsEmpty());
    EXPECT_EQ(stats.GetCount(StatKey::MAX_GAME_DURATION), 60u);

    // Every place counts for missions, the first place is 0.
    EXPECT_EQ(stats.GetCount(StatKey::ONLINE_PLACEMENT), 0u);
    EXPECT_EQ(stats.GetSaveData().find("87"), std::string::npos) << "no place yet";
    Listen(StatKey::ONLINE_PLACEMENT);
    // The lowest place is the best. 3, 2 and the first 0 improve it and give a total; 5 and the
    // second 0 give just their value.
    for (const uint32_t place : {3, 2, 5, 0, 0})
        stats.Report(StatKey::ONLINE_PLACEMENT, place);
    EXPECT_THAT(Take(), ElementsAre("total 3", "value 3", "total 2", "value 2", "value 5", "total 0",
                                    "value 0", "value 0"));
}

TEST_F(StatsTest, AddsWhatWasSavedToWhatThisRunCounted)
{
    stats.Report(StatKey::ENEMY_KILL, 3);
    stats.Report(StatKey::MAX_GAME_DURATION, 60);
    stats.Report(StatKey::DISTANCE_TRAVELLED, 7);
    Listen(StatKey::ENEMY_KILL);
    // Key 1 is a sum, 3 + 40 = 43. Key 46 keeps the higher of 60 and 12. Key 87 takes the saved 2,
    // as this run has no place yet. Key 54 becomes 7 + 9 = 16 but is left out of the save.
    stats.OnLoad(R"({"statKeys":[1,46,87,54],"statCounts":[40,12,2,9]})");
    EXPECT_THAT(heard, IsEmpty());
    EXPECT_EQ(stats.GetCount(StatKey::ENEMY_KILL), 43u);
    EXPECT_EQ(stats.GetSaveData(), R"({"statKeys":[1,46,87],"statCounts":[43,60,2]})") << "no distances";
    EXPECT_EQ(stats.GetCount(StatKey::DISTANCE_TRAVELLED), 16u);
    stats.OnLoad(R"({"statKeys":[46],"statCounts":[70]})");
    EXPECT_EQ(stats.GetCount(StatKey::MAX_GAME_DURATION), 70u);
    stats.Report(StatKey::ONLINE_PLACEMENT, 4);
    EXPECT_EQ(stats.GetCount(StatKey::ONLINE_PLACEMENT), 2u);
}

TEST_F(StatsTest, KillsCountAfterTheTutorialAndByWeapon)
{
    tutorial->combat = false;
    stats.ReportWeaponTypeEnemyKill(WeaponSubType::PISTOL, 1);
    stats.Report(StatKey::NONE, 5, true);
    // Both reports were dropped, so there is nothing to save: the kill came before combat was
    // allowed, and NONE isn't counted even with the last argument true.
    EXPECT_EQ(stats.Status(), DirtyStatus::CLEAR);
    stats.Report(StatKey::COLLECT_PISTOLS, 1, true);
    tutorial->combat = true;
    stats.ReportWeaponTypeEnemyKill(WeaponSubType::TURRET, 1);
    stats.ReportWeaponTypeBossKill(WeaponSubType::DASH, 1);
    stats.ReportWeaponTypeOnlineKill(WeaponSubType::DASH, 1);
    // The pistol collected during the tutorial counts. The TURRET kill leaves TURRET_KILL at 0
    // with THROWABLE_KILL at 1, and of the two DASH kills, boss and online, only one may reach
    // ROLL_KILL.
    const std::pair<StatKey, uint32_t> counts[] = {{StatKey::PISTOL_KILL, 0},
                                                   {StatKey::COLLECT_PISTOLS, 1},
                                                   {StatKey::THROWABLE_KILL, 1},
                                                   {StatKey::TURRET_KILL, 0},
                                                   {StatKey::ROLL_KILL, 1}};
    for (const auto& [key, count] : counts)
        EXPECT_EQ(stats.GetCount(key), count) << static_cast<int>(key);
}
