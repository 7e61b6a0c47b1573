/*
 * Joins the upgrade list to four outside parties: buyers and bonus readers, the save system, the
 * notification badge and the hub events. The hub handlers decide when the badge follows dollars
 * and player level. WriteSave and OnLoad carry levels between the list and UpgradesSave, with
 * GUIDs as the link.
 */
#pragma once

#include "game/core/ISubscriber.h"
#include "game/core/badges/INotifier.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/items/progress/IUpgradesService.h"
#include "game/online/SaveRegistration.h"
#include "game/online/SavedRecord.h"

namespace Engine {
class Fields;
}

namespace Tovak {

// The player's own copies of all upgrades, and the badge that says when he can buy one.
class UpgradesService : public Engine::Trackable,
                        public IUpgradesService,
                        public SavedRecord,
                        public INotifier,
                        public ISubscriber<OnHubEnterEventArgs>,
                        public ISubscriber<OnHubExitEventArgs>
{
public:
    struct UpgradesSave // entry i of one list belongs to entry i of the other
    {
        std::vector<int> upgradesGUIDs;
        std::vector<int> upgradeLevels;
        void Describe(Engine::Fields& fields);
    };

    // Each entry is dereferenced to copy it, so none may be null.
    explicit UpgradesService(const std::vector<std::shared_ptr<UpgradeData>>& upgrades);

    // One event for the whole list; it also fires for each upgrade restored by a load.
    Engine::Event<UpgradeData&>& OnUpgradeLeveled() override { return onUpgradeLeveled; }
    // This is the live list, not a copy, so Dispose empties it for whoever holds the reference.
    const std::vector<std::shared_ptr<UpgradeData>>& GetAllUpgrades() const override { return allUpgrades; }
    std::shared_ptr<UpgradeData> GetUpgrade(int guid) const override;
    bool AddLevelsToUpgradeWithoutCharge(const UpgradeData& upgrade, int level) override;
    BonusContainer GetBonus(EffectTarget target) const override;
    // Buys the next level, if the player may.
    bool TryLevelUpgrade(const UpgradeData& upgrade);
    // Drops only the service's hold; an upgrade lives on while someone else shares it.
    void Dispose() override { allUpgrades.clear(); }

    // The return type is qualified because the method's own name hides the enum inside the class.
    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::INVENTORY; }
    SaveKey Key() const override { return SaveKey::UPGRADES; }
    void OnLoad(const std::string& saveData) override;

    NotificationType Type() const override { return NotificationType::UPGRADES; }
    bool HasNotification() const override { return hasNotification; }
    void ConsumeNotification() override;

    void Handler(const void* sender, const OnHubEnterEventArgs& e) override;
    void Handler(const void* sender, const OnHubExitEventArgs& e) override;

protected:
    std::string WriteSave() override;

private:
    void InvokeOnUpgradeLeveled(UpgradeData& upgrade);
    void RefreshNotification();

    std::vector<std::shared_ptr<UpgradeData>> allUpgrades;
    Engine::Event<UpgradeData&> onUpgradeLeveled;
    // Changes together with the registration at INotificationService.
    bool hasNotification = false;
    // Declared last, so it is constructed after the members above and destroyed before them.
    SaveRegistration record{"Upgrades", *this};
};

} // namespace Tovak
