#include "game/items/data/EquipableData.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipableSlot.h"
#include "game/items/inventory/SkinSlot.h"
#include "game/items/inventory/WeaponSlot.h"
#include "game/items/ordering/ItemComparers.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Skin.h"
#include "game/items/owned/Weapon.h"
#include "tests/game/PartialGame.h"

#include <gmock/gmock.h>

using namespace Tovak;
using testing::ElementsAre;

namespace {

struct OrderingTest : testing::Test, Tovak::Test::PartialGame
{
    // The names in the order in which their tab shows them.
    template <class Slot, class Owned, class Data, class Comparer>
    std::vector<std::string> Sorted(std::vector<std::shared_ptr<Data>> items, Comparer comparer)
    {
        std::vector<std::shared_ptr<InventorySlot>> slots;
        for (const auto& item : items)
            slots.push_back(std::make_shared<Slot>(std::make_shared<Owned>(item, 0)));
        std::stable_sort(slots.begin(), slots.end(),
                         [&](const auto& a, const auto& b) { return comparer.Compare(*a, *b) < 0; });
        std::vector<std::string> names;
        for (const auto& slot : slots)
            names.push_back(slot->Item->ItemData->Name());
        return names;
    }
    template <class Data> std::vector<std::shared_ptr<Data>> Get(std::vector<const char*> names)
    {
        std::vector<std::shared_ptr<Data>> items;
        for (const char* name : names)
            items.push_back(Engine::Content::Get<Data>(name));
        return items;
    }
};

} // namespace

TEST_F(OrderingTest, WeaponsStandByKindAndThenByQuality)
{
    auto items = Get<WeaponData>({"Popgun", "NorthernStar", "BigSneeze", "BottleRocket", "Woodpecker"});
    const auto royal = std::make_shared<WeaponData>(*items[1]);
    royal->SetName("Royal");
    royal->Quality = WeaponQuality::ROYAL;
    items.push_back(royal);
    EXPECT_THAT((Sorted<WeaponSlot, Weapon>(items, WeaponsComparer())),
                ElementsAre("BottleRocket", "BigSneeze", "Royal", "NorthernStar", "Woodpecker", "Popgun"));
}

TEST_F(OrderingTest, AccessoriesAndOutfitsHaveTheirOwnOrder)
{
    EXPECT_THAT(
        (Sorted<EquipableSlot, Equipable>(
            Get<EquipableData>({"RedCollar", "RubberDuck", "SoftBrush", "BaconStrip"}), AccComparer())),
        ElementsAre("SoftBrush", "BaconStrip", "RubberDuck", "RedCollar"));
    EXPECT_THAT(
        (Sorted<SkinSlot, Skin>(Get<SkinData>({"WizardHat", "KingHat", "WizardCostume", "KingCostume"}),
                                SkinsComparer())),
        ElementsAre("KingCostume", "KingHat", "WizardCostume", "WizardHat"));
    const auto costume = Engine::Content::Get<SkinData>("KingCostume");
    EXPECT_EQ(SkinsCompararer().Compare(*costume, *costume), 0);
}
