/*
 * Levels upgrades, sums their bonuses, stores their levels and keeps the hub badge current. When
 * an upgrade raises OnLeveled, InvokeOnUpgradeLeveled marks the record dirty, refreshes the badge
 * and passes the event on; loading sets levels directly and raises the service's event itself.
 * Callers may hand in any object of an upgrade, because it is matched to the service's own one by
 * GUID.
 */
#include "game/items/progress/UpgradesService.h"

#include "engine/content/Json.h"
#include "engine/log/Log.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/badges/INotificationService.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/progress/IPlayerLevelService.h"
#include "game/items/progress/UpgradeData.h"
#include "game/online/ISaveService.h"

namespace Tovak {

UpgradesService::UpgradesService(const std::vector<std::shared_ptr<UpgradeData>>& upgrades)
{
    for (const auto& upgrade : upgrades) {
        // Levels change on these copies, not on the objects passed in.
        allUpgrades.push_back(Engine::CopyOf(*upgrade));
        allUpgrades.back()->OnLeveled.Add(this, &UpgradesService::InvokeOnUpgradeLeveled);
    }
    // Needs its own loop: Init receives the whole list, which would still be incomplete during the
    // first one.
    for (const auto& upgrade : allUpgrades)
        upgrade->Init(allUpgrades);
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnHubEnterEventArgs>(this);
    events.Subscribe<OnHubExitEventArgs>(this);
}

std::shared_ptr<UpgradeData> UpgradesService::GetUpgrade(int guid) const
{
    // The callers here treat a null result as an unknown upgrade.
    return UpgradeData::Find(allUpgrades, guid);
}

void UpgradesService::InvokeOnUpgradeLeveled(UpgradeData& upgrade)
{
    // Listeners are told last, so they find the record marked and the badge already recomputed.
    SetDirty();
    RefreshNotification();
    onUpgradeLeveled(upgrade);
}

bool UpgradesService::TryLevelUpgrade(const UpgradeData& upgrade)
{
    const std::shared_ptr<UpgradeData> own = GetUpgrade(upgrade.GUID);
    if (!own) {
        Engine::Log::Error("Upgrade haven't been added to available upgrades!");
        return false;
    }
    // The check comes first and short-circuits, so LevelUpgrade isn't tried on an upgrade that
    // can't level. A refusal by either leaves without saving.
    if (!own->CanLevel(own->Level() + 1, allUpgrades, true) || !own->LevelUpgrade(true)) {
        Engine::Log::Info("Can't buy upgrade!");
        return false;
    }
    // A purchase is saved at once, while free levels only mark the record dirty.
    Service<ISaveService>().Save();
    return true;
}

bool UpgradesService::AddLevelsToUpgradeWithoutCharge(const UpgradeData& upgrade, int level)
{
    // Takes one step per level and passes false where a purchase passes true. A count of 0 or less
    // takes no step.
    if (const std::shared_ptr<UpgradeData> own = GetUpgrade(upgrade.GUID))
        for (int i = 0; i < level; ++i)
            own->LevelUpgrade(false);
    SetDirty();
    return true;
}

BonusContainer UpgradesService::GetBonus(EffectTarget) const
{
    // Starts from a fresh container on every call, so nothing accumulates between calls. The
    // target is ignored: the result is the same for each.
    BonusContainer bonus;
    for (const auto& upgrade : allUpgrades)
        upgrade->GetBonusContainer(bonus);
    return bonus;
}

void UpgradesService::Handler(const void*, const OnHubEnterEventArgs&)
{
    auto& wallet = Service<IResourcesService>();
    auto& level = Service<IPlayerLevelService>();
    wallet.OnDollarsChanged().Add(this, &UpgradesService::RefreshNotification);
    level.OnPlayerLevel().Add(this, &UpgradesService::RefreshNotification);
    // Dollars or level may have changed while the service wasn't listening, so the badge is
    // recomputed right away.
    RefreshNotification();
}

void UpgradesService::Handler(const void*, const OnHubExitEventArgs&)
{
    auto& wallet = Service<IResourcesService>();
    auto& level = Service<IPlayerLevelService>();
    wallet.OnDollarsChanged().Remove(this, &UpgradesService::RefreshNotification);
    level.OnPlayerLevel().Remove(this, &UpgradesService::RefreshNotification);
}

void UpgradesService::RefreshNotification()
{
    // Drops the earlier registration first, so that repeated refreshes don't register the service
    // twice.
    ConsumeNotification();
    hasNotification = std::any_of(allUpgrades.begin(), allUpgrades.end(), [this](const auto& upgrade) {
        // Makes the same CanLevel call as TryLevelUpgrade, so the badge and the purchase follow
        // one rule.
        return !upgrade->DontShowNotifications && upgrade->CanLevel(upgrade->Level() + 1, allUpgrades, true);
    });
    if (hasNotification)
        Service<INotificationService>().RegisterNotification(*this);
}

void UpgradesService::ConsumeNotification()
{
    hasNotification = false;
    Service<INotificationService>().UnregisterNotification(*this);
}

std::string UpgradesService::WriteSave()
{
    UpgradesSave save;
    for (const auto& upgrade : allUpgrades)
        if (upgrade->Level() > 0) {
            // GUID and level are pushed together to keep the indexes paired. Upgrades at level 0
            // are left out.
            save.upgradesGUIDs.push_back(upgrade->GUID);
            save.upgradeLevels.push_back(upgrade->Level());
        }
    try {
        return Engine::JsonRecord::Write(save);
    } catch (...) {
        Engine::Log::Failure("Failed to seserialize upgrades save", std::current_exception());
        throw; // an empty text would be written over what is stored
    }
}

void UpgradesService::OnLoad(const std::string& saveData)
{
    if (saveData.empty())
        return;
    UpgradesSave save;
    if (!Engine::JsonRecord::Read(saveData, save)) // raised, so that what is stored isn't written over
        throw std::runtime_error("Failed to deserialize upgrades save");
    // The shorter list decides: 3 GUIDs with 2 levels restore two upgrades. GUIDs that match no
    // upgrade are skipped.
    const size_t count = std::min(save.upgradesGUIDs.size(), save.upgradeLevels.size());
    for (size_t i = 0; i < count; ++i)
        if (const std::shared_ptr<UpgradeData> upgrade = GetUpgrade(save.upgradesGUIDs[i])) {
            // A negative level is raised to 0.
            upgrade->SetLevel(std::max(save.upgradeLevels[i], 0));
            onUpgradeLeveled(*upgrade);
        }
}

void UpgradesService::UpgradesSave::Describe(Engine::Fields& f)
{
    f("upgradesGUIDs", upgradesGUIDs)("upgradeLevels", upgradeLevels);
}

} // namespace Tovak
