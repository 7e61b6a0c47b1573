/*
 * Runs one mission of the season pass from locked through unlocked and completed to claimed.
 * Unlocking starts listening to the stat, reports go through OnStat to AddProgress, and completion
 * stops the listening and opens both rewards to claiming, the golden one only with the golden
 * pass. LoadMissionData sets the state directly, without raising events.
 */
#include "game/liveops/pass/TumbraPassMissionData.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/liveops/ITumbraPassService.h"
#include "game/liveops/pass/TumbraPassSave.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<TumbraPassMissionData> registration("TumbraPassMissionData");
}

void TumbraPassMissionData::Init()
{
    // Back to a locked mission with no progress; this also ends a running subscription before the
    // listeners are cleared.
    LoadMissionData(false, false, false, false, 0);
    OnMissionProgressUpdated.Clear();
    OnMissionUnlocked.Clear();
    OnCompleted.Clear();
    OnMissionFreeClaimed.Clear();
    OnMissionGoldenClaimed.Clear();
}

void TumbraPassMissionData::UnlockMission()
{
    // A mission that is already completed is unlocked without listening, yet the event is still
    // raised.
    Listen(!isCompleted);
    isUnlocked = true;
    OnMissionUnlocked();
}

void TumbraPassMissionData::Listen(bool listen)
{
    // Asking for the state it is already in does nothing, so repeated calls neither subscribe
    // twice nor unsubscribe twice.
    if (std::exchange(isListening, listen) == listen)
        return;
    auto& stats = Service<IStatsService>();
    if (listen)
        stats.SubscribeToStatChangedWithChangedValue(targetStatKey, this, &TumbraPassMissionData::OnStat);
    else
        stats.UnsubscribeToStatChanged(targetStatKey, this, &TumbraPassMissionData::OnStat);
}

void TumbraPassMissionData::OnStat(StatKey, uint32_t amount)
{
    if (isListening)
        AddProgress(amount);
}

void TumbraPassMissionData::AddProgress(uint32_t amount)
{
    if (!isUnlocked || isCompleted)
        return;
    const auto requirement = static_cast<uint32_t>(MissionRequirement);
    // The min keeps the unsigned subtraction from wrapping if loaded progress exceeds the
    // requirement; missing is then 0.
    const uint32_t missing = requirement - std::min(currentProgress, requirement);
    isCompleted = amount >= missing;
    // With 7 of 10, an amount of 5 covers the missing 3 and progress stops at 10, while 2 gives 9.
    // Comparing with what is missing, not with a sum, also avoids overflow for huge amounts.
    currentProgress = isCompleted ? requirement : currentProgress + amount;
    OnMissionProgressUpdated();
    if (!isCompleted)
        return;
    // Listeners hear of the progress first and of completion second, with isCompleted already set
    // for both.
    OnCompleted();
    Listen(false);
}

void TumbraPassMissionData::ClaimFreeReward()
{
    if (!isCompleted || std::exchange(isFreeRewardClaimed, true))
        return;
    FreeReward.GrantReward();
    OnMissionFreeClaimed();
}

void TumbraPassMissionData::ClaimGoldenReward()
{
    // The exchange stands last: a claim without the golden pass leaves the flag down, so the
    // reward can be claimed once the pass is unlocked.
    if (!isCompleted || !Service<ITumbraPassService>().HasUnlockedGoldenPass() ||
        std::exchange(isGoldenRewardClaimed, true))
        return;
    GoldenReward.GrantReward();
    OnMissionGoldenClaimed();
}

TumbraPassMissionSave TumbraPassMissionData::GetSaveData() const
{
    // The values must follow the order in which TumbraPassMissionSave declares its fields.
    return {GUID, isUnlocked, isCompleted, isFreeRewardClaimed, isGoldenRewardClaimed, currentProgress};
}

void TumbraPassMissionData::LoadMissionData(bool unlocked, bool completed, bool freeClaimed,
                                            bool goldenClaimed, uint32_t progress)
{
    isUnlocked = unlocked;
    isCompleted = completed;
    isFreeRewardClaimed = freeClaimed;
    isGoldenRewardClaimed = goldenClaimed;
    currentProgress = progress;
    // Listening is only ended here; for a mission loaded as unlocked and unfinished, it is
    // UnlockMission that starts it.
    if (isCompleted || !isUnlocked)
        Listen(false);
}

void TumbraPassMissionData::Dispose()
{
    Listen(false);
}

void TumbraPassMissionData::OnEnabled()
{
    if (GUID.empty())
        GUID = Name();
}

void TumbraPassMissionData::Describe(Engine::Fields& f)
{
    f("GUID", GUID)("Description", Description)("LocalizedDescription", LocalizedDescription);
    f("targetStatKey", targetStatKey)("MissionRequirement", MissionRequirement)("FreeReward", FreeReward);
    f("GoldenReward", GoldenReward);
    f.Check(targetStatKey != StatKey::NONE, "targetStatKey", "a counter");
    f.Check(MissionRequirement > 0, "MissionRequirement", "at least 1");
}

void MissionReward::Describe(Engine::Fields& f)
{
    f("RewardType", RewardType)("RewardCount", RewardCount)("RewardFrame", RewardFrame);
    f.Check(RewardCount > 0, "RewardCount", "at least 1");
}

void TumbraPassMissionSave::Describe(Engine::Fields& f)
{
    f("GUID", GUID)("IsUnlocked", IsUnlocked)("IsCompleted", IsCompleted);
    f("IsFreeRewardClaimed", IsFreeRewardClaimed)("IsGoldenRewardClaimed", IsGoldenRewardClaimed);
    f("CurrentProgress", CurrentProgress);
}

} // namespace Tovak
