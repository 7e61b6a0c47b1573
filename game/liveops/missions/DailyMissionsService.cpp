/*
 * Keeps the running sets of missions: it copies each configured set, starts the copy from its part
 * of the save or anew, and lets each one check its own expiry on a timer. The sets draw their
 * missions and follow progress and claims themselves; they report changes through OnIsDirty, which
 * marks the whole service for saving. For other code, the service finds a set by mode and period
 * and collects what enemies may drop for the open missions.
 */
#include "game/liveops/missions/DailyMissionsService.h"

#include "engine/content/Fields.h"
#include "engine/content/Json.h"
#include "engine/log/Log.h"
#include "game/core/utils/IListExtensions.h"
#include "game/liveops/missions/CampaignMissions.h"
#include "game/liveops/missions/MissionAllData.h"
#include "game/liveops/missions/MissionAllSave.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<DailyMissionsService> registration("DailyMissionsService");
}

DailyMissionsService::DailyMissionsService() : WaitingRecord(Holds<DailyMissionsSave>) {}

void DailyMissionsService::Restore(const std::string& saveData)
{
    DailyMissionsSave save;
    Engine::JsonRecord::Read(saveData, save); // or nothing
    // A second Restore replaces the sets and does not add to them.
    sets.clear();
    for (const auto& original : allMissionAllData) {
        sets.push_back(Engine::CopyOf(*original));
        // Hooked up before Init, because a set that draws new missions there reports it through
        // this event, and the draw has to be saved.
        sets.back()->OnIsDirty.Add(this, &DailyMissionsService::OnSetChanged);
    }
    for (const auto& set : sets) {
        // Matched by mode and not by position, so the sets may change places in the content. A set
        // without an entry gets null and draws new missions.
        const auto saved = std::find_if(save.missionsAllDataSaves.begin(), save.missionsAllDataSaves.end(),
                                        [&set](const MissionAllSave& entry) {
                                            return entry.mode == static_cast<int>(set->MissionsMode);
                                        });
        // The pointer leads into the local save, which is gone after Restore, so a set must copy
        // what it wants to keep.
        set->Init(GetGlobalExpirationTime(set->MissionsMode), missionsCountPerCategory,
                  saved == save.missionsAllDataSaves.end() ? nullptr : &*saved);
    }
    RunTimer(true, updateTimesInterval);
}

void DailyMissionsService::OnTimer()
{
    for (const auto& set : sets)
        set->UpdateTimer();
}

// Single player and online sets of the same period share a reset time. The daily modes land in the
// default.
ResetTime DailyMissionsService::GetGlobalExpirationTime(MissionAllMode mode) const
{
    switch (mode) {
    case MissionAllMode::SINGLEPLAYER_WEEKLY:
    case MissionAllMode::ONLINE_WEEKLY:
        return weeklyExpireTime;
    case MissionAllMode::SINGLEPLAYER_MONTHLY:
    case MissionAllMode::ONLINE_MONTHLY:
        return monthlyExpireTime;
    default:
        return dailyExpireTime;
    }
}

std::shared_ptr<MissionAllData> DailyMissionsService::GetMissionAllData(MissionMode mode,
                                                                        MissionPeriodicalType period) const
{
    // Counts on MissionAllMode listing daily, weekly and monthly in a row for each mode: ONLINE
    // with WEEKLY is ONLINE_DAILY plus 1.
    const auto first =
        mode == MissionMode::ONLINE ? MissionAllMode::ONLINE_DAILY : MissionAllMode::SINGLEPLAYER_DAILY;
    const auto set = Find(static_cast<MissionAllMode>(static_cast<int>(first) + static_cast<int>(period)));
    if (!set)
        Engine::Log::Error("FAiled to find missions all data! for mode " + std::string(Engine::NameOf(mode)) +
                           " and period " + std::string(Engine::NameOf(period)));
    return set;
}

std::shared_ptr<MissionAllData> DailyMissionsService::Find(MissionAllMode mode) const
{
    return Multiplayer::IListExtensions::Find(
        sets, [mode](const std::shared_ptr<MissionAllData>& set) { return set->MissionsMode == mode; });
}

// Goes through the uncompleted drop missions of the sets. Those of the same period share one pair,
// whether online or not, and a key that two of them want is listed once. A period with no such
// mission gets no pair.
std::vector<DropRatePair> DailyMissionsService::GetActiveMissionsDropStatKeys() const
{
    std::vector<DropRatePair> pairs;
    for (const auto& set : sets)
        for (const auto& mission : set->CurrentMissions())
            if (!mission->IsCompleted() && dynamic_cast<const CollectDropMissionData*>(mission.get()))
                Multiplayer::IListExtensions::AddUnique(PairFor(pairs, set->PeriodType).statKeys,
                                                        mission->targetStatKey);
    return pairs;
}

// The reference points into pairs and holds only until the next call, which may add an element and
// move the others. The caller therefore uses it at once.
DropRatePair& DailyMissionsService::PairFor(std::vector<DropRatePair>& pairs,
                                            MissionPeriodicalType period) const
{
    const auto isOfPeriod = [period](const auto& entry) { return entry.perdioType == period; };
    const auto known = std::find_if(pairs.begin(), pairs.end(), isOfPeriod);
    if (known != pairs.end())
        return *known;
    const auto chance = std::find_if(itemDropChances.begin(), itemDropChances.end(), isOfPeriod);
    // A period without a configured chance gets 0, but its keys are still listed.
    pairs.push_back({period, chance == itemDropChances.end() ? 0 : chance->dropChance, {}});
    return pairs.back();
}

std::string DailyMissionsService::WriteRestored()
{
    DailyMissionsSave save;
    for (const auto& set : sets)
        save.missionsAllDataSaves.push_back(set->GetSaveData());
    return Engine::JsonRecord::Write(save);
}

void DailyMissionsService::Describe(Engine::Fields& f)
{
    f("allMissionAllData", allMissionAllData)("missionsCountPerCategory", missionsCountPerCategory);
    f("updateTimesInterval", updateTimesInterval)("dailyExpireTime", dailyExpireTime);
    f("weeklyExpireTime", weeklyExpireTime)("monthlyExpireTime", monthlyExpireTime);
    f("itemDropChances", itemDropChances);
    f.Check(updateTimesInterval > 0, "updateTimesInterval", "more than 0 seconds");
    // A set draws fewer missions when its pool runs out, but takes up a save only with the exact
    // number. With 3 wanted and 2 in the pool, the 2 saved ones would be refused and drawn anew at
    // each Restore.
    for (const auto& set : allMissionAllData)
        f.Check(set->AllMissions.size() >= static_cast<size_t>(missionsCountPerCategory),
                "missionsCountPerCategory", "no more missions than each set can draw from");
}

void DailyMissionsService::ItemDropChances::Describe(Engine::Fields& f)
{
    f("perdioType", perdioType)("dropChance", dropChance);
}

void DailyMissionsService::DailyMissionsSave::Describe(Engine::Fields& f)
{
    f("missionsAllDataSaves", missionsAllDataSaves);
}

} // namespace Tovak
