/*
 * Adds saving, screens and statistics around the plain inventory: its overrides mark the save as
 * dirty and leave the work to the base class, and additions are also reported to the inventory
 * screen. OnStart sets up ammunition, slots and subscriptions before it registers with the save
 * service. From then on map events drive the weapons: they are spawned hidden as loading ends, and
 * the first is activated two frames after the map starts. Screens are optional throughout, so each
 * use checks for them.
 */
#include "game/items/inventory/PlayerInventory.h"

#include "engine/content/EnumNames.h"
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/input/PlayerInputManager.h"
#include "game/core/stats/IStatsService.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedEquipableSlot.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/inventory/EquipedSkinSlot.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillData.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/online/ISaveService.h"
#include "game/ui/screens/hud/IBulletBar.h"
#include "game/ui/screens/hud/IInGameUIService.h"
#include "game/ui/screens/inventory/IInventoryUIService.h"

#include <algorithm>

namespace Tovak {

namespace {

const Engine::RegisterComponent<PlayerInventory> registration("PlayerInventory");

// None in a game without a picture of it.
IInventoryUIService* Screen()
{
    return ServiceProvider::FindService<IInventoryUIService>();
}

} // namespace

void PlayerInventory::Describe(Engine::Fields& f)
{
    Inventory::Describe(f);
    f("initAtStart", initAtStart)("bulletBar", bulletBar);
}

void PlayerInventory::OnStart()
{
    playerInputManager = Find<PlayerInputManager>();
    // First: a weapon asks for its ammunition as soon as it is equipped.
    InitBullets({WeaponSubType::MELEE, WeaponSubType::PISTOL, WeaponSubType::SHOTGUN, WeaponSubType::RIFLE,
                 WeaponSubType::ROCKET});
    Init(true);

    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnMapStartEventArgs>(this);
    events.Subscribe<OnLoadAboutToFinishEventArgs>(this);
    events.Subscribe<OnCombatTutorialChangedToAttackStateEventArgs>(this);
    // After Init, so the screen finds the places for worn things already made.
    if (auto* screen = Screen())
        screen->Init(*this);
    if (initAtStart) {
        SetActiveWeapon(0, true, true);
        InitButtons();
        InitBulletBar();
    }
    // Last, so that the save service meets an inventory whose slots and bullets are ready.
    Service<ISaveService>().Register(*this);
}

// Each time makes new places to wear things.
void PlayerInventory::Init(bool equipDefaults)
{
    // The base comes first because it makes the slots that the loops below walk through. As they
    // are new each time, the subscriptions have to be made again. Entries of the inventory's list
    // aren't covered here; AddEntry subscribes to those.
    Inventory::Init(equipDefaults);
    for (const auto& slot : equipedWeaponSlots)
        slot->OnOccupied.Add(this, &PlayerInventory::OnSlotOccupied);
    for (const auto& slot : equipedSkillSlots)
        slot->OnOccupied.Add(this, &PlayerInventory::OnSlotOccupied);
    for (const auto& [part, slot] : equipedSkinSlots)
        slot->OnOccupied.Add(this, &PlayerInventory::OnSlotOccupied);
    for (const auto& [type, slot] : equipedEquipableSlots)
        slot->OnOccupied.Add(this, &PlayerInventory::OnSlotOccupied);
}

// Prepares the weapons while the map is still loading. Every record is reset first; then a hub
// disposes of them, and any other map spawns their objects.
void PlayerInventory::Handler(const void*, const OnLoadAboutToFinishEventArgs&)
{
    for (const auto& slot : equipedWeaponSlots)
        if (slot->Record())
            slot->Record()->Reset();
    const bool isHub = Service<IMapsManagerService>().IsHub();
    for (const WeaponSlots* slots : {&equipedWeaponSlots, &equipedSkillWeapons})
        for (const auto& slot : *slots) {
            // Skipping empty slots matters beyond saving work: below this the record is used
            // without a check, on the rule that a slot with a weapon has one.
            if (!slot->weapon)
                continue;
            if (isHub) { // where the hero goes unarmed
                slot->Record()->Dispose();
                continue;
            }
            slot->SpawnWeaponObject();
            // Both lists have the same type, so the address tells them apart. The hero's own
            // weapons stay disabled and unseen until SetActiveWeapon picks one; those that belong
            // to skills are left as spawned.
            if (slots == &equipedWeaponSlots) {
                slot->Record()->Disable();
                slot->Record()->DisableRender();
            }
        }
}

void PlayerInventory::Handler(const void*, const OnMapStartEventArgs&)
{
    // The bonuses are set at once, while the rest waits in a routine.
    RefreshStatsValues();
    StartRoutine(ActivateWeaponAfterAFrame());
}

// Spreads the start over two frames. If the map starts in frame 10, bullets, buttons and bar are
// set in frame 11 and weapon 0 comes into the hand in frame 12, when they are all in place.
// Bullets are reset before the bar is set up from this inventory.
Engine::Routine PlayerInventory::ActivateWeaponAfterAFrame()
{
    co_await Engine::NextFrame();
    ResetBullets();
    InitButtons();
    InitBulletBar();
    co_await Engine::NextFrame();
    SetActiveWeapon(0, true, true);
}

void PlayerInventory::Handler(const void*, const OnCombatTutorialChangedToAttackStateEventArgs&)
{
    InitBulletBar();
    InitButtons();
}

void PlayerInventory::_Reset()
{
    Inventory::_Reset();
    for (const auto& slot : equipedSkillSlots)
        if (slot->skill) {
            // The skill and its data each have a state of their own to reset.
            slot->skill->_Reset();
            slot->skill->SkillData->_Reset();
        }
    // This also ends an ActivateWeaponAfterAFrame that is still waiting, so its remaining steps
    // don't happen.
    StopAllRoutines();
}

void PlayerInventory::OnDestroyed()
{
    Inventory::OnDestroyed();
    // The counterpart of Register in OnStart. The service may be gone already when the game is
    // torn down, hence the check.
    if (auto* saves = ServiceProvider::FindService<ISaveService>())
        saves->Unregister(*this);
}

// The buttons and the bar of the fight's screen.

void PlayerInventory::ManualInit()
{
    for (const auto& slot : equipedWeaponSlots)
        if (slot->Record())
            slot->Record()->Reset();
    InitButtons();
}

void PlayerInventory::InitButtons()
{
    auto* screen = ServiceProvider::FindService<IInGameUIService>();
    if (!screen)
        return;
    // The callbacks capture this, so the screen must not call them once the inventory is gone.
    // Weapon buttons hand back their slot; skill buttons work by index and have a second callback
    // that asks whether the skill can be used.
    screen->InitWeaponButtons(
        *this, [this](EquipedWeaponSlot& slot) { return OnWeaponButton(slot); }, equipedWeaponSlots);
    screen->InitSkillButtons([this](int index) { OnSkillButton(index); },
                             [this](int index) { return CanUseSkill(index); }, equipedSkillSlots);
}

void PlayerInventory::InitBulletBar()
{
    if (bulletBar)
        bulletBar->Init(*this);
}

// Pressing the weapon already in hand asks for slot 0 instead: with slot 2 in hand, button 2 sends
// 0 and button 3 sends 3. The comparison is by guid, so another slot with the same kind of weapon
// counts as in hand too.
bool PlayerInventory::OnWeaponButton(EquipedWeaponSlot& slot)
{
    if (!IsActive() || !slot.weapon || !playerInputManager)
        return false;
    const LiveWeaponRecord* const inHand = ActiveWeapon();
    const bool isInHand = inHand && inHand->Weapon->ItemData->guid == slot.weapon->ItemData->guid;
    playerInputManager->OnWeaponButton(isInHand ? 0 : slot.Index);
    return false;
}

// An index of -1 is ignored.
void PlayerInventory::OnSkillButton(int slotIndex)
{
    if (slotIndex != -1 && IsActive() && playerInputManager)
        playerInputManager->OnSkillButton(slotIndex);
}

// Rewards and purchases.

Inventory::Slot PlayerInventory::AddItem(std::shared_ptr<ItemData> itemData, int amount)
{
    // Must be asked before the item is added, because afterwards GetItem would find it and nothing
    // would ever be new. Null counts as known, and the base class logs it.
    const bool isKnown = !itemData || IsKnown(*itemData);
    SetDirty();
    Slot slot = Inventory::AddItem(std::move(itemData), amount);
    // The slot is null for what went to the wallet and for types that couldn't be added, so there
    // may be nothing to put a badge on.
    if (!isKnown && slot)
        slot->EnableNotification();
    return slot;
}

// More than a question: the first time a weapon's guid turns up, it is recorded in ownedWeapons
// and counted in the statistics. Call it once per item received. A recorded weapon stays known
// after it has been removed, so getting it back brings no badge and no second count. Weapons that
// come through AddWeapon directly aren't recorded here.
bool PlayerInventory::IsKnown(const ItemData& itemData)
{
    if (const auto* weapon = dynamic_cast<const WeaponData*>(&itemData)) {
        if (std::find(ownedWeapons.begin(), ownedWeapons.end(), weapon->guid) != ownedWeapons.end())
            return true;
        // Four kinds have a statistic. Any other, such as MELEE, gives NONE and is recorded
        // without a report.
        const StatKey key = weapon->SubType == WeaponSubType::PISTOL    ? StatKey::COLLECT_PISTOLS
                            : weapon->SubType == WeaponSubType::RIFLE   ? StatKey::COLLECT_RIFLES
                            : weapon->SubType == WeaponSubType::SHOTGUN ? StatKey::COLLECT_SHOTGUNS
                            : weapon->SubType == WeaponSubType::ROCKET  ? StatKey::COLLECT_ROCKETS
                                                                        : StatKey::NONE;
        if (key != StatKey::NONE)
            Service<IStatsService>().Report(key, 1, true);
        ownedWeapons.push_back(weapon->guid);
    }
    // Plain ItemData never makes an entry, so it counts as known. A weapon just recorded above
    // still counts as known if the inventory holds it already.
    return typeid(itemData) == typeid(ItemData) || GetItem(&itemData);
}

// Needs an entry, not null. The typed Add methods of the base class keep to that, as they return
// either the entry found or the new one.
Inventory::Slot PlayerInventory::Tell(Slot added)
{
    if (auto* screen = Screen())
        screen->SlotHasBeenAdded(*added);
    return added;
}

// The save is marked here and not left to events, since the first copies of a new entry go in
// before anything listens to it. AddItem also ends up in these overrides, so the screen is told
// however the weapon arrives.
Inventory::Slot PlayerInventory::AddWeapon(std::shared_ptr<Weapon> weapon, int count)
{
    SetDirty();
    return Tell(Inventory::AddWeapon(std::move(weapon), count));
}
Inventory::Slot PlayerInventory::AddWeapon(std::shared_ptr<WeaponData> weaponData, int count)
{
    SetDirty();
    return Tell(Inventory::AddWeapon(std::move(weaponData), count));
}
Inventory::Slot PlayerInventory::AddEquipable(std::shared_ptr<Equipable> equipable, int count)
{
    SetDirty();
    return Tell(Inventory::AddEquipable(std::move(equipable), count));
}
Inventory::Slot PlayerInventory::AddEquipable(std::shared_ptr<EquipableData> equipableData, int count)
{
    SetDirty();
    return Tell(Inventory::AddEquipable(std::move(equipableData), count));
}
Inventory::Slot PlayerInventory::AddSkill(std::shared_ptr<Skill> skill, int count)
{
    SetDirty();
    return Tell(Inventory::AddSkill(std::move(skill), count));
}
Inventory::Slot PlayerInventory::AddSkill(std::shared_ptr<SkillData> skillData, int count)
{
    SetDirty();
    return Tell(Inventory::AddSkill(std::move(skillData), count));
}
Inventory::Slot PlayerInventory::AddSkin(std::shared_ptr<Skin> skin, int count)
{
    SetDirty();
    return Tell(Inventory::AddSkin(std::move(skin), count));
}
// The base version turns the data into a Skin without coming back through the override above, so
// the screen is told once.
Inventory::Slot PlayerInventory::AddSkin(std::shared_ptr<SkinData> skinData, int count)
{
    SetDirty();
    return Tell(Inventory::AddSkin(std::move(skinData), count));
}

void PlayerInventory::OnInventorySlotOccupiedChanged(InventorySlot& slot, Item* item, bool isOccupied)
{
    // The base call erases the entry from the list, which may hold the last pointer to it. This
    // one keeps the slot valid for the screen below.
    const Slot alive = std::static_pointer_cast<InventorySlot>(slot.shared_from_this());
    Inventory::OnInventorySlotOccupiedChanged(slot, item, isOccupied);
    if (isOccupied)
        return;
    SetDirty();
    if (auto* screen = Screen())
        screen->SlotHasBeenRemoved(slot);
}

// What else changes the save.

void PlayerInventory::RemoveWeapon(const WeaponData& weaponData)
{
    // The guid stays in ownedWeapons, which remembers what was ever received and not what is held
    // now.
    Inventory::RemoveWeapon(weaponData);
    SetDirty();
}
void PlayerInventory::RemoveEquipable(const EquipableData& equipableData)
{
    Inventory::RemoveEquipable(equipableData);
    SetDirty();
}
void PlayerInventory::RemoveSkill(const SkillData& skillData)
{
    Inventory::RemoveSkill(skillData);
    SetDirty();
}
void PlayerInventory::RemoveSkin(const SkinData& skinData)
{
    Inventory::RemoveSkin(skinData);
    SetDirty();
}
void PlayerInventory::UnequipHero()
{
    Inventory::UnequipHero();
    SetDirty();
}
// The hero's slot isn't among those that Init listens to, so a change of hero marks the save
// through this call.
void PlayerInventory::OnAfterEquipHero()
{
    Inventory::OnAfterEquipHero();
    SetDirty();
}
std::shared_ptr<EquipedWeaponSlot> PlayerInventory::EquipWeaponToSlot(std::shared_ptr<Weapon> weapon)
{
    SetDirty();
    return Inventory::EquipWeaponToSlot(std::move(weapon));
}
void PlayerInventory::EquipWeaponToSlot(std::shared_ptr<Weapon> weapon, int index)
{
    SetDirty();
    Inventory::EquipWeaponToSlot(std::move(weapon), index);
}
void PlayerInventory::EquipWeaponToSlot(std::shared_ptr<WeaponData> weaponData, int level, int index)
{
    SetDirty();
    Inventory::EquipWeaponToSlot(std::move(weaponData), level, index);
}
void PlayerInventory::EquipEquipable(std::shared_ptr<Equipable> equipable)
{
    SetDirty();
    Inventory::EquipEquipable(std::move(equipable));
}
void PlayerInventory::UnequipEquipable(std::shared_ptr<Equipable> equipable)
{
    SetDirty();
    Inventory::UnequipEquipable(std::move(equipable));
}
// Puts the item straight into the slot for its type, without the base class's EquipEquipable. A
// type without a slot is logged and gives null, and the item isn't worn.
std::shared_ptr<EquipedEquipableSlot>
PlayerInventory::EquipEquipableToSlot(std::shared_ptr<Equipable> equipable)
{
    SetDirty();
    // Read before the item is moved into the slot; the log line needs the type as well.
    const EquipableType type = equipable->EquipableData->EquipableType;
    if (const auto slot = equipedEquipableSlots.find(type); slot != equipedEquipableSlots.end()) {
        slot->second->EquipItem(std::move(equipable));
        return slot->second;
    }
    Engine::Log::Info("Could not find Equiped Slot of equipable type -> " +
                      std::string(Engine::NameOf(type)));
    return nullptr;
}
// A slotIndex of -1 can arrive here, from the written command when no slot was named.
void PlayerInventory::EquipSkill(std::shared_ptr<Skill> skill, int slotIndex)
{
    SetDirty();
    Inventory::EquipSkill(std::move(skill), slotIndex);
}
void PlayerInventory::EquipSkin(std::shared_ptr<Skin> skin)
{
    SetDirty();
    Inventory::EquipSkin(std::move(skin));
}
// The save is marked without waiting for the outcome, so even a call that takes nothing off leads
// to a dirty save.
void PlayerInventory::UnequipSkin(std::shared_ptr<Skin> skin)
{
    SetDirty();
    Inventory::UnequipSkin(std::move(skin));
}

} // namespace Tovak
