#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Slider.h"
#include "engine/visual/Model.h"
#include "game/items/data/ConversionDatabase.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/EquipableDataDatabase.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/inventory/EquipedEquipableSlot.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/inventory/EquipedSkinSlot.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Skin.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/Skill.h"
#include "game/ui/framework/popups/ConfirmPanel.h"
#include "game/ui/screens/inventory/IItemInfoService.h"
#include "game/ui/screens/inventory/InventoryUIController.h"
#include "game/ui/screens/inventory/SellPanelUIController.h"
#include "game/ui/screens/inventory/WeaponSlotUI.h"
#include "tests/game/items/ArmedHero.h"

#include <gtest/gtest.h>

using namespace Tovak;
using UI::InventoryTabs;

namespace {

// Remembers what was tapped.
struct Info : IItemInfoService
{
    std::vector<std::string> told;
    bool canEquip = false;
    void Init(WeaponSlotUI*, std::shared_ptr<Item> item,
              std::function<void(std::shared_ptr<Item>, WeaponSlotUI*)> EquipWeapon,
              std::function<void(std::shared_ptr<Item>)>, std::function<void()>, Inventory&, bool) override
    {
        told.push_back(item->ItemData->Name());
        canEquip = EquipWeapon != nullptr;
    }
    void Init(std::shared_ptr<ItemData>) override {}
};

struct InventoryScreenTest : testing::Test, Test::PartialGame
{
    InventoryScreenTest()
    {
        Provide<IItemInfoService>(info);
        {
            const Engine::World::Building building(world);
            Engine::SceneObject& hero = world.AddObject("Owner");
            hero.AddComponent<BonusManager>();
            hero.AddComponent<Engine::Model>();
            hero.AddComponent<Tovak::Test::RecordedSkills>();
            owner = hero.AddComponent<PlayerInventory>();
            master->hero = hero;
        }
        Advance(0.04);
        save->OnSave = [this] { ++saved; };
        screen = Add<InventoryUIController>("InventoryScreen");
        screen->Init(*owner);
        Open();
    }
    void Open()
    {
        screen->Parent().SetActive(true);
        screen->BeforeFeedbacks(true);
        Advance(0.3);
    }
    void Give(std::initializer_list<const char*> names, int amount = 5)
    {
        for (const char* name : names)
            owner->AddItem(Engine::Content::Get<ItemData>(name), amount);
        screen->SelectTab(screen->SelectedTab());
        Advance(0.04);
    }
    std::string Place(const char* name)
    {
        const uint16_t guid = Engine::Content::Get<ItemData>(name)->guid;
        return "Content/" + screen->GetSlotWithItem(guid)->Object().Name();
    }
    // Holds until the item is lifted, and lets go over another widget.
    void Carry(const std::string& from, const std::string& to)
    {
        finger.Press(from);
        Advance(0.2);
        finger.MoveTo(finger.PixelOf(to), 5);
        finger.Release();
        Advance(0.04);
    }
    std::string Worn(size_t weapon)
    {
        const auto& item = owner->EquipedWeaponSlots().at(weapon)->Item;
        return item ? item->ItemData->Name() : "";
    }
    std::string Grid()
    {
        std::string names;
        for (int i = 1; i <= 25; ++i)
            if (const auto item =
                    finger.Find("Content/Slot" + std::to_string(i)).Find<WeaponSlotUI>()->ShownItem())
                names += item->ItemData->Name() + ' ';
        return names;
    }

    std::shared_ptr<Info> info = std::make_shared<Info>();
    Engine::Ref<PlayerInventory> owner;
    Engine::Ref<InventoryUIController> screen;
    int saved = 0;
};

} // namespace

TEST_F(InventoryScreenTest, TapsHoldsAndScrollsAreToldApart)
{
    for (const auto& weapon : items->WeaponsDB().weapons)
        owner->AddItem(weapon, 1);
    Open();
    const std::string first = "Content/Slot7";
    finger.Press(first);
    Advance(0.08);
    EXPECT_FALSE(finger.IsVisible("Panel/Carried"));
    finger.Release();
    EXPECT_EQ(info->told.size(), 1u);

    finger.Press(first);
    Advance(0.15);
    EXPECT_TRUE(finger.IsVisible("Panel/Carried/Picture"));
    EXPECT_FALSE(finger.IsVisible(first + "/Picture"));
    finger.Release();
    Advance(0.04);
    EXPECT_FALSE(finger.IsVisible("Panel/Carried/Picture"));
    EXPECT_EQ(info->told.size(), 1u);

    const auto& content = *finger.Find("Grid/View/Content").Find<Engine::Rect>();
    const float before = content.AnchoredPosition().y;
    finger.Press(first);
    finger.MoveBy({0, 120}, 4);
    Advance(0.3);
    EXPECT_FALSE(finger.IsVisible("Panel/Carried/Picture"));
    finger.Release();
    EXPECT_GT(content.AnchoredPosition().y, before + 50);
    EXPECT_EQ(info->told.size(), 1u);
    Advance(2);
    finger.Tap("Content/Slot12");
    EXPECT_EQ(info->told.size(), 2u);
}

TEST_F(InventoryScreenTest, WeaponsAreDraggedOntoTheHeroAndOffAgain)
{
    Give({"StaplePistol", "SheriffIron", "Woodpecker", "BarnDoor", "MoonShot"});
    Carry(Place("StaplePistol"), "Hero/Weapon1");
    EXPECT_EQ(Worn(1), "StaplePistol");
    EXPECT_TRUE(finger.IsVisible(Place("StaplePistol") + "/Worn"));
    EXPECT_EQ(saved, 1);

    // One pistol at a time, wherever it is dropped.
    Carry(Place("SheriffIron"), "Hero/Weapon2");
    EXPECT_EQ(Worn(1) + "/" + Worn(2), "/SheriffIron");
    Carry(Place("Woodpecker"), "Hero/Figure");
    EXPECT_EQ(Worn(1), "Woodpecker");

    saved = 0;
    Carry("Hero/Weapon1", "Hero/Weapon2");
    EXPECT_EQ(Worn(1) + "/" + Worn(2), "SheriffIron/Woodpecker");
    EXPECT_EQ(saved, 0); // nothing was put on or off
    Carry("Hero/Weapon2", "Hero/Weapon3");
    EXPECT_EQ(Worn(2) + "/" + Worn(3), "/Woodpecker");

    finger.Tap("Hero/Weapon3");
    EXPECT_EQ(info->told.back(), "Woodpecker");
    EXPECT_FALSE(info->canEquip);

    finger.Press("Hero/Weapon3");
    Advance(0.2);
    finger.MoveBy({60, 0}, 4);
    finger.Release();
    EXPECT_EQ(Worn(3), "Woodpecker");
    Carry("Hero/Weapon3", "Content/Slot10");
    EXPECT_EQ(Worn(3), "");

    // Without a place named, the first free one, or else the last.
    for (const char* name : {"Woodpecker", "BarnDoor", "MoonShot"})
        screen->EquipItem(owner->GetItem(Engine::Content::Get<ItemData>(name).get()), nullptr, nullptr);
    EXPECT_EQ(Worn(1) + "/" + Worn(2) + "/" + Worn(3), "SheriffIron/Woodpecker/MoonShot");

    // A pistol sends off both what hung in its place and the other pistol.
    Carry(Place("StaplePistol"), "Hero/Weapon2");
    EXPECT_EQ(Worn(1) + "/" + Worn(2) + "/" + Worn(3), "/StaplePistol/MoonShot");
}

// A scroll that ends over the hero once equipped what had been lifted before.
TEST_F(InventoryScreenTest, OnlyWhatThisFingerLiftedIsDropped)
{
    Give({"StaplePistol", "Woodpecker"});
    finger.Press(Place("Woodpecker"));
    Advance(0.2);
    finger.Release();
    finger.Drag(Place("StaplePistol"), finger.PixelOf("Hero/Weapon1"), 5);
    EXPECT_EQ(Worn(1), "");
    EXPECT_EQ(saved, 0);

    // Something else arrives in the carried item's place.
    finger.Press(Place("StaplePistol"));
    Advance(0.2);
    screen->ChangeSortingOrder(false);
    finger.MoveTo(finger.PixelOf("Hero/Weapon1"), 5);
    finger.Release();
    EXPECT_EQ(Worn(1), "");
    screen->ChangeSortingOrder(true);

    // Two fingers don't share what is carried, and a hidden screen lets go.
    finger.Press(Place("StaplePistol"));
    Advance(0.2);
    finger.Press(Place("Woodpecker"), 1);
    Advance(0.2);
    EXPECT_TRUE(finger.IsVisible(Place("Woodpecker") + "/Picture"));
    finger.Release(1);
    EXPECT_TRUE(finger.IsVisible("Panel/Carried"));
    screen->Parent().SetActive(false);
    finger.Release(0);
    Open();
    EXPECT_FALSE(finger.IsVisible("Panel/Carried"));
    EXPECT_TRUE(finger.IsVisible(Place("StaplePistol") + "/Picture"));
}

TEST_F(InventoryScreenTest, AGestureThatIsCutOffChangesNothing)
{
    Give({"StaplePistol"});
    Carry(Place("StaplePistol"), "Hero/Weapon1");
    finger.Press("Hero/Weapon1");
    Advance(0.2);
    finger.MoveBy({300, 0}, 4);
    world.System<Engine::Input>().Add({0, Engine::TouchPhase::Cancel, {0, 0}});
    Advance(0.04);
    EXPECT_FALSE(finger.IsVisible("Panel/Carried"));
    EXPECT_EQ(Worn(1), "StaplePistol");

    // The screen was closed by another finger in the same frame.
    finger.Press(Place("StaplePistol"));
    screen->CanvasGroup().SetInteractable(false);
    finger.Release();
    finger.Press("Hero/Weapon1");
    Advance(0.2);
    EXPECT_FALSE(finger.IsVisible("Panel/Carried"));
    finger.Release();
    EXPECT_TRUE(info->told.empty());
}

TEST_F(InventoryScreenTest, AFullPocketIsShownHoweverSoonItIsOpened)
{
    const auto openAfter = [this](double seconds, const auto& added) {
        screen->Parent().SetActive(false);
        for (const auto& item : added)
            owner->AddItem(item, 1);
        Advance(seconds);
        Open();
        for (const auto& entry : owner->InventorySlots())
            if (entry->Item && !entry->Item->ItemData->HideInInventory) {
                EXPECT_TRUE(screen->GetSlotWithItem(entry->Item->ItemData->guid)->Object().IsActive());
            }
    };
    openAfter(0, items->WeaponsDB().weapons);
    openAfter(2, items->EquipablesDB().equipables); // the grid was prepared
}

TEST_F(InventoryScreenTest, EachThingHasItsPlace)
{
    Give({"RedCollar", "Doctor", "LuckyCharm", "SheriffHat"});
    Carry(Place("RedCollar"), "Hero/Toy");
    EXPECT_FALSE(owner->EquipedEquipableSlots().at(EquipableType::COLLAR)->equipable);
    Carry(Place("RedCollar"), "Hero/Collar");
    EXPECT_TRUE(owner->EquipedEquipableSlots().at(EquipableType::COLLAR)->equipable);
    Carry("Hero/Collar", "Hero/Weapon2");
    EXPECT_FALSE(owner->EquipedEquipableSlots().at(EquipableType::COLLAR)->equipable);

    Carry(Place("SheriffHat"), "Hero/Hat");
    EXPECT_TRUE(owner->EquipedSkinSlots().at(SkinPart::HAT)->skin);

    const auto& skills = owner->EquipedSkillSlots();
    Carry(Place("Doctor"), "Hero/Skill1");
    Carry(Place("Doctor"), "Hero/Skill2");
    EXPECT_FALSE(skills[0]->skill);
    Carry(Place("LuckyCharm"), "Hero/Skill1");
    Carry("Hero/Skill1", "Hero/Skill2");
    ASSERT_TRUE(skills[0]->skill && skills[1]->skill);
    EXPECT_EQ(skills[0]->skill->ItemData->Name(), "Doctor");
    EXPECT_EQ(skills[1]->skill->ItemData->Name(), "LuckyCharm");
}

TEST_F(InventoryScreenTest, TheGridShowsATabInEitherOrder)
{
    Give({"SheriffHat", "StaplePistol", "NuriCard", "MoonShot", "SheriffCostume", "RedCollar", "NuriHero"});
    EXPECT_EQ(Grid(), "SheriffHat StaplePistol NuriCard MoonShot SheriffCostume RedCollar ");
    finger.Tap("Tabs/Weapons");
    EXPECT_EQ(Grid(), "MoonShot StaplePistol ");
    finger.Tap("Owned/Down");
    EXPECT_EQ(Grid(), "StaplePistol MoonShot ");
    finger.Tap("Owned/Up");
    finger.Tap("Tabs/Skins");
    EXPECT_EQ(Grid(), "SheriffCostume SheriffHat NuriCard ");
    finger.Tap("Tabs/Skins");
    EXPECT_EQ(screen->SelectedTab(), InventoryTabs::None);

    // The star belongs to the item, not to where it is worn, and is saved.
    Carry(Place("MoonShot"), "Hero/Weapon1");
    owner->GetSaveData();
    owner->OnSaveCompleted(true);
    finger.Find("Hero/Weapon1").Find<WeaponSlotUI>()->ToggleStar();
    EXPECT_EQ(owner->Status(), DirtyStatus::DIRTY);
    finger.Tap("Tabs/Starred");
    EXPECT_EQ(Grid(), "MoonShot ");

    // So is what is worn after everything began anew.
    owner->Init(true);
    screen->Init(*owner);
    Give({"MoonShot"});
    screen->SelectTab(InventoryTabs::None);
    owner->GetSaveData();
    owner->OnSaveCompleted(true);
    Carry(Place("MoonShot"), "Hero/Weapon1");
    EXPECT_EQ(owner->Status(), DirtyStatus::DIRTY);
}

TEST_F(InventoryScreenTest, CopiesAreTradedForOthersOfTheirKind)
{
    const ConversionData price = items->GetConversionDataFromType(EquipedItemType::WEAPON_COMMON);
    Give({"StaplePistol", "BarnDoor", "Woodpecker", "RedCollar"}, price.Amount * 2 + 1);
    const auto copies = [this](const char* name) {
        const auto item = owner->GetItem(Engine::Content::Get<ItemData>(name).get());
        return item ? item->Quantity() : 0;
    };
    finger.Tap("Owned/Switch");
    Advance(0.1);
    Carry(Place("BarnDoor"), "Conversion/Base");
    EXPECT_EQ(screen->SelectedTab(), InventoryTabs::Weapons);
    Carry(Place("Woodpecker"), "Conversion/Source"); // a rare one
    EXPECT_EQ(finger.Find("Source/Left").Find<Engine::Label>()->Text(), "");
    Carry(Place("StaplePistol"), "Conversion/Source");
    auto& slider = *finger.Find("Conversion/Copies").Find<Engine::Slider>();
    EXPECT_EQ(slider.Max(), 2);
    slider.SetValue(2);
    EXPECT_EQ(finger.Text("Conversion/Source/Left"), "1");
    EXPECT_FALSE(finger.IsInteractable("Conversion/Dollars"));

    wallet->AddDollars(price.Dollars * 2 + 7);
    slider.SetValue(1);
    slider.SetValue(2);
    const int before = copies("BarnDoor");
    finger.Tap("Conversion/Dollars");
    EXPECT_EQ(wallet->Dollars(), 7);
    EXPECT_EQ(copies("BarnDoor"), before + 2);
    EXPECT_EQ(copies("StaplePistol"), 1);
    EXPECT_TRUE(finger.IsVisible("Conversion/Done"));
    EXPECT_EQ(finger.Text("Result/Text"), "2");
    EXPECT_EQ(saved, 1);
    EXPECT_FALSE(finger.IsInteractable("Conversion/Dollars"));

    // Gems are asked for first.
    ServiceProvider::AddOrReplaceService<IConfirmUIPanelService>(&Add<ConfirmPanel>("ConfirmPopUp"));
    Give({"StaplePistol"}, price.Amount);
    wallet->AddGems(price.Gems * 2);
    Carry(Place("BarnDoor"), "Conversion/Base");
    Carry(Place("StaplePistol"), "Conversion/Source");
    slider.SetValue(1);
    finger.TapTwice("Conversion/Gems");
    Advance(0.5);
    EXPECT_EQ(finger.Text("ConfirmPanel/Window/Message"),
              Engine::Content::Get<ItemData>("BarnDoor")->LocalizedName.Get() + " x1 for " +
                  std::to_string(price.Gems) + " gems?");
    finger.TapTwice("ConfirmPanel/Window/Buttons/Yes");
    EXPECT_EQ(wallet->Gems(), price.Gems);
    EXPECT_EQ(copies("BarnDoor"), before + 3);
}

TEST_F(InventoryScreenTest, SpareCopiesAreSold)
{
    auto& panel = Add<SellPanelUIController>("SellPopUp");
    Give({"StaplePistol"});
    const auto data = Engine::Content::Get<ItemData>("StaplePistol");
    PaymentType type{};
    const int rate = items->GetSellRate(*data, type);
    int closed = 0;
    bool soldAll = false;
    panel.Show(owner->GetItem(data.get()), [&](bool all) { ++closed, soldAll = all; });
    Advance(0.5);
    auto& slider = *finger.Find("SellPopUp/Panel/Window/Copies").Find<Engine::Slider>();
    EXPECT_FALSE(finger.IsInteractable("Buttons/Sell"));
    slider.SetValue(3);
    EXPECT_EQ(finger.Text("Window/Dollars"), std::to_string(3 * rate));
    finger.TapTwice("Buttons/Sell");
    EXPECT_EQ(wallet->Dollars(), 3 * rate);
    EXPECT_EQ(slider.Max(), 2);
    EXPECT_EQ(closed, 0);
    slider.SetValue(2);
    finger.Tap("Buttons/Sell");
    Advance(0.5);
    EXPECT_EQ(wallet->Dollars(), 5 * rate);
    EXPECT_TRUE(soldAll);
    EXPECT_FALSE(owner->GetItem(data.get()));
    EXPECT_EQ(Grid(), "");
}
