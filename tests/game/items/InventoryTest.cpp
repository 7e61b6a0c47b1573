#include "engine/visual/Material.h"
#include "engine/visual/Model.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/inventory/EquipedEquipableSlot.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/inventory/EquipedSkinSlot.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Skin.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/Skill.h"
#include "game/items/weapons/IBulletManager.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "tests/game/items/ArmedHero.h"

#include <gmock/gmock.h>

using namespace Tovak;
using namespace Tovak::Test;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

template <class Kind> std::shared_ptr<Kind> ItemIn(const std::shared_ptr<InventorySlot>& slot)
{
    return std::dynamic_pointer_cast<Kind>(slot->Item);
}

// Counts and numbers as they arrive.
struct Ear : Engine::Trackable
{
    std::vector<std::string> heard;
    template <class... Args> void Listen(Engine::Event<Args...>& event, std::string name)
    {
        event.Add(this, [this, name](Args... args) {
            std::string line = name;
            ((line += " " + std::to_string(args)), ...);
            heard.push_back(line);
        });
    }
    std::vector<std::string> Take() { return std::exchange(heard, {}); }
};

} // namespace

TEST(InventoryTest, ComesBackInTheNextRunAsItWas)
{
    std::string saved;
    {
        ArmedHero game;
        PlayerInventory& inventory = game.Inventory();
        const auto pistol = game.Give("Pistol", 7);
        pistol->Item->Level = 3;
        pistol->starred = true;
        inventory.EquipWeaponToSlot(ItemIn<Weapon>(pistol), 2);
        game.Give("Rifle", 2)->ConsumeNotification();
        const auto collar = ItemIn<Equipable>(game.Give("Collar"));
        collar->Level = 1;
        inventory.EquipEquipable(collar);
        const auto grenades = ItemIn<Skill>(game.Give("Throw", 3));
        grenades->Level = 1;
        inventory.EquipSkill(grenades, 1);
        const auto rex = game.Give("Rex");
        rex->Item->Level = 2;
        inventory.HeroEquippedSlot()->EquipItem(rex->Item);
        inventory.OnAfterEquipHero();
        const auto hat = ItemIn<Skin>(game.Give("PirateHat"));
        hat->OnRerollBonus();
        inventory.EquipSkin(hat);
        game.Give("RexCard", 70000)->ConsumeNotification();

        EXPECT_EQ(inventory.Status(), DirtyStatus::DIRTY);
        saved = inventory.GetSaveData();
        inventory.OnSaveCompleted(true);
        EXPECT_EQ(inventory.Status(), DirtyStatus::CLEAR);
        EXPECT_EQ(
            saved,
            R"({"weaponSaves":[{"guid":2,"Quantity":7,"Level":3,"SlotNumber":1,"IsEquiped":true,"Starred":true,"EquipedSlotNumber":2,"notification":true},)"
            R"({"guid":3,"Quantity":2,"Level":0,"SlotNumber":2,"IsEquiped":false,"Starred":false,"EquipedSlotNumber":0,"notification":false}],)"
            R"("equipableSaves":[{"Guid":10,"Quantity":1,"Level":1,"SlotNumber":3,"IsEquiped":true,"Starred":false,"notification":true}],)"
            R"("skinSaves":[{"Guid":31,"SkinBonusGUID":2,"SlotNumber":6,"IsEquiped":true,"Starred":false,"notification":true}],)"
            R"("skillSaves":[{"Guid":21,"Quantity":3,"Level":1,"SlotNumber":4,"IsEquiped":true,"Starred":false,"EquipedSlotNumber":1,"notification":true}],)"
            R"("heroSaves":[{"guid":40,"level":0,"isEquipped":false},{"guid":41,"level":2,"isEquipped":true}],)"
            R"("currencySaves":[{"guid":50,"quantity":65535,"level":0,"notification":false}],"ownedWeaponsSave":[2,3]})");
    }
    {
        ArmedHero game;
        game.Inventory().OnLoad(saved);
        EXPECT_EQ(game.Inventory().GetSaveData(), saved);
    }
    // An item that the next version no longer has.
    const std::string gone = saved.replace(saved.find(R"({"guid":3,)"), 10, R"({"guid":999,)");

    ArmedHero game;
    PlayerInventory& inventory = game.Inventory();
    inventory.OnLoad("");
    EXPECT_EQ(inventory.InventorySlots().size(), 1u) << "the default hero";
    inventory.OnLoad(gone);
    game.world.Frame();
    EXPECT_EQ(inventory.Status(), DirtyStatus::DIRTY);
    EXPECT_FALSE(inventory.GetItem(game.Find("Rifle").get()));
    const auto& pistol = inventory.EquipedWeaponSlots()[2]->weapon;
    ASSERT_TRUE(pistol);
    EXPECT_EQ(pistol, inventory.GetItem(game.Find("Pistol").get()));
    EXPECT_EQ(pistol->Level, 3);
    EXPECT_EQ(pistol->Quantity(), 7);
    EXPECT_TRUE(inventory.InventorySlots()[1]->starred);
    EXPECT_TRUE(inventory.InventorySlots()[1]->HasNotification());
    EXPECT_EQ(inventory.HeroEquippedSlot()->hero->Level, 2);
    EXPECT_TRUE(inventory.EquipedSkillSlots()[1]->skill);
    EXPECT_TRUE(inventory.GetEquippedHat());
    const float collarAndHat = 2 * 0.1f + 0.1f;
    EXPECT_EQ(game.Bonuses().GetBonus(BonusType::MELEE), collarAndHat);
    EXPECT_EQ(game.Bonuses().GetBonus(BonusType::SPEED), 0.25f);

    game.Give("Rifle");
    EXPECT_FALSE(inventory.InventorySlots().back()->HasNotification()) << "he had one before";
    EXPECT_EQ(game.Get<IStatsService>().GetCount(StatKey::COLLECT_RIFLES), 0u);
}

TEST(InventoryTest, ShootsReloadsAndRunsDry)
{
    ArmedHero game;
    PlayerInventory& inventory = game.Inventory();
    game.Bonuses().AddBonus(BonusType::MAX_START_AMMO, 2);
    game.Bonuses().AddBonus(BonusType::RELOAD, 0.25f);
    inventory.InitBullets({WeaponSubType::PISTOL, WeaponSubType::RIFLE});
    inventory.EquipWeaponToSlot(ItemIn<Weapon>(game.Give("Pistol")), 1);
    game.Publish(OnLoadAboutToFinishEventArgs{});
    EXPECT_FALSE(inventory.SetActiveWeapon(1, false, true)) << "the hero isn't in control";
    ASSERT_TRUE(inventory.SetActiveWeapon(1, true, true));

    LiveWeaponRecord& pistol = *inventory.ActiveWeapon();
    const auto* model = static_cast<RecordedWeapon*>(pistol.WeaponController());
    ASSERT_TRUE(model);
    EXPECT_EQ(model->index, 1);
    EXPECT_EQ(model->weapon, pistol.Weapon);
    EXPECT_TRUE(model->Object().IsActive());
    IBulletManager& bullets = *pistol.BulletManager();
    EXPECT_EQ(bullets.BulletCount(), 30) << "a magazine more than at the very start";
    bullets.Setup({WeaponSubType::PISTOL, 10, 5}, 3);
    EXPECT_EQ(bullets.BulletCount(), 20);

    Ear ear;
    ear.Listen(bullets.OnTotalBulletsUpdated(), "total");
    ear.Listen(bullets.OnMagsCountUpdated(), "mags");
    ear.Listen(bullets.OnMagBulletsUpdated(), "magazine");
    ear.Listen(pistol.OnCooldownFinished, "ready");
    ear.Listen(pistol.OnReloadFinished, "reloaded");
    for (int shot = 1; shot < 10; ++shot) {
        pistol.StartAttack(AttackType::NORMAL, 0, Engine::Forward);
        game.Advance(0.1);
        EXPECT_FALSE(pistol.CanAttackNow());
        game.Advance(0.5);
        EXPECT_TRUE(pistol.CanAttackNow());
        EXPECT_FALSE(inventory.TryReload());
    }
    EXPECT_THAT(std::vector(ear.heard.begin(), ear.heard.begin() + 4),
                ElementsAre("total 29", "mags 2", "magazine 9", "ready"));
    ear.Take();
    pistol.StartAttack(AttackType::NORMAL, 0, Engine::Forward);
    game.Advance(1);
    EXPECT_THAT(ear.Take(), ElementsAre("total 20", "mags 2", "magazine 0")) << "no cooldown";
    EXPECT_FALSE(pistol.CanAttackNow());

    EXPECT_TRUE(inventory.TryReload());
    game.Advance(1.45);
    EXPECT_TRUE(inventory.TryReload()) << "it does already";
    EXPECT_THAT(ear.heard, IsEmpty());
    game.Advance(0.1);
    EXPECT_THAT(ear.Take(), ElementsAre("total 20", "mags 1", "magazine 10", "reloaded"));
    EXPECT_EQ(bullets.BulletCount(), 10);

    // Putting the weapon away interrupts a reload.
    const auto empty = [&] {
        while (!bullets.IsReload())
            pistol.StartAttack(AttackType::NORMAL, 0, Engine::Forward);
    };
    empty();
    inventory.TryReload();
    game.Advance(1);
    EXPECT_TRUE(inventory.SetActiveWeapon(1, true, true)) << "chosen again, it goes away";
    EXPECT_EQ(inventory.ActiveWeapon(), inventory.EquipedWeaponSlots()[0]->Record());
    EXPECT_FALSE(model->Object().IsActive());
    game.Advance(2);
    EXPECT_TRUE(bullets.IsReload());
    inventory.SetActiveWeapon(1, true, false);
    inventory.TryReload();
    game.Advance(1.6);
    EXPECT_EQ(inventory.GetScheduledSwapIndex(), -1);
    empty();
    EXPECT_EQ(inventory.GetScheduledSwapIndex(), 0) << "the last bullet";
    EXPECT_FALSE(inventory.TryReload());
    EXPECT_TRUE(inventory.AttemptWeaponSwap());
    EXPECT_FALSE(inventory.AttemptWeaponSwap());
    EXPECT_FALSE(inventory.SetActiveWeapon(1, true, true)) << "nothing to shoot with";

    // Half of a magazine of 14 is 7, a quarter 3.5: the even neighbour is 4.
    inventory.OnBulletsPicked(WeaponSubType::ROCKET, 1);
    inventory.OnBulletsPicked(WeaponSubType::RIFLE, -9);
    inventory.OnBulletsPicked(WeaponSubType::RIFLE, 0.25f);
    EXPECT_EQ(inventory.GetBulletManager(WeaponSubType::RIFLE)->BulletCount(), 4);
    inventory.OnBulletsPicked(WeaponSubType::RIFLE, 1e30f);
    EXPECT_EQ(inventory.GetBulletManager(WeaponSubType::RIFLE)->BulletCount(), 28);

    // A level starts: all is filled up, and the fists are in hand.
    game.Publish(OnMapStartEventArgs{1});
    game.Advance(0.1);
    EXPECT_EQ(bullets.ActiveMagCount(), 10);
    EXPECT_EQ(bullets.BulletCount(), 30);
    EXPECT_EQ(inventory.ActiveWeapon(), inventory.EquipedWeaponSlots()[0]->Record());

    // The next map starts with full magazines; a reload from before takes none of them.
    inventory.SetActiveWeapon(1, true, false);
    empty();
    EXPECT_TRUE(inventory.TryReload());
    game.Publish(OnLoadAboutToFinishEventArgs{});
    game.Advance(2);
    EXPECT_EQ(bullets.BulletCount(), 30);

    game.maps->hub = true;
    game.Publish(OnLoadAboutToFinishEventArgs{});
    EXPECT_FALSE(pistol.WeaponController()) << "nobody is armed in the hub";
}

TEST(InventoryTest, StartsWithWholeMagazinesMore)
{
    ArmedHero game;
    for (const auto& [bonus, magazines] : {std::pair(0.5f, 1), {1.5f, 3}, {2.5f, 3}, {-3.0f, 1}}) {
        game.Bonuses()._Reset();
        game.Bonuses().AddBonus(BonusType::MAX_START_AMMO, bonus);
        game.Inventory().InitBullets({WeaponSubType::PISTOL});
        EXPECT_EQ(game.Inventory().GetBulletManager(WeaponSubType::PISTOL)->TotalBulletCount(),
                  magazines * 10)
            << bonus;
    }
}

TEST(InventoryTest, SkillsWorkAndCoolDownInGameTime)
{
    ArmedHero game;
    PlayerInventory& inventory = game.Inventory();
    game.Bonuses().AddBonus(BonusType::SKIIL_CD, 0.25f);
    const auto charge = ItemIn<Skill>(game.Give("Charge"));
    inventory.EquipSkill(charge, -1);
    EXPECT_FALSE(inventory.CanUseSkill(0)) << "the hero isn't in control";
    inventory.Activate(true);

    Ear ear;
    ear.Listen(charge->OnCanBeUsedChanged, "usable");
    EXPECT_TRUE(inventory.ActivateSkill(0, false));
    game.Advance(0.1);
    ASSERT_EQ(game.Skills().effects.size(), 1u);
    EXPECT_EQ(game.Skills().effects[0].GUID, 7);
    EXPECT_EQ(game.Skills().effects[0].value, 0.2f);
    EXPECT_EQ(game.Skills().effects[0].duration, 5);
    const Engine::SceneObject& head = *game.hero->FindChild("Head");
    ASSERT_EQ(head.ChildCount(), 1u);
    EXPECT_EQ(head.Child(0).LocalPosition(), Engine::Vec3(0, 1, 0));

    EXPECT_FALSE(inventory.ActivateSkill(0, false));
    game.world.GetTime().SetScale(0);
    game.Advance(20);
    game.world.GetTime().SetScale(1);
    game.Advance(14.8);
    EXPECT_FALSE(inventory.CanUseSkill(0));
    game.Advance(0.2);
    EXPECT_TRUE(inventory.CanUseSkill(0));
    EXPECT_THAT(ear.Take(), ElementsAre("usable 0", "usable 1"));
    EXPECT_EQ(head.ChildCount(), 1u);
    EXPECT_FALSE(head.Child(0).IsActive()) << "the particles rest";
    EXPECT_EQ(game.Get<IStatsService>().GetCount(StatKey::SKILL_USES), 1u);

    // A skill that throws a weapon of its own; its damage is multiplied by 2, later by 4 or 5.
    const auto thrown = ItemIn<Skill>(game.Give("Throw"));
    inventory.EquipSkill(thrown, 1);
    EXPECT_TRUE(inventory.ActivateSkill(1, false));
    EXPECT_THAT(game.Skills().thrown, ElementsAre(4));
    ASSERT_TRUE(inventory.ActiveSkillWeaponRecord());
    EXPECT_EQ(inventory.EquipedSkillWeapons()[0]->Index, 6);
    EXPECT_EQ(inventory.ActiveSkillWeaponRecord()->Weapon->GetDamage(), 20);
    thrown->LevelUp(false); // the highest here
    EXPECT_EQ(inventory.EquipedSkillWeapons()[0]->weapon->Level, 1);
    thrown->Level = 30;
    inventory.EquipSkill(thrown, 1);
    ASSERT_EQ(inventory.EquipedSkillWeapons().size(), 1u);
    const int damage = inventory.EquipedSkillWeapons()[0]->weapon->GetDamage();
    EXPECT_TRUE(damage == 40 || damage == 50) << damage;

    // Another refills half of the ceiling of what is carried, another summons in front.
    inventory.EquipWeaponToSlot(ItemIn<Weapon>(game.Give("Pistol")), 3);
    inventory.EquipSkill(ItemIn<Skill>(game.Give("Refill")), 1);
    EXPECT_THAT(inventory.EquipedSkillWeapons(), IsEmpty());
    EXPECT_TRUE(inventory.ActivateSkill(1, true));
    EXPECT_EQ(inventory.GetBulletManager(WeaponSubType::PISTOL)->BulletCount(), 25);
    EXPECT_EQ(inventory.GetBulletManager(WeaponSubType::RIFLE)->BulletCount(), 0);
    inventory.EquipSkill(ItemIn<Skill>(game.Give("Turret")), 1);
    game.hero->SetPosition({3, 5, 7});
    EXPECT_TRUE(inventory.ActivateSkill(1, true));
    EXPECT_THAT(game.Skills().summoned, ElementsAre(Engine::Vec3(3, 1, 9)));
}

TEST(InventoryTest, DressesTheHeroAndAddsWhatHeWears)
{
    ArmedHero game;
    PlayerInventory& inventory = game.Inventory();
    const auto& model = *game.hero->Find<Engine::Model>();
    const auto melee = [&game] { return game.Bonuses().GetBonus(BonusType::MELEE); };
    game.world.Frame();
    EXPECT_EQ(model.GetMaterial(), game.Find<Engine::Material>("DazuColors"));

    const auto coat = ItemIn<Skin>(game.Give("PirateCoat"));
    const auto hat = ItemIn<Skin>(game.Give("PirateHat"));
    const auto crown = ItemIn<Skin>(game.Give("Crown"));
    inventory.EquipSkin(coat);
    inventory.EquipSkin(hat);
    EXPECT_EQ(melee(), 0) << "new skins are locked";
    hat->OnRerollBonus();
    EXPECT_FLOAT_EQ(melee(), 0.12f) << "a complete set";
    inventory.EquipSkin(crown); // fits any set; the first hat comes too late now
    int count = 0;
    EXPECT_TRUE(inventory.IsSkinSet(count));
    game.world.Frame();
    EXPECT_EQ(model.GetMaterial(), game.Find<Engine::Material>("PirateColors"));
    EXPECT_EQ(game.hero->FindChild("Head")->ChildCount(), 1u);

    // The crown doesn't fit Rex, the coat does.
    inventory.HeroEquippedSlot()->EquipItem(game.Give("Rex")->Item);
    inventory.OnAfterEquipHero();
    game.world.Frame();
    EXPECT_EQ(model.GetMaterial(), game.Find<Engine::Material>("PirateColors"));
    EXPECT_FALSE(inventory.GetEquippedHat());
    EXPECT_EQ(game.hero->FindChild("Head")->ChildCount(), 0u);
    inventory.EquipSkin(crown);
    EXPECT_FALSE(inventory.IsItemEquiped(crown.get()));
    inventory.UnequipSkin(coat);
    game.world.Frame();
    EXPECT_EQ(model.GetMaterial(), game.Find<Engine::Material>("RexColors"));
    EXPECT_EQ(game.Bonuses().GetBonus(BonusType::SPEED), 0.25f);
    EXPECT_FALSE(inventory.IsSkinSet(*game.Find<SkinData>("PirateHat"), count));
    inventory.UnequipHero();
    inventory.RefreshStatsValues();
    EXPECT_EQ(game.Bonuses().GetBonus(BonusType::SPEED), 0);

    // Of each kind of accessory one is worn.
    const auto& slot = *inventory.EquipedEquipableSlots().at(EquipableType::COLLAR);
    std::vector<std::string> changes;
    const auto listen = [&changes](auto& source, Engine::Trackable& owner) {
        source.Add(&owner, [&changes](InventorySlot&, Item* item, bool occupied) {
            changes.push_back((item ? item->ItemData->Name() : "none") + (occupied ? " in" : " out"));
        });
    };
    listen(inventory.EquipedEquipableSlots().at(EquipableType::COLLAR)->OnOccupied, inventory);
    const auto collar = ItemIn<Equipable>(game.Give("Collar"));
    inventory.EquipEquipable(collar);
    inventory.EquipEquipable(ItemIn<Equipable>(game.Give("Spikes")));
    EXPECT_THAT(changes, ElementsAre("none out", "Collar in", "Collar out", "Spikes in"));
    EXPECT_EQ(melee(), 0.5f);
    inventory.UnequipEquipable(collar);
    EXPECT_FALSE(slot.Item);
    EXPECT_EQ(melee(), 0);
}

TEST(InventoryTest, TakesWhateverAPlayerGets)
{
    ArmedHero game;
    PlayerInventory& inventory = game.Inventory();
    const auto& stats = game.Get<IStatsService>();
    const auto pistol = game.Give("Pistol", 2);
    EXPECT_EQ(pistol->Item->Level, 1) << "where its quality starts";
    EXPECT_TRUE(pistol->HasNotification());
    EXPECT_EQ(game.Get<INotificationService>().GetAllNotifications(NotificationType::INVENTORY).size(), 1u);
    pistol->ConsumeNotification();
    EXPECT_EQ(game.Give("Pistol", 3), pistol);
    EXPECT_FALSE(pistol->HasNotification());
    EXPECT_EQ(pistol->Item->Quantity(), 5);
    EXPECT_EQ(stats.GetCount(StatKey::COLLECT_PISTOLS), 1u);

    EXPECT_FALSE(game.Give("GemItem", 5));
    EXPECT_FALSE(game.Give("DollarGemItem", 7));
    EXPECT_EQ(game.Get<IResourcesService>().Gems(), 5);
    EXPECT_EQ(game.Get<IResourcesService>().Dollars(), 7);
    EXPECT_FALSE(inventory.AddItem(nullptr, 1));
    EXPECT_EQ(game.Give("RexCard", 4), game.Give("RexCard", 4));
    EXPECT_EQ(inventory.GetItem(game.Find("RexCard").get())->Quantity(), 8);
    const auto rex = game.Find<HeroData>("Rex");
    for (const auto& [level, expected] : {std::pair(1, 1), {2, 2}, {0, 2}})
        EXPECT_EQ(inventory.AddHero(rex, 5, level)->Item->Level, expected);
    const auto coat = game.Give("PirateCoat", 3);
    EXPECT_EQ(game.Give("PirateCoat"), coat);
    EXPECT_TRUE(inventory.ContainsSkin(30));

    // The last copy sold takes the entry along, but not what is in hand.
    inventory.EquipWeaponToSlot(ItemIn<Weapon>(pistol), 1);
    inventory.RemoveWeapon(*game.Find<WeaponData>("Pistol"));
    EXPECT_FALSE(inventory.GetItem(game.Find("Pistol").get()));
    EXPECT_TRUE(inventory.EquipedWeaponSlots()[1]->weapon);
    const auto rifle = game.Give("Rifle");
    const size_t entries = inventory.InventorySlots().size();
    inventory.GetSaveData();
    inventory.OnSaveCompleted(true);
    rifle->Item->UpdateQuantity(-1, true); // nobody else holds it
    EXPECT_EQ(inventory.InventorySlots().size(), entries - 1);
    EXPECT_EQ(inventory.Status(), DirtyStatus::DIRTY);

    // Tapping the weapon in hand puts it away.
    auto& input = *game.hero->Find<PlayerInputManager>();
    input.Activate(true);
    inventory.Activate(true);
    for (const int expected : {1, 0}) {
        EXPECT_FALSE(inventory.OnWeaponButton(*inventory.EquipedWeaponSlots()[1]));
        game.world.Frame();
        EXPECT_EQ(input.Input().WeaponButton, expected);
        inventory.SetActiveWeapon(1, false, false);
    }
    EXPECT_EQ(inventory.GetCurrentWeaponRange(), 20);
    EXPECT_TRUE(inventory.SetActiveWeapon(0, false, false));
    EXPECT_EQ(inventory.GetCurrentWeaponRange(), 1.5f);
}
