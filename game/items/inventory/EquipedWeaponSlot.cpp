/*
 * Carries a weapon together with its LiveWeaponRecord, which is made on equipping and disposed of
 * on emptying. The model comes later, through SpawnWeaponObject, and its controller is handed to
 * the record. A full slot has both weapon and record, and SpawnWeaponObject relies on that.
 */
#include "game/items/inventory/EquipedWeaponSlot.h"

#include "game/combat/WeaponController.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"

namespace Tovak {

EquipedWeaponSlot::EquipedWeaponSlot(WeaponSubType allowedType, int index, Inventory& inventory,
                                     TimerHandles handles)
    : AllowedType(allowedType), Index(index), inventory(inventory), handles(handles)
{
}

// Defined here because the header only declares LiveWeaponRecord, and unique_ptr needs the whole
// type to delete it.
EquipedWeaponSlot::~EquipedWeaponSlot() = default;

void EquipedWeaponSlot::EquipItem(std::shared_ptr<Tovak::Item> item)
{
    UnequipItem();
    WeaponSlot::EquipItem(item);
    DisposeRecord();
    AllowedType = weapon->WeaponData->SubType;
    record = std::make_unique<LiveWeaponRecord>(weapon, inventory, handles.normalAttack, handles.heavyAttack,
                                                handles.reload);
    record->Disable();
    record->DisableRender();
    // Sent once the record is in place and hidden, so that listeners can use Record().
    OnWeaponEquiped(*this);
    OnOccupied(*this, item.get(), true);
}

void EquipedWeaponSlot::UnequipItem()
{
    if (!Item)
        return;
    AllowedType = WeaponSubType::NONE;
    DisposeRecord();
    WeaponSlot::UnequipItem();
}

void EquipedWeaponSlot::UnequipWeapon()
{
    weapon.reset();
    Item.reset();
    AllowedType = WeaponSubType::NONE;
    DisposeRecord();
    OnOccupied(*this, nullptr, false);
}

void EquipedWeaponSlot::DisposeRecord()
{
    // Moved out first, so that Record() already gives none while Dispose runs; a second call does
    // nothing.
    if (const auto disposed = std::move(record))
        disposed->Dispose();
}

void EquipedWeaponSlot::SpawnWeaponObject()
{
    // A controller in the record means that the model is there. After a failed attempt there is
    // none, so a later call tries again.
    if (!weapon || record->WeaponController())
        return;
    Tovak::WeaponData& data = *weapon->WeaponData;
    WeaponController* controller = data.InstatiateWeapon(inventory.GetHandTransform(data));
    if (!controller)
        return;
    controller->Init(Index, inventory.Object(), inventory.GetBarrelTransform(data.SubType), weapon,
                     [owner = Engine::Ref<Inventory>(inventory)] { return owner->GetRandom(); });
    record->SetWeaponController(controller);
}

} // namespace Tovak
