/*
 * Keeps four texts up to date with a fighter's health and damage. OnCreated finds the sources
 * among the parents and listens for changes; OnStart fills in the first values. Health arrives
 * with its event, while damage is worked out anew by ShowDamage whenever the weapon or a bonus
 * changes.
 */
#include "engine/content/Fields.h"
#include "engine/visual/WorldText.h"
#include "game/combat/IAttackable.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"

using namespace Engine;

namespace Tovak {

namespace {

// Shows what a fighter has left, and how hard he hits.
class EnemyDebugStatsUIController : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("hpText", hpText)("hpMaxText", hpMaxText)("dmgMinText", dmgMinText)("dmgMaxText", dmgMaxText);
        f("parent", parent);
    }

    void OnCreated() override
    {
        // All three must exist among the parents, as they are used below without a test.
        attackable = FindInParents<IAttackable>();
        inventory = FindInParents<Inventory>();
        bonusManager = FindInParents<IBonusManager>();
        attackable->OnHpChanged().Add(this, [this](int hp) { hpText->text = std::to_string(hp); });
        attackable->OnMaxHpChanged().Add(this, [this](int hp) { hpMaxText->text = std::to_string(hp); });
        // The event's argument isn't needed, because ShowDamage asks the inventory for the weapon
        // itself.
        inventory->OnActiveWeaponChanged.Add(this, [this](int) { ShowDamage(); });
        bonusManager->OnBonusUpdated().Add(this, [this](const BonusContainer&) { ShowDamage(); });
    }

    void OnStart() override
    {
        // The events tell only of changes, so without this the texts would keep their template's
        // content until the first one.
        hpText->text = std::to_string(attackable->HitPoints());
        hpMaxText->text = std::to_string(attackable->CurrentMaxHitPoints());
        ShowDamage();
    }

private:
    void ShowDamage()
    {
        // Without an equipped weapon both texts show 0.
        int lowest = 0, highest = 0;
        if (const LiveWeaponRecord* record = inventory->EquipedWeaponRecord()) {
            const IntRange range = record->Weapon->WeaponData->DamageRange;
            // The bonus is a fraction added to 1. A range of 10 to 15 with a bonus of 0.25 gives
            // 12.5 and 18.75, shown as 13 and 19, since both ends are rounded up.
            const float factor = 1 + bonusManager->GetBonus(BonusType::DAMAGE);
            const float least = factor * static_cast<float>(range[0]);
            const float most = factor * static_cast<float>(range[1]);
            lowest = static_cast<int>(std::ceil(least));
            highest = static_cast<int>(std::ceil(most));
        }
        dmgMaxText->text = std::to_string(highest);
        dmgMinText->text = std::to_string(lowest);
    }

    Ref<WorldText> hpText, hpMaxText, dmgMinText, dmgMaxText;
    Ref<SceneObject> parent;
    Ref<IAttackable> attackable;
    Ref<Inventory> inventory;
    Ref<IBonusManager> bonusManager;
};

const RegisterComponent<EnemyDebugStatsUIController> registration("EnemyDebugStatsUIController");

} // namespace

} // namespace Tovak
