#pragma once

#include "engine/content/Asset.h"
#include "engine/scene/Event.h"
#include "engine/text/Localization.h"
#include "game/core/badges/INotifier.h"
#include "game/core/time/DateTime.h"
#include "game/items/WeaponQuality.h"
#include "game/items/containers/ContainerSave.h"
#include "game/items/containers/ContainerType.h"
#include "game/items/containers/ItemDropChance.h"

namespace Engine {
class Material;
class SceneObject;
class Sprite;
class Template;
} // namespace Engine

namespace Tovak {

// A loot box. Content holds the templates; what the player gets is a copy. It opens after its time,
// for gems or for an ad. Opening grants what it rolled; the ceremony still reads it afterwards.
class Container : public Engine::Asset, public INotifier, public std::enable_shared_from_this<Container>
{
public:
    struct DropChancePerQuality
    {
        WeaponQuality Quality = WeaponQuality::COMMON;
        IntRange DropRange{1, 1}; // the upper bound never comes
        void Describe(Engine::Fields& fields);
    };
    using Rewards = std::vector<std::pair<std::shared_ptr<ItemData>, int>>; // items and their number

    Container() = default;
    Container(const Container&) = default;
    ~Container() override;

    Tovak::ContainerType ContainerType = Tovak::ContainerType::WEAPON;
    WeaponQuality Quality = WeaponQuality::COMMON;
    Engine::LocalizedText ContainerName;
    std::vector<DropChancePerQuality> Drops;
    int GemsToUnlock = 0;
    int HoursToUnlock = 0;
    bool CanUnlockWithAd = false;
    std::shared_ptr<Engine::Sprite> Sprite, PopUpSprite, GlowSprite;
    std::shared_ptr<Engine::Template> SwirlObject;
    std::shared_ptr<Engine::Material> RarityMaterial;
    std::vector<ItemDropChance> itemRewards;
    Engine::LocalizedText notificationTitle, notificationMessage;
    static constexpr int notificationsBaseId = 1000; // with the slot's index added

    void Init(bool unlock);               // a fresh copy,
    void Init(const ContainerSave& save); // and then one that the player has kept
    void OnEquiped(int slotIndex);
    void StartTimer();
    bool TryUnlockWithGems(); // false when the gems don't suffice
    void Unlock();
    void Open(bool noCeremony = false, bool noSave = false); // once, and only when unlocked
    void OpenMultiple(int count); // this one and count - 1 others of its kind; OnOpenned is not raised
    void SetRewards();            // rolls what it gives, without giving it
    void UpdateTimer();           // at each tick of the slots
    const Rewards& GetRewards() const { return rewardItems; } // of the latest roll
    std::vector<CashShopItemInfo> GetContentInfoData() const;
    ContainerSave GetSaveData() const;
    Engine::SceneObject& GetSwirldObject() const; // a new one
    void Discard();                               // withdraws its badge; what it rolled stays readable
    void UpdateStartedUnlockDateTime(DateTime time) { startedUnlockDateTime = time; }

    TimeSpan RemainingTime() const;
    int GetMaxSeconds() const { return HoursToUnlock * 3600; }
    bool HasStarted() const { return hasStarted; }
    bool IsUnlocked() const { return isUnlocked; }
    bool IsInited() const { return isInited; }

    Engine::Event<> OnUnlocked;
    Engine::Event<TimeSpan> OnTimerUpdated; // what remains
    Engine::Event<> OnOpenned;
    Engine::Event<> OnTimerStarted;

    NotificationType Type() const override { return NotificationType::CONTAINER; }
    bool HasNotification() const override { return hasNotification; }
    void ConsumeNotification() override;

    void Describe(Engine::Fields& fields) override;

private:
    void OnLocalNotificationsPermissionChanged(bool isOn);
    void GrantRewards();
    std::shared_ptr<ItemData> Draw(const DropChancePerQuality& drop) const;
    bool IsDrawn(const std::shared_ptr<ItemData>& item) const;

    Rewards rewardItems;
    DateTime startedUnlockDateTime;
    int slotIndex = -1; // in none
    bool hasStarted = false;
    bool isUnlocked = false;
    bool isInited = false;
    bool isOpenned = false;
    bool hasNotification = false;
};

} // namespace Tovak
