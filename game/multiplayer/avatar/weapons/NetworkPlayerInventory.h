#pragma once

#include "engine/scene/Event.h"
#include "game/items/inventory/Inventory.h"
#include "game/multiplayer/avatar/weapons/Loadout.h"

namespace Tovak {

class NetworkInventoryAdapter;

// An avatar's inventory: the campaign's, made of what its player brought. Which weapon is in hand, and what
// chance says, all peers read from the adapter beside it.
class NetworkPlayerInventory : public Inventory
{
public:
    void OnCreated() override;
    void OnStart() override {} // not from a save

    void InitDefault();                // unarmed
    void Init(const Loadout& loadout); // once; makes the models too
    bool IsInited() const { return isInited; }
    Engine::Event<> OnInited;

    using Inventory::SetActiveWeapon;
    bool SetActiveWeapon(std::shared_ptr<EquipedWeaponSlot> targetSlot, bool ignoreActiveState,
                         bool setDefaultIfSame) override;
    LiveWeaponRecord* ActiveWeapon() const override;
    void TellActiveWeapon(); // to whoever follows it
    void InitBullets(const std::vector<WeaponSubType>& types) override;
    int GetScheduledSwapIndex() const override;
    void SetScheduledSwapIndex(int index) override;
    float GetRandom() override;
    bool IsToldNow() const override;
    bool IsCountedNow() const override;
    void RefreshStatsValues() override;
    // Takes another weapon in hand, as it is seen; -1 before the first one.
    void OnWeaponChangedRender(int previous, int next);

protected:
    void MakeEquipSlots() override;

private:
    LiveWeaponRecord* RecordAt(int index) const; // or none
    void SetEquipedWeapons(const std::vector<NetworkEquipmentDataContainer>& containers);
    void SetSkills(const std::vector<NetworkEquipmentDataContainer>& containers);
    void SetSkins(const std::vector<NetworkSkinDataContainer>& containers);
    void SetHero(NetworkEquipmentDataContainer container);
    void SetEquipables(const std::vector<NetworkEquipmentDataContainer>& containers);

    Engine::Ref<NetworkInventoryAdapter> adapter;
    Engine::Ref<Engine::Animator> animator;
    bool isInited = false;
};

} // namespace Tovak
