#pragma once

#include "game/core/time/TimerHandle.h"
#include "game/items/WeaponSubType.h"
#include "game/items/inventory/WeaponSlot.h"

namespace Tovak {

class Inventory;
class LiveWeaponRecord;

// A weapon that a character carries, ready to be taken in hand: with its model, cooldowns and ammunition.
class EquipedWeaponSlot : public WeaponSlot
{
public:
    struct TimerHandles
    {
        TimerHandle normalAttack = TimerHandle::UNDEFINED;
        TimerHandle heavyAttack = TimerHandle::UNDEFINED;
        TimerHandle reload = TimerHandle::UNDEFINED;
    };

    EquipedWeaponSlot(WeaponSubType allowedType, int index, Inventory& inventory, TimerHandles handles);
    ~EquipedWeaponSlot() override;

    WeaponSubType AllowedType; // the weapon's; NONE while empty, though the first slot starts UNARMED
    int Index;

    LiveWeaponRecord* Record() const { return record.get(); } // none while empty
    Engine::Event<EquipedWeaponSlot&> OnWeaponEquiped;

    // The weapon stays hidden until the inventory takes it in hand.
    void EquipItem(std::shared_ptr<Tovak::Item> item) override;
    void UnequipItem() override;
    // Empties the slot and keeps listening to the item: for setting an inventory up anew.
    void UnequipWeapon();
    void SpawnWeaponObject(); // once; nothing while empty

private:
    void DisposeRecord();

    Inventory& inventory;
    const TimerHandles handles;
    std::unique_ptr<LiveWeaponRecord> record;
};

} // namespace Tovak
