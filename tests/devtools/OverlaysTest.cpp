#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/visual/WorldText.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "tests/game/combat/FightingHero.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

struct OverlaysTest : testing::Test, Test::FightingHero
{
    std::string Shown(const char* name) { return stats->FindChild(name)->Find<WorldText>()->text; }
    Ref<SceneObject> stats;
};

} // namespace

TEST_F(OverlaysTest, AFightersNumbersAreAlwaysCurrent)
{
    auto& fighter = *Hero().Find<IAttackable>();
    auto& inventory = *Hero().Find<Inventory>();
    stats = Instantiate("FighterStats", &Hero());
    Pass(0.1);
    EXPECT_EQ(Shown("Health"), std::to_string(fighter.HitPoints()));
    EXPECT_EQ(Shown("Highest"), std::to_string(fighter.CurrentMaxHitPoints()));
    fighter.TakeDamage(7, Forward, WeaponSubType::PISTOL, 1);
    EXPECT_EQ(Shown("Health"), std::to_string(fighter.HitPoints()));

    const auto weapon = CopyOf(*inventory.EquipedWeaponSlots()[0]->Record()->Weapon->WeaponData);
    weapon->DamageRange = {10, 20};
    inventory.EquipWeaponToSlot(weapon, 0, 0);
    Hero().Find<IBonusManager>()->AddBonus(BonusType::DAMAGE, 0.25f);
    EXPECT_EQ(Shown("Least") + " " + Shown("Most"), "13 25");
}

TEST_F(OverlaysTest, DevelopersWidgetsVanishAndReturn)
{
    SceneObject& overlay = Instantiate("DebugOverlay");
    Pass(0.1);
    auto& group = *overlay.FindInChildren<CanvasGroup>();
    auto& button = *overlay.FindInChildren<Button>();
    for (const auto& [before, after] : {std::pair(0.5f, 0.0f), {0.0f, 1.0f}, {0.1f, 1.0f}}) {
        group.SetAlpha(before);
        button.Clicked();
        EXPECT_EQ(group.Alpha(), after) << before;
        EXPECT_TRUE(group.IsInteractable());
    }
}
