/*
 * Opens the cheat panel in the whole game's hub and compares what its buttons do with what the
 * driver's text commands report. The fixture brings the game to the hub and opens the panel before
 * a test begins. After that, Tap and Choose act on the panel, while Do gives commands and reads
 * the state back.
 */
#include "engine/driver/Driver.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/core/WholeGame.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

// The hub of a player who has learnt everything, with the panel open.
struct CheatsTest : testing::Test
{
    CheatsTest()
    {
        EXPECT_TRUE(game.RunUntilIn(GameStateType::HUB));
        EXPECT_TRUE(game.RunUntil([this] { return game.finger.IsVisible("Screen/Cheats"); }));
        game.Pass(1);
        game.finger.Tap("Screen/Cheats");
        game.Pass(0.5);
    }
    // Called from the initialiser of game, so that Answer has run on the folder before the game is
    // constructed.
    static std::string Prepared(const std::string& path)
    {
        Tovak::Test::WholeGame::Answer(path);
        return path;
    }
    std::string Do(const std::string& command) { return driver.Do(command); }
    void Tap(const std::string& widget)
    {
        game.finger.Tap("Window/" + widget);
        game.Pass(0.5);
    }
    // In a list, by the name that is written on the row.
    void Choose(const std::string& list, const std::string& name)
    {
        const SceneObject& content = game.finger.Find("Window/" + list + "/Scroll/View/Content");
        // Takes the first row whose text starts with the name, since more may be written after it.
        // The button is clicked directly, so the row needn't be scrolled into view.
        for (SceneObject* row : content.Children())
            if (row->FindInChildren<Label>()->Text().starts_with(name))
                return row->Find<Button>()->Clicked();
        // FAIL returns from Choose but not from the test that called it, which goes on with the
        // failure recorded.
        FAIL() << list << " has no " << name;
    }

    // Must stay above game, whose initialiser uses its path.
    TempFolder folder;
    Tovak::Test::WholeGame game{Prepared(folder.Path())};
    Driver driver;
};

} // namespace

TEST_F(CheatsTest, GiveWhatTheirButtonsSay)
{
    int before[3], after[3];
    std::sscanf(Do("wallet").c_str(), "%d %d %d", &before[0], &before[1], &before[2]);
    for (const char* button : {"Money/Dollars", "Money/Gems", "Money/Tokens", "Money/Hero"})
        Tap(button);
    std::sscanf(Do("wallet").c_str(), "%d %d %d", &after[0], &after[1], &after[2]);
    EXPECT_EQ(after[0] - before[0], 10000);
    EXPECT_EQ(after[1] - before[1], 1000);
    EXPECT_EQ(after[2] - before[2], 100);
    EXPECT_NE(Do("item DazuCard").find("1000 copies"), std::string::npos) << Do("item DazuCard");

    // These four fill the slots, so the CommonSkills box tapped afterwards must leave the list as
    // it was.
    for (const char* button : {"CommonWeapons", "RareSkills", "EpicSkills", "EpicWeapons"})
        Tap(std::string("Boxes/") + button);
    const std::string boxes = Do("boxes");
    Tap("Boxes/CommonSkills");
    EXPECT_EQ(Do("boxes"), boxes) << "the slots were full";
    EXPECT_NE(boxes.find("EPIC"), boxes.npos) << boxes;

    const std::string owned = Do("belongings");
    // Give without a chosen row must change nothing, which the comparison of belongings before and
    // after shows.
    for (const char* list : {"Weapons", "Accessories", "Skills"})
        Tap(list + std::string("/Grants/Give"));
    EXPECT_EQ(Do("belongings"), owned) << "nothing was chosen";
    Choose("Accessories", "Spiked Collar (C)");
    Tap("Accessories/Grants/Give");
    EXPECT_NE(Do("item SpikedCollar").find("copies"), std::string::npos);
    Choose("Weapons", "Slugger");
    Tap("Weapons/Grants/Give");
    EXPECT_NE(Do("item Slugger").find("copies"), std::string::npos);
    Choose("Outfits", "Sheriff");
    // The hat alone is given: asking for the costume of the same outfit must still throw.
    Tap("Outfits/Grants/Hat");
    EXPECT_NE(Do("item SheriffHat").find("level"), std::string::npos);
    EXPECT_THROW(Do("item SheriffCostume"), std::runtime_error);

    Tap("Close");
    EXPECT_FALSE(game.finger.IsVisible("CheatPanel/Panel"));
}

TEST_F(CheatsTest, ToolsFollowTheHeroFromLevelToLevel)
{
    Do("hero-tools");
    // The second level is started from within the first. Waiting for LOADING comes first, because
    // the state is still IN_MAP from level 1 and the second wait alone could succeed too early.
    for (const char* level : {"level 1", "level 2"}) {
        Do(level);
        ASSERT_TRUE(game.RunUntilIn(GameStateType::LOADING));
        ASSERT_TRUE(game.RunUntilIn(GameStateType::IN_MAP));
        // The tools were asked for once, before the loop, so they have to work on the new hero of
        // each level without being asked for again.
        EXPECT_NO_THROW(Do("drag-barrel 0 0 0.05")) << level;
    }
    Do("hero-weapon 2 PeaShooter");
    // The command's slot number is the index here too: 2 is read back as slots[2].
    const auto& slots = game.Manager().Dazu()->Find<Inventory>()->EquipedWeaponSlots();
    EXPECT_EQ(slots[2]->Record()->Weapon->WeaponData->Name(), "PeaShooter");
}
