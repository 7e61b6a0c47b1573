/*
 * Keeps one season of the pass running: finds the season whose dates include the game's time,
 * leads the player through its missions in order and saves the progress. Run drives this, looking
 * for a season once the clock is set and again when a later check finds none in progress. A loaded
 * record goes through TakeUp, which restores it if it belongs to the current season and otherwise
 * keeps it in otherSeason. Mission events come back to OnMissionCompleted, which moves the chain
 * on, and to OnMissionChanged, which marks the record dirty.
 */
#include "game/liveops/pass/TumbraPassService.h"

#include "engine/content/Fields.h"
#include "engine/content/Json.h"
#include "engine/log/Log.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/Now.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/liveops/pass/TumbraPassMissionData.h"
#include "game/liveops/pass/TumbraPassSave.h"
#include "game/liveops/pass/TumbraPassSeasonData.h"

namespace Tovak {

namespace {

// An ended season can stay in currentSeason for up to 15 minutes, so code that needs a running one
// asks IsInProgress, which compares the dates itself.
constexpr float CHECK_SEASON_DATE_INTERVAL = 900; // seconds of real time

bool IsRunning(const TumbraPassSeasonData& season)
{
    const DateTime now = Now();
    return season.StartDate() <= now && now <= season.EndDate();
}

} // namespace

TumbraPassService::TumbraPassService(Seasons availableSeasons)
    : Notifier(NotificationType::TUMBRA_PASS), availableSeasons(std::move(availableSeasons)),
      routinesHandler(CoroutinesHandler::Create("Tumbra pass"))
{
    routinesHandler->StartRoutine(Run());
}

TumbraPassService::~TumbraPassService()
{
    // Run works on this object between its waits, so its routine must not outlive it.
    if (routinesHandler)
        routinesHandler->Dispose();
}

Engine::Routine TumbraPassService::Run()
{
    co_await Engine::NextFrame(); // the services that missions need are registered by then
    const auto isClockSet = [] { return Service<ITimeService>().IsInited(); };
    co_await Engine::Until(isClockSet);
    SetCurrentSeason();
    while (true) {
        seasonTimeUpdated(RemainingTime());
        co_await Engine::RealSeconds(CHECK_SEASON_DATE_INTERVAL);
        if (!IsInProgress())
            SetCurrentSeason();
    }
}

void TumbraPassService::SetCurrentSeason()
{
    if (currentMission)
        ListenTo(*currentMission, false);
    currentMission = nullptr;
    if (currentSeason) {
        // Must come before the resets below: WriteSave reads the season, index, golden pass flag
        // and notification that they clear.
        otherSeason = WriteSave();
        currentSeason->Dispose();
    }
    currentSeason = nullptr;
    hasUnlockedGoldenPass = false;
    currentMissionIndex = 0;
    SetDirty();
    ConsumeNotification();
    // Where seasons overlap, the one listed first wins.
    const auto season = std::find_if(availableSeasons.begin(), availableSeasons.end(),
                                     [](const auto& available) { return IsRunning(*available); });
    if (season == availableSeasons.end())
        Engine::Log::Info("No Season available!");
    else {
        currentSeason = Engine::CopyOf(**season);
        currentSeason->Init();
        // Claims are listened to on all missions, as a reward may be claimed after the chain has
        // moved on; progress is followed on the current mission only.
        for (const auto& mission : currentSeason->GetAllMissions()) {
            mission->Init();
            mission->OnMissionFreeClaimed.Add(this, &TumbraPassService::OnMissionChanged);
            mission->OnMissionGoldenClaimed.Add(this, &TumbraPassService::OnMissionChanged);
        }
        SetCurrentMission(0);
    }
    isInited = true;
    // Takes up a record that was loaded before there was a season, or the one just written for the
    // old season. Listeners of newSeason thus find the progress restored; they get null if no
    // season runs.
    TakeUp(std::exchange(otherSeason, {}));
    newSeason(currentSeason);
}

void TumbraPassService::OnLoad(const std::string& saveData)
{
    TumbraPassSave save;
    if (!saveData.empty())
        Read(saveData, save);
    if (isInited)
        TakeUp(saveData);
    else
        otherSeason = saveData;
}

// Keeps at most one other season. If B holds A's record when C starts, A is dropped and B stays;
// if A starts again instead, A is restored and B becomes the other one.
void TumbraPassService::TakeUp(const std::string& saveData)
{
    TumbraPassSave save, before;
    if (!currentSeason) {
        otherSeason = saveData;
        return;
    }
    if (!Engine::JsonRecord::Read(saveData, save))
        return;
    otherSeason = std::exchange(save.otherSeason, {});
    if (save.seasonId == currentSeason->SeasonId)
        return Restore(save);
    if (Engine::JsonRecord::Read(otherSeason, before) && before.seasonId == currentSeason->SeasonId)
        Restore(before);
    // The inner record was moved out of save above, so records do not nest deeper with each change
    // of season.
    otherSeason = Engine::JsonRecord::Write(save);
}

void TumbraPassService::Restore(const TumbraPassSave& save)
{
    hasUnlockedGoldenPass = save.hasUnlockedGoldenPass;
    if (save.missionSavesList.empty())
        return;
    // Matched by GUID, so missions may be added, removed or reordered between saves. A saved
    // mission that the season no longer has is skipped.
    for (const TumbraPassMissionSave& saved : save.missionSavesList)
        if (const auto mission = currentSeason->GetMissionDataFromGUID(saved.GUID))
            mission->LoadMissionData(saved.IsUnlocked, saved.IsCompleted, saved.IsFreeRewardClaimed,
                                     saved.IsGoldenRewardClaimed, saved.CurrentProgress);
    if (save.notification)
        Notify();
    SetCurrentMission(save.currentMissionIndex);
    const int last = static_cast<int>(currentSeason->GetAllMissions().size()) - 1;
    // For example, a save made at the completed last mission, index 4 of 5, moves on to index 5
    // once the season has 7.
    while (currentMission->IsCompleted() && currentMissionIndex < last) // an update made the chain longer
        SetCurrentMission(currentMissionIndex + 1);
}

void TumbraPassService::SetCurrentMission(int index)
{
    const auto& missions = currentSeason->GetAllMissions();
    // An index outside the chain changes nothing, so a saved one that no longer fits leaves the
    // mission set before.
    if (index < 0 || index >= static_cast<int>(missions.size()))
        return;
    if (currentMission)
        ListenTo(*currentMission, false);
    currentMissionIndex = index;
    currentMission = missions[static_cast<size_t>(index)];
    // Listening starts before the unlock, so that an OnMissionUnlocked raised by it marks the
    // record dirty.
    ListenTo(*currentMission, true);
    currentMission->UnlockMission();
}

void TumbraPassService::ListenTo(TumbraPassMissionData& mission, bool listen)
{
    if (listen) {
        mission.OnCompleted.Add(this, &TumbraPassService::OnMissionCompleted);
        mission.OnMissionUnlocked.Add(this, &TumbraPassService::OnMissionChanged);
        mission.OnMissionProgressUpdated.Add(this, &TumbraPassService::OnMissionChanged);
    } else {
        mission.OnCompleted.Remove(this, &TumbraPassService::OnMissionCompleted);
        mission.OnMissionUnlocked.Remove(this, &TumbraPassService::OnMissionChanged);
        mission.OnMissionProgressUpdated.Remove(this, &TumbraPassService::OnMissionChanged);
    }
}

void TumbraPassService::OnMissionCompleted()
{
    if (!IsInProgress())
        return;
    // With 5 missions, completing index 3 moves on to 4, while index 4 stays current. The event
    // below is raised in both cases.
    if (currentMissionIndex + 1 < static_cast<int>(currentSeason->GetAllMissions().size())) {
        Notify();
        SetDirty();
        SetCurrentMission(currentMissionIndex + 1);
    }
    missionCompleted();
}

bool TumbraPassService::IsInProgress() const
{
    return currentSeason && IsRunning(*currentSeason);
}

bool TumbraPassService::CanBuyGoldenPass() const
{
    return GoldenPassIsAvailable() &&
           Service<IResourcesService>().HasEnoughGems(currentSeason->GoldenPassCost);
}

bool TumbraPassService::BuyCurrentSeasonGoldenPass()
{
    // Availability is tested first: it keeps a second purchase from taking gems and ensures that
    // there is a season to read the cost from.
    if (!GoldenPassIsAvailable() ||
        !Service<IResourcesService>().TryPayWithGems(currentSeason->GoldenPassCost))
        return false;
    ActivateGoldenPass();
    return true;
}

void TumbraPassService::ActivateGoldenPass()
{
    if (!IsInProgress())
        return;
    SetDirty();
    hasUnlockedGoldenPass = true;
    goldenActivated();
}

void TumbraPassService::FinishCurrentMission()
{
    if (!IsInProgress())
        return;
    SetDirty();
    // Adds the whole requirement, not just what is left: at 70 of 100, another 100 is added.
    currentMission->AddProgress(static_cast<uint32_t>(currentMission->MissionRequirement));
}

int TumbraPassService::GetCurrentGoldPassCost() const
{
    return currentSeason ? currentSeason->GoldenPassCost : 0;
}

DateTime TumbraPassService::StartDate() const
{
    return currentSeason ? currentSeason->StartDate() : DateTime();
}

DateTime TumbraPassService::EndDate() const
{
    return currentSeason ? currentSeason->EndDate() : DateTime();
}

TimeSpan TumbraPassService::RemainingTime() const
{
    // Negative between the end of a season and the next check: five minutes after the end it is
    // minus five minutes.
    return currentSeason ? EndDate() - Now() : TimeSpan::zero();
}

std::string TumbraPassService::WriteSave()
{
    if (!currentSeason)
        return otherSeason;
    // The values are matched to the fields by position, so their order has to follow the
    // declaration of TumbraPassSave.
    TumbraPassSave save{currentSeason->SeasonId, hasUnlockedGoldenPass, {},
                        currentMissionIndex,     HasNotification(),     otherSeason};
    for (const auto& mission : currentSeason->GetAllMissions())
        save.missionSavesList.push_back(mission->GetSaveData());
    return Engine::JsonRecord::Write(save);
}

void TumbraPassSave::Describe(Engine::Fields& f)
{
    f("seasonId", seasonId)("hasUnlockedGoldenPass", hasUnlockedGoldenPass);
    f("missionSavesList", missionSavesList)("currentMissionIndex", currentMissionIndex);
    f("notification", notification)("otherSeason", otherSeason);
}

} // namespace Tovak
