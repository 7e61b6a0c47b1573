/*
 * Opens the item info panels on a test canvas and checks them by the text, visibility and taps of
 * named places. The fixture plays the inventory around them with a slot that counts refreshes,
 * callbacks that count calls and a sell panel that keeps the answer callback. Tests use Open for
 * an item the player owns, or call Init with bare item data for one that is only looked at, then
 * let time pass so the panel can arrive. The last test stands apart and checks how a time span
 * becomes hours and minutes.
 */
#include "engine/ui/Canvas.h"
#include "engine/ui/UiDriver.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/SkinDataDatabase.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponQualityDataDatabase.h"
#include "game/items/owned/CurrencyItem.h"
#include "game/items/owned/Skin.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/SkillData.h"
#include "game/ui/screens/containers/ContainerTime.h"
#include "game/ui/screens/inventory/ISellPanelUIService.h"
#include "game/ui/screens/inventory/WeaponSlotUI.h"
#include "game/ui/screens/iteminfo/ItemInfosUIManager.h"
#include "game/ui/screens/iteminfo/SkinInfoUI.h"
#include "tests/game/PartialGame.h"

#include <gtest/gtest.h>

using namespace Tovak;
using namespace std::chrono_literals;

namespace {

// Stands for the slot an item was opened from. Wear sets the flag directly, so a test can have a
// worn item without going through the equip callback.
struct Entry : WeaponSlotUI
{
    int refreshed = 0;
    void Refresh() override { ++refreshed; }
    void Wear() { isEquipped = true; }
};

// Shows nothing and sells nothing. It keeps the callback it is given, so the test decides the
// answer by calling close with true or false. Show must have run first, because calling an empty
// std::function throws.
struct SellPanel : ISellPanelUIService
{
    std::function<void(bool)> close;
    void Show(std::shared_ptr<Item>, std::function<void(bool)> OnClose) override { close = OnClose; }
};

struct ItemInfoTest : testing::Test, Test::PartialGame
{
    ItemInfoTest()
    {
        canvas.AddComponent<Engine::Canvas>();
        panels = Engine::Instantiate("ItemInfo", &canvas).Find<ItemInfosUIManager>();
        entry = world.AddObject("Entry").AddComponent<Entry>();
        Provide<ISellPanelUIService>(sellPanel);
        world.Frame();
    }

    template <class Data> std::shared_ptr<Data> Find(const char* name)
    {
        return Engine::Content::Get<Data>(name);
    }
    void Open(std::shared_ptr<Item> item)
    {
        // These callbacks only count and leave the entry as it is, so a test that needs a worn
        // item has to call Wear itself.
        panels->Init(
            entry.Get(), item, [this](auto, auto) { ++equipped; }, [this](auto) { ++unequipped; },
            [this] { ++updated; }, *pockets, true);
        Advance(0.5);
    }
    // Between 10 and 14, 15 % more at the first level.
    std::shared_ptr<WeaponData> OddWeapon()
    {
        // The data is changed in place and the same pointer is returned, so the owned and the
        // unowned view read the same numbers.
        auto weapon = Find<WeaponData>("Slugger");
        weapon->DamageRange = {10, 14};
        weapon->cooldown = 0.5f;
        // Every quality gets the same bonus, so the result does not hang on the weapon's quality.
        // 10 and 14 become 11.5 and 16.1, both fractions, so rounding up and rounding down give
        // different texts.
        for (auto& quality : Get<IItemsService>().WeaponsQualityDB().weaponQualityDatas)
            quality.DamageBonusLevelRange.x = 0.15f;
        return weapon;
    }
    // Adds the window to the path, as Tap does, while direct calls on finger take the path as
    // written.
    std::string Text(const std::string& place) { return finger.Text("Window/" + place); }
    void Tap(const std::string& place)
    {
        finger.Tap("Window/" + place);
        Advance(0.5);
    }

    // Members are initialized in this order, before the constructor body runs, so canvas already
    // exists when the panels are instantiated under it.
    Engine::SceneObject& canvas = world.AddObject("Canvas");
    Engine::UiDriver finger{world};
    Engine::Ref<ItemInfosUIManager> panels;
    Engine::Ref<Entry> entry;
    std::shared_ptr<SellPanel> sellPanel = std::make_shared<SellPanel>();
    int equipped = 0, unequipped = 0, updated = 0;
};

} // namespace

TEST_F(ItemInfoTest, EachKindHasItsPanel)
{
    // Each pair holds an item and the one panel that must show it.
    const std::pair<const char*, const char*> kinds[] = {{"Slugger", "WeaponInfo"},
                                                         {"RedCollar", "EquipableInfo"},
                                                         {"SheriffHat", "SkinInfo"},
                                                         {"LuckyCharm", "SkillInfo"},
                                                         {"NuriHero", "SimpleInfo"}};
    for (const auto& [name, panel] : kinds) {
        SCOPED_TRACE(name);
        panels->Init(Find<ItemData>(name));
        Advance(0.5);
        // Comparing the char pointers is enough here: both loops walk the same table, so equal
        // pointers mean the same row. A panel name used in two rows would need a comparison of the
        // text.
        for (const auto& [other, otherPanel] : kinds)
            EXPECT_EQ(finger.IsVisible(std::string(otherPanel) + "/Panel"), panel == otherPanel);
        EXPECT_EQ(Text("Header/Title"), Find<ItemData>(name)->LocalizedName.Get());
        // Init got only the data and no owned item, so the part for owned items must stay hidden.
        EXPECT_FALSE(finger.IsVisible(std::string(panel) + "/Panel/Window/Owned"));
        Tap("Close");
    }
    // Two items are opened with no frame between them, and only the panel of the last may remain.
    panels->Init(Find<ItemData>("Slugger"));
    panels->Init(Find<ItemData>("RedCollar"));
    Advance(0.5);
    EXPECT_FALSE(finger.IsVisible("WeaponInfo/Panel"));
    EXPECT_TRUE(finger.IsVisible("EquipableInfo/Panel"));
}

TEST_F(ItemInfoTest, AWeaponIsImprovedWithItsCopies)
{
    auto weapon = std::make_shared<Weapon>(Find<WeaponData>("Slugger"), 0);
    const auto& prices = Get<IItemsService>().WeaponsQualityDB();
    // The weapon starts at level 0, so the price of its first improvement is the one for level 1.
    const int copies = prices.GetWeaponsNeededCostPerLevel(1, WeaponQuality::COMMON);
    const int dollars = prices.GetDollarCostPerLevel(1, WeaponQuality::COMMON);
    weapon->UpdateQuantity(copies, false);

    Open(weapon);
    EXPECT_EQ(Text("Owned/Copies/Text"), std::to_string(copies) + "/" + std::to_string(copies));
    EXPECT_EQ(Text("Owned/Upgrade"), std::to_string(dollars));
    EXPECT_FALSE(finger.IsInteractable("Owned/Upgrade")); // no money yet

    Get<IResourcesService>().AddDollars(dollars);
    // Opened again so that the button is judged against the new balance.
    Open(weapon);
    Tap("Owned/Upgrade");
    EXPECT_EQ(weapon->Level, 1);
    // The label counts from one while the field counts from zero, so Level 1 reads as "Level 2".
    EXPECT_EQ(Text("Body/Frame/Level"), "Level 2");
    EXPECT_EQ(Get<IResourcesService>().Dollars(), 0);
    // The weapon has been opened twice by now, so a count of one also shows that opening alone
    // neither refreshes the slot nor reports an update.
    EXPECT_EQ(entry->refreshed, 1);
    EXPECT_EQ(updated, 1);

    // This is the last level. With plenty of dollars added, a lack of money cannot be what
    // disables the button.
    weapon->Level = prices.MaxWeaponLevel - 1;
    Get<IResourcesService>().AddDollars(1000000);
    Open(weapon);
    EXPECT_EQ(finger.Value("Owned/Copies"), 1);
    EXPECT_EQ(Text("Owned/Upgrade"), "MAX");
    EXPECT_FALSE(finger.IsInteractable("Owned/Upgrade"));
}

TEST_F(ItemInfoTest, DamageIsRoundedUpOnlyWhenOwned)
{
    const auto data = OddWeapon();
    panels->Init(data);
    Advance(0.5);
    // 11.5 and 16.1 are cut down for a weapon that is only looked at, and rounded up to 12 and 17
    // once it is owned.
    EXPECT_EQ(Text("Body/Values/Line1"), "11 - 16");
    Open(std::make_shared<Weapon>(data, 0));
    EXPECT_EQ(Text("Body/Values/Line1"), "12 - 17");
}

TEST_F(ItemInfoTest, AnOwnedItemIsWornMarkedAndSold)
{
    auto weapon = std::make_shared<Weapon>(Find<WeaponData>("Slugger"), 0);
    weapon->UpdateQuantity(5, false);
    Open(weapon);
    Tap("Body/Star");
    EXPECT_TRUE(entry->IsStarred());
    EXPECT_TRUE(finger.IsVisible("Star/Full"));
    Tap("Owned/Sell");
    // A refused sale must leave the info panel open; only the answer true below closes it.
    sellPanel->close(false);
    Advance(0.5);
    EXPECT_TRUE(finger.IsVisible("WeaponInfo/Panel"));
    sellPanel->close(true);
    Advance(0.5);
    EXPECT_FALSE(finger.IsVisible("WeaponInfo/Panel"));

    Open(weapon);
    Tap("Owned/Equip");
    EXPECT_EQ(equipped, 1);
    Advance(0.5);
    EXPECT_FALSE(finger.IsVisible("WeaponInfo/Panel"));

    // Worn before the panel opens, so it has to offer Unequip and refuse to sell.
    entry->Wear();
    Open(weapon);
    EXPECT_FALSE(finger.IsInteractable("Owned/Sell"));
    Tap("Owned/Unequip");
    EXPECT_EQ(unequipped, 1);
}

TEST_F(ItemInfoTest, OnlyWhatAnAccessoryChangesIsListed)
{
    const auto biscuit = Find<EquipableData>("ChiliBiscuit");
    panels->Init(biscuit);
    Advance(0.5);
    // Three values are changed by this accessory, so the third line is used and the fourth stays
    // hidden.
    EXPECT_TRUE(finger.IsVisible("Values/Line3"));
    EXPECT_FALSE(finger.IsVisible("Values/Line4"));
    EXPECT_EQ(Text("Body/Values/Line1").back(), '%');
}

TEST_F(ItemInfoTest, ASkinsBonusCostsGems)
{
    auto skin = std::make_shared<Skin>(Find<SkinData>("SheriffHat"), 0);
    Open(skin);
    auto* panel = panels->FindInChildren<SkinInfoUI>();
    EXPECT_EQ(Text("Owned/Set/Count"), "0/2");
    EXPECT_FALSE(finger.IsInteractable("Locked/Unlock"));
    // Called directly, past the disabled button, to show that the method itself refuses without
    // gems and leaves the skin locked.
    EXPECT_FALSE(panel->TryUnlockWithGems());
    EXPECT_FALSE(skin->IsBonusUnlocked);

    // Exactly the price is added, so a balance of zero afterwards proves that it was charged once
    // and in full.
    Get<IResourcesService>().AddGems(Get<IItemsService>().SkinsDB().gemsToUnlockOrReroll);
    EXPECT_TRUE(panel->TryUnlockWithGems());
    EXPECT_TRUE(skin->IsBonusUnlocked);
    EXPECT_EQ(Get<IResourcesService>().Gems(), 0);
    EXPECT_TRUE(finger.IsVisible("Unlocked/Values/Line1"));
    EXPECT_FALSE(finger.IsVisible("Owned/Locked"));
}

TEST_F(ItemInfoTest, CardsAreOnlyCounted)
{
    auto cards = std::make_shared<CurrencyItem>(Find<ItemData>("NuriCard"));
    cards->UpdateQuantity(7, false);
    Open(cards);
    // The label that shows a weapon's level shows the quantity here.
    EXPECT_EQ(Text("Body/Frame/Level"), "x7");
}

TEST(ContainerTimeTest, ADayIsTheMostThatIsSaid)
{
    using Said = std::vector<Engine::TextArgument>;
    // Left-over seconds are dropped, not rounded: 7 min 59 s stays 7.
    EXPECT_EQ(HoursAndMinutes(5h + 7min + 59s), (Said{5, 7}));
    // Only the hours are capped. 30 h 15 min becomes 24 and 15, with the minutes kept.
    EXPECT_EQ(HoursAndMinutes(30h + 15min), (Said{24, 15}));
    // A time that has already run out reads as zero, not as a negative number.
    EXPECT_EQ(HoursAndMinutes(-1s), (Said{0, 0}));
}
