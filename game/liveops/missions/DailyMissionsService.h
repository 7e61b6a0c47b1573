/*
 * Declares the service that owns the running mission sets and gives them their reset times and
 * number of missions. The configured sets serve as patterns; what is played and saved are the
 * copies that Restore makes, so before it the list is empty and look-ups find nothing.
 */
#pragma once

#include "game/core/time/ResetTime.h"
#include "game/liveops/IMissionsService.h"
#include "game/online/WaitingRecord.h"

namespace Tovak {

struct MissionAllSave;

// Plays a copy of each set of missions and renews it when its time is over.
class DailyMissionsService : public WaitingRecord, public IMissionsService
{
public:
    struct ItemDropChances
    {
        MissionPeriodicalType perdioType = MissionPeriodicalType::DAILY;
        float dropChance = 0;
        void Describe(Engine::Fields& fields);
    };
    struct DailyMissionsSave
    {
        std::vector<MissionAllSave> missionsAllDataSaves;
        void Describe(Engine::Fields& fields);
    };

    DailyMissionsService();
    void Describe(Engine::Fields& fields) override;

    // Null, with an error in the log, when no set has this mode and period.
    std::shared_ptr<MissionAllData> GetMissionAllData(MissionMode mode,
                                                      MissionPeriodicalType period) const override;
    std::vector<DropRatePair> GetActiveMissionsDropStatKeys() const override;
    // The list is a copy, but the sets in it are the live ones.
    std::vector<std::shared_ptr<MissionAllData>> GetAllMissionAllData() const override { return sets; }

    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::DAILY; }
    SaveKey Key() const override { return SaveKey::MISSION_SERVICE; }

protected:
    void Restore(const std::string& saveData) override;
    std::string WriteRestored() override;
    void OnTimer() override;

private:
    std::shared_ptr<MissionAllData> Find(MissionAllMode mode) const;
    ResetTime GetGlobalExpirationTime(MissionAllMode mode) const;
    DropRatePair& PairFor(std::vector<DropRatePair>& pairs, MissionPeriodicalType period) const;
    void OnSetChanged() { SetDirty(); }

    std::vector<std::shared_ptr<MissionAllData>> allMissionAllData;
    // A set refuses a save with another number of missions, so changing this renews the missions
    // that players are working on.
    int missionsCountPerCategory = 3;
    float updateTimesInterval = 30; // seconds
    ResetTime dailyExpireTime, weeklyExpireTime, monthlyExpireTime;
    std::vector<ItemDropChances> itemDropChances;

    std::vector<std::shared_ptr<MissionAllData>> sets; // the copies
};

} // namespace Tovak
