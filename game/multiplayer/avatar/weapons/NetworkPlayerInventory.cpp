#include "game/multiplayer/avatar/weapons/NetworkPlayerInventory.h"

#include "engine/animation/Animator.h"
#include "engine/log/Log.h"
#include "engine/net/Runner.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/EquipableDataDatabase.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/SkinBonusDataDatabase.h"
#include "game/items/data/SkinDataDatabase.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Skin.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillDataDatabase.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/multiplayer/avatar/weapons/NetworkBulletManager.h"
#include "game/multiplayer/avatar/weapons/NetworkInventoryAdapter.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkPlayerInventory> registration("NetworkPlayerInventory");

const IItemsService& Items()
{
    return Service<IItemsService>();
}

} // namespace

void NetworkPlayerInventory::OnCreated()
{
    adapter = Find<NetworkInventoryAdapter>();
    animator = FindInChildren<Animator>();
}

// Nobody strikes heavily in a match, and bare hands need no countdown of their own.
void NetworkPlayerInventory::MakeEquipSlots()
{
    Inventory::MakeEquipSlots();
    using enum TimerHandle;
    const auto slot = [this](WeaponSubType type, int index, TimerHandle attack, TimerHandle reload) {
        return std::make_shared<EquipedWeaponSlot>(
            type, index, *this, EquipedWeaponSlot::TimerHandles{attack, UNDEFINED, reload});
    };
    equipedWeaponSlots = {slot(WeaponSubType::UNARMED, 0, UNDEFINED, UNDEFINED),
                          slot(WeaponSubType::NONE, 1, WEAPON_SLOT_02, RELOAD_SLOT_02),
                          slot(WeaponSubType::NONE, 2, WEAPON_SLOT_03, RELOAD_SLOT_03),
                          slot(WeaponSubType::NONE, 3, WEAPON_SLOT_04, RELOAD_SLOT_04)};
}

void NetworkPlayerInventory::InitDefault()
{
    Inventory::Init(false);
    if (!defaultWeapons.empty())
        equipedWeaponSlots[0]->EquipItem(defaultWeapons.front().Make());
}

void NetworkPlayerInventory::Init(const Loadout& loadout)
{
    SetEquipedWeapons(loadout.weapons);
    SetHero(loadout.hero);
    SetSkins(loadout.skins); // those that fit the hero
    SetSkills(loadout.skills);
    if (adapter->HasStateAuthority()) {
        SetEquipables(loadout.equipables);
        RefreshStatsValues();
        ResetBullets(); // they may bring more of them
    }
    isInited = true;
    OnInited();
}

void NetworkPlayerInventory::SetEquipedWeapons(const std::vector<NetworkEquipmentDataContainer>& containers)
{
    std::vector<std::shared_ptr<Weapon>> weapons;
    std::vector<WeaponSubType> types;
    for (const auto& container : containers) {
        const auto data = Items().WeaponsDB().GetWeaponDataFromGUID(container.Guid);
        weapons.push_back(data ? std::make_shared<Weapon>(data, container.Level) : nullptr);
        if (data)
            types.push_back(data->SubType);
    }
    InitBullets(types);
    for (size_t i = 0; i < weapons.size(); ++i)
        if (weapons[i])
            EquipWeaponToSlot(weapons[i], static_cast<int>(i + 1));
    for (const auto& slot : equipedWeaponSlots)
        if (slot->weapon) {
            slot->SpawnWeaponObject();
            slot->Record()->Disable();
            slot->Record()->DisableRender();
        }
}

void NetworkPlayerInventory::SetHero(NetworkEquipmentDataContainer container)
{
    if (auto data = std::dynamic_pointer_cast<HeroData>(Items().GetItemFromGUID(container.Guid)))
        heroEquippedSlot->EquipItem(std::make_shared<Hero>(container.Level, std::move(data), *this));
}

void NetworkPlayerInventory::SetSkins(const std::vector<NetworkSkinDataContainer>& containers)
{
    const auto& bonuses = Items().SkinBonusesDB();
    for (const auto& container : containers) {
        const auto data = Items().SkinsDB().GetSkinDataFromGUID(container.Guid);
        if (!data)
            continue;
        std::shared_ptr<SkinBonusData> bonus = bonuses.DefaultSkinBonus();
        if (container.BonusGuid) {
            bonus = FindIn(bonuses.SkinBonusesDB(), container.BonusGuid);
            if (!bonus)
                Log::Error("Skin Bonuses DB does not contain a skin bonus with GUID -> " +
                           std::to_string(container.BonusGuid));
        }
        EquipSkin(std::make_shared<Skin>(data, container.Level, std::move(bonus)));
    }
}

void NetworkPlayerInventory::SetSkills(const std::vector<NetworkEquipmentDataContainer>& containers)
{
    for (size_t i = 0; i < containers.size(); ++i)
        if (const auto data = Items().SkillsDB().GetSkillDataFromGUID(containers[i].Guid))
            EquipSkill(std::make_shared<Skill>(data, containers[i].Level), static_cast<int>(i));
    for (const auto& slot : equipedSkillWeapons)
        slot->SpawnWeaponObject();
}

void NetworkPlayerInventory::SetEquipables(const std::vector<NetworkEquipmentDataContainer>& containers)
{
    for (const auto& container : containers) {
        if (!container.Guid)
            continue;
        if (const auto data = Items().EquipablesDB().GetEquipableDataFromGUID(container.Guid))
            EquipEquipable(std::make_shared<Equipable>(data, container.Level));
        else
            Log::Info("Null equipable!");
    }
}

// Only the server knows what the accessories add.
void NetworkPlayerInventory::RefreshStatsValues()
{
    if (adapter->HasStateAuthority())
        SetInventoryBonuses();
}

// The managers are parts of the avatar: the list doesn't own them, unlike the campaign's.
void NetworkPlayerInventory::InitBullets(const std::vector<WeaponSubType>& types)
{
    const auto add = [this](NetworkBulletManager& manager) {
        bulletManagers.push_back(std::shared_ptr<IBulletManager>(std::shared_ptr<void>(), &manager));
    };
    bulletManagers.clear();
    const auto managers = Object().FindAll<NetworkBulletManager>();
    if (!adapter->HasStateAuthority()) {
        for (NetworkBulletManager* manager : managers)
            if (manager->IsInited)
                add(*manager);
        return;
    }
    auto next = managers.begin();
    for (const WeaponSubType type : types) {
        while (next != managers.end() && (*next)->IsInited)
            ++next;
        if (type == WeaponSubType::UNARMED || next == managers.end())
            continue;
        (*next)->Setup(Items().WeaponsDB().GetBulletData(type), StartMagCount());
        add(**next);
    }
}

// The weapon in hand

bool NetworkPlayerInventory::SetActiveWeapon(std::shared_ptr<EquipedWeaponSlot> target,
                                             bool ignoreActiveState, bool setDefaultIfSame)
{
    if (!target || !(ignoreActiveState || IsActive()) || !target->weapon || !target->Record()->CanBeUsed())
        return false;
    if (setDefaultIfSame && target->Index != 0 && target->Index == adapter->ActiveWeaponSlot)
        return SetActiveWeapon(0, true, true);
    if (LiveWeaponRecord* before = ActiveWeapon())
        before->Disable();
    adapter->ActiveWeaponSlot = static_cast<uint8_t>(target->Index);
    target->Record()->Enable();
    TellActiveWeapon();
    return true;
}

void NetworkPlayerInventory::TellActiveWeapon()
{
    const auto slot = equipedWeaponSlots[adapter->ActiveWeaponSlot % equipedWeaponSlots.size()];
    if (!slot->weapon)
        return;
    OnWeaponEquiped(*slot->weapon);
    OnActiveWeaponChanged(slot->Index);
}

// What a changed server names may lie beyond the last slot.
LiveWeaponRecord* NetworkPlayerInventory::RecordAt(int index) const
{
    const auto slot = static_cast<size_t>(index);
    return slot < equipedWeaponSlots.size() ? equipedWeaponSlots[slot]->Record() : nullptr;
}

LiveWeaponRecord* NetworkPlayerInventory::ActiveWeapon() const
{
    return RecordAt(adapter->IsSpawned() ? adapter->ActiveWeaponSlot : 0);
}

void NetworkPlayerInventory::OnWeaponChangedRender(int previous, int next)
{
    if (LiveWeaponRecord* record = RecordAt(previous))
        record->DisableRender();
    LiveWeaponRecord* const record = RecordAt(next);
    if (!record)
        return;
    record->EnableRender();
    SetupAnimator(*record->Weapon);
    if (!animator)
        return;
    if (record->Weapon->WeaponData->weaponType != WeaponType::RANGED)
        for (const int layer :
             {AnimConstants::ATTACK_RANGED_LAYER_INDEX, AnimConstants::RANGED_RUN_LAYER_INDEX,
              AnimConstants::LOCOMOTION_RANGED_BASE_LAYER_INDEX})
            animator->SetLayerWeight(layer, 0);
    animator->SetInt(AnimConstants::COMBO, 0);
}

int NetworkPlayerInventory::GetScheduledSwapIndex() const
{
    return static_cast<int8_t>(adapter->scheduledWeaponSwapIndex.Get());
}

void NetworkPlayerInventory::SetScheduledSwapIndex(int index)
{
    adapter->scheduledWeaponSwapIndex = static_cast<uint8_t>(index);
}

float NetworkPlayerInventory::GetRandom()
{
    return adapter->GetNextRNG();
}

bool NetworkPlayerInventory::IsToldNow() const
{
    return !adapter->IsSpawned() || adapter->GetRunner().IsForward();
}

bool NetworkPlayerInventory::IsCountedNow() const
{
    return adapter->HasInputAuthority() && IsToldNow();
}

} // namespace Tovak
