/*
 * Keeps three weapon fields in step with the hero's equipped slots 1 to 3, in both directions. The
 * map's start event copies what the slots hold into the fields. After that OnEdited compares each
 * field with its slot and equips the wanted weapon where the two differ; edits made before that
 * event are ignored.
 */
#include "game/devtools/testscene/CheatInventoryAssigner.h"

#include "engine/content/Fields.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/PlayerInventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<CheatInventoryAssigner> registration("CheatInventoryAssigner");

// Null stands both for a slot that allows no weapon type and for one without a record, so callers
// need a single test.
std::shared_ptr<WeaponData> WeaponIn(const EquipedWeaponSlot& slot)
{
    return slot.AllowedType == WeaponSubType::NONE || !slot.Record() ? nullptr
                                                                     : slot.Record()->Weapon->WeaponData;
}

} // namespace

void CheatInventoryAssigner::Describe(Fields& f)
{
    f("weapon1", weapon1)("weapon2", weapon2)("weapon3", weapon3)("freezeEditorOnFire", freezeEditorOnFire);
}

void CheatInventoryAssigner::OnCreated()
{
    playerInventory = FindInParents<PlayerInventory>();
    Service<IEventAggregator>().Subscribe<OnMapStartEventArgs>(this);
}

void CheatInventoryAssigner::Handler(const void*, const OnMapStartEventArgs&)
{
    playerInventory->ManualInit();
    const auto& slots = playerInventory->EquipedWeaponSlots();
    // Slot 0 is left out, so field i belongs to slot i + 1; with three slots in all, only weapon1
    // and weapon2 are filled.
    for (size_t i = 0; i < 3 && i + 1 < slots.size(); ++i)
        if (auto held = WeaponIn(*slots[i + 1]))
            *Weapons()[i] = std::move(held);
    isInited = true;
}

void CheatInventoryAssigner::OnEdited()
{
    if (!isInited)
        return;
    for (size_t i = 0; i < 3 && i + 1 < playerInventory->EquipedWeaponSlots().size(); ++i) {
        std::shared_ptr<WeaponData>& wanted = *Weapons()[i];
        const auto held = WeaponIn(*playerInventory->EquipedWeaponSlots()[i + 1]);
        // An empty field takes over what its slot holds; it does not clear the slot.
        if (!wanted || wanted->guid == 0) {
            if (held)
                wanted = held;
        } else if (!held || held->guid != wanted->guid) {
            // The qualified name calls Inventory's own version, even where PlayerInventory
            // overrides it.
            playerInventory->Inventory::SetActiveWeapon(0, true, false);
            playerInventory->EquipWeaponToSlot(wanted, 1, static_cast<int>(i) + 1);
            playerInventory->EquipedWeaponSlots()[i + 1]->SpawnWeaponObject(); // a level does it at its start
            playerInventory->ManualInit();
        }
    }
}

} // namespace Tovak
