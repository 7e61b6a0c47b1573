#pragma once

#include "game/core/stats/IStatsService.h"
#include "game/core/stats/StatType.h"
#include "game/online/SaveRegistration.h"
#include "game/online/SavedRecord.h"

#include <map>

namespace Engine {
class Fields;
}

namespace Tovak {

// The counters as the save keeps them.
class StatsService : public IStatsService, public SavedRecord
{
public:
    struct StatsSave // entry i of one list belongs to entry i of the other
    {
        std::vector<int> statKeys;
        std::vector<uint32_t> statCounts;
        void Describe(Engine::Fields& fields);
    };

    StatsService();

    void ResetAllStats() override;
    void Report(StatKey key, uint32_t count, bool force = false) override;
    void ReportWeaponTypeEnemyKill(WeaponSubType weaponType, uint32_t count) override;
    void ReportWeaponTypeBossKill(WeaponSubType weaponType, uint32_t count) override;
    void ReportWeaponTypeOnlineKill(WeaponSubType weaponType, uint32_t count) override;
    uint32_t GetCount(StatKey key) const override;

    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::GENERAL; }
    SaveKey Key() const override { return SaveKey::STATS; }
    void OnLoad(const std::string& saveData) override;

protected:
    Changed* TotalChanged(StatKey key, bool make) override;
    Changed* ValueChanged(StatKey key, bool make) override;
    std::string WriteSave() override;

private:
    struct Stat
    {
        StatType Type = StatType::COUNT;
        uint32_t Count = 0;
        bool isSet = false;         // something was reported
        Changed OnStatUpdated;      // with the new count
        Changed OnStatUpdatedValue; // with what was reported
        bool Apply(uint32_t value); // whether it changed
    };
    Stat* Find(StatKey key, bool make);
    bool IsCounting() const;

    std::map<StatKey, Stat> stats;
    SaveRegistration record{"Stats", *this};
};

} // namespace Tovak
