/*
 * Builds a character's equipment slots and takes them down again, and looks up the scene objects
 * that weapons are attached to. OnStart leads to Init unless the owner calls that itself. Init
 * fills the barrel lookup, empties the list of owned items, makes new equipment slots and, if
 * asked, equips the default weapons and hero. The slots get a reference to this inventory or its
 * costume model, so the model has to be found first. _Reset and OnDestroyed work on the live
 * weapon records in the slots and skip slots that have none.
 */
#include "game/items/inventory/Inventory.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/Fields.h"
#include "engine/visual/Model.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedEquipableSlot.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/inventory/EquipedSkinSlot.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/IBulletManager.h"
#include "game/items/weapons/LiveWeaponRecord.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<Inventory> registration("Inventory");

} // namespace

// Defined here and not in the header, because the vector of DefaultWeapon needs the complete type,
// which the header only declares.
Inventory::Inventory() = default;
Inventory::~Inventory() = default;

void Inventory::Describe(Engine::Fields& f)
{
    f("defaultWeapons", defaultWeapons)("rightHandTransform", rightHandTransform);
    f("leftHandTransform", leftHandTransform)("weaponBarrelTransform", weaponBarrelTransform);
    f("weaponBarrelTransformDatas", weaponBarrelTransformDatas)("manualInit", manualInit);
    f("costumeMeshRender", costumeMeshRender)("hatTransform", hatTransform);
    f("inventoryAudioSource", inventoryAudioSource)("defaultHero", defaultHero);
    // EquipAndActivateDefaults uses a weapon's position as its slot index without a range check,
    // and MakeEquipSlots makes four slots.
    f.Check(defaultWeapons.size() <= 4, "defaultWeapons", "at most 4 weapons");
}

void Inventory::WeaponBarrelTransformData::Describe(Engine::Fields& f)
{
    f("subType", subType)("barrelTransform", barrelTransform);
}

void Inventory::OnStart()
{
    if (!manualInit)
        Init(true);
}

void Inventory::Init(bool equipDefaults)
{
    // Must come before MakeEquipSlots, which hands this reference to the hero and skin slots. A
    // model set in the content is kept.
    if (!costumeMeshRender)
        costumeMeshRender = FindInChildren<Engine::Model>();
    InitBarrelTransforms();
    inventorySlots.clear();
    MakeEquipSlots();
    if (!equipDefaults)
        return;
    EquipAndActivateDefaults();
    if (defaultHero) {
        // The cast isn't checked at run time: AddHero has to return an entry whose Item is a Hero.
        // The pointer is kept so that UnequipHero can put the same hero on again.
        defaultHeroItem = std::static_pointer_cast<Hero>(AddHero(defaultHero, 0, 0)->Item);
        heroEquippedSlot->EquipItem(defaultHeroItem);
    }
}

void Inventory::MakeEquipSlots()
{
    using enum TimerHandle;
    const auto weaponSlot = [this](WeaponSubType type, int index, EquipedWeaponSlot::TimerHandles handles) {
        return std::make_shared<EquipedWeaponSlot>(type, index, *this, handles);
    };
    // The old active slot belongs to the set being replaced. If it stayed, the next
    // SetActiveWeapon would switch off a record of that old set.
    activeWeaponSlot.reset();
    // Each slot's index equals its place in the vector: SetActiveWeapon finds a slot by place and
    // reports its Index to listeners. Slot 0 is the one fallen back to when a weapon is put away
    // or can't be used. Each slot has three timer handles of its own.
    equipedWeaponSlots = {
        weaponSlot(WeaponSubType::UNARMED, 0, {WEAPON_SLOT_01, WEAPON_SLOT_HEAVY_01, RELOAD_SLOT_01}),
        weaponSlot(WeaponSubType::NONE, 1, {WEAPON_SLOT_02, WEAPON_SLOT_HEAVY_02, RELOAD_SLOT_02}),
        weaponSlot(WeaponSubType::NONE, 2, {WEAPON_SLOT_03, WEAPON_SLOT_HEAVY_03, RELOAD_SLOT_03}),
        weaponSlot(WeaponSubType::NONE, 3, {WEAPON_SLOT_04, WEAPON_SLOT_HEAVY_04, RELOAD_SLOT_04})};
    equipedEquipableSlots.clear();
    for (const EquipableType type :
         {EquipableType::COLLAR, EquipableType::TOY, EquipableType::TREAT, EquipableType::GROOMING})
        equipedEquipableSlots[type] = std::make_shared<EquipedEquipableSlot>(type);
    equipedSkillSlots = {std::make_shared<EquipedSkillSlot>(SkillType::NONE, *this, SKILL_01),
                         std::make_shared<EquipedSkillSlot>(SkillType::NONE, *this, SKILL_02)};
    heroEquippedSlot = std::make_shared<Tovak::HeroEquippedSlot>(costumeMeshRender, *this);
    equipedSkinSlots.clear();
    for (const SkinPart part : {SkinPart::COSTUME, SkinPart::HAT})
        equipedSkinSlots[part] =
            std::make_shared<EquipedSkinSlot>(part, costumeMeshRender, hatTransform, *this);
}

void Inventory::EquipAndActivateDefaults()
{
    for (size_t i = 0; i < defaultWeapons.size(); ++i) {
        equipedWeaponSlots[i]->EquipItem(defaultWeapons[i].Make());
        // Equipping alone makes no model, so it is asked for here, before slot 0 is taken in hand.
        equipedWeaponSlots[i]->SpawnWeaponObject();
    }
    if (!defaultWeapons.empty())
        SetActiveWeapon(0, true, true);
}

void Inventory::_Reset()
{
    for (const auto& slot : equipedWeaponSlots)
        if (slot->Record())
            slot->Record()->Reset();
    // Drops a pending swap, which AttemptWeaponSwap would otherwise still carry out after the
    // reset.
    SetScheduledSwapIndex(-1);
    SetActiveWeapon(0, true, false);
}

void Inventory::OnDestroyed()
{
    for (const WeaponSlots* slots : {&equipedWeaponSlots, &equipedSkillWeapons})
        for (const auto& slot : *slots)
            if (slot->Record())
                slot->Record()->Dispose();
}

void Inventory::InitBarrelTransforms()
{
    barrelTransforms.clear();
    // emplace keeps the first entry of a sub-type: if the list names one twice, the second
    // transform is ignored.
    for (const WeaponBarrelTransformData& data : weaponBarrelTransformDatas)
        barrelTransforms.emplace(data.subType, data.barrelTransform);
}

Engine::SceneObject* Inventory::GetHandTransform(const WeaponData& weaponData) const
{
    return GetHandTransform(weaponData.spawnAtHand);
}

Engine::SceneObject* Inventory::GetHandTransform(HandType handType) const
{
    return (handType == HandType::LEFT ? leftHandTransform : rightHandTransform).Get();
}

Engine::SceneObject* Inventory::GetBarrelTransform(WeaponSubType subType) const
{
    const auto found = barrelTransforms.find(subType);
    // A sub-type without an entry of its own uses the common weaponBarrelTransform.
    return (found == barrelTransforms.end() ? weaponBarrelTransform : found->second).Get();
}

} // namespace Tovak
