/*
 * Runs a cycle of reward days with two counters, the last day unlocked and the last day claimed; a
 * day waits while the second is behind the first. Restore rebuilds the cycle from a save or starts
 * a new one. The timer unlocks the next day once enough hours have passed since the last claim,
 * and a claim moves the second counter up and gives the rewards. Unlocking past the last day
 * starts the cycle again. Listeners hear of changes through events, which are raised after the
 * counters are set.
 */
#include "game/liveops/login/DailyLoginRewardManager.h"

#include "engine/content/Fields.h"
#include "engine/content/Json.h"
#include "engine/log/Log.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/Now.h"
#include "game/items/containers/IContainerService.h"
#include "game/liveops/login/LoginRewardData.h"
#include "game/online/ISaveService.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<DailyLoginRewardManager> registration("DailyLoginRewardManager");

constexpr float CHECK_TIME_INTERVAL = 60; // seconds

bool IsContainer(const std::shared_ptr<LoginRewardData>& reward)
{
    return reward->IsContainer();
}

} // namespace

DailyLoginRewardManager::DailyLoginRewardManager()
    : WaitingRecord(Holds<DailyLoginSave>), Notifier(NotificationType::DAILY_LOGIN)
{
}

void DailyLoginRewardManager::Restore(const std::string& saveData)
{
    DailyLoginSave save;
    const bool isStored = Engine::JsonRecord::Read(saveData, save);
    if (isStored && save.DailyLoginRewardSaves.size() > DailyRewards.size())
        Engine::Log::Warning("The saved login rewards have more days than there are now");
    // A save with more days than the content has cannot be matched, so a new cycle begins. One
    // with fewer days is kept and filled up below.
    if (!isStored || save.DailyLoginRewardSaves.empty() ||
        save.DailyLoginRewardSaves.size() > DailyRewards.size())
        return InitDailyRewards();
    lastUnlockedDay = save.LastUnlockedDay;
    lastClaimedDay = save.LastClaimedDay;
    lastClaimTime =
        save.lastClaimDatetimeSimple.IsValid() ? DateTime(save.lastClaimDatetimeSimple) : DateTime();
    loginDailyRewards.clear();
    for (size_t day = 0; day < DailyRewards.size(); ++day) {
        // With 7 days saved and 9 configured, days 7 and 8 get an empty list, so RestoreDay draws
        // their random weapons afresh and reports no mismatch.
        const bool isNew = day >= save.DailyLoginRewardSaves.size(); // an update brought it
        loginDailyRewards.push_back(
            RestoreDay(DailyRewards[day], isNew ? LoginRewardListSave() : save.DailyLoginRewardSaves[day]));
    }
    if (save.notification)
        Notify();
    rewardsUpdated();
}

// Starts from fresh copies of the configured day and puts the saved weapons back by position. A
// saved entry counts only if its GUID is that of the reward now in that place; otherwise a random
// reward is drawn again and a fixed one stays as configured.
DailyLoginRewardManager::Day DailyLoginRewardManager::RestoreDay(const DailyLoginReward& configured,
                                                                 const LoginRewardListSave& saved) const
{
    Day day = configured.GetRewards();
    for (size_t i = 0; i < day.size(); ++i) {
        if (i < saved.dailyLoginRewardList.size() &&
            saved.dailyLoginRewardList[i].RewardDataGUID == day[i]->guid) {
            day[i]->Restore(saved.dailyLoginRewardList[i].RandomRewardGUID);
            continue;
        }
        if (i < saved.dailyLoginRewardList.size())
            Engine::Log::Error("Save reward missmatch in daily login rewards!");
        if (day[i]->IsRandomReward)
            day[i]->Roll();
    }
    return day;
}

void DailyLoginRewardManager::InitDailyRewards()
{
    loginDailyRewards.clear();
    for (const DailyLoginReward& configured : DailyRewards) {
        loginDailyRewards.push_back(configured.GetRewards());
        for (const auto& reward : loginDailyRewards.back())
            if (reward->IsRandomReward)
                reward->Roll();
    }
    // Day 0 is waiting at once, as -1 is less than 0, so the first reward of a cycle needs no
    // wait. Both counters are set before the events, so that listeners reading them see the new
    // cycle.
    lastClaimedDay = -1;
    lastUnlockedDay = 0;
    rewardsUpdated();
    lastUnlockedDayUpdated(lastUnlockedDay);
    lastClaimedDayUpdated(lastClaimedDay);
    Notify();
    SetDirty();
}

void DailyLoginRewardManager::StartUpdatingTime(bool update)
{
    RunTimer(update, CHECK_TIME_INTERVAL);
}

void DailyLoginRewardManager::OnTimer()
{
    // Otherwise a clock put back by two days would make the wait two days longer. This way it is
    // hoursBeforeNextReward at most.
    lastClaimTime = std::min(lastClaimTime, Now()); // the clock may have been put back
    const TimeSpan remaining = GetRemainingTimeForUnlockNext();
    unlockRemainingTimeUpdated(remaining);
    // A waiting day also reports zero time left, so it has to be ruled out here, or each tick
    // would unlock another day.
    if (!IsDayWaiting() && remaining <= TimeSpan::zero())
        UnlockNextDay();
}

// Goes below zero when the wait is over: after a claim at 10:00 with 24 hours to wait, it gives
// one hour at 9:00 the next day and minus one at 11:00.
TimeSpan DailyLoginRewardManager::GetRemainingTimeForUnlockNext() const
{
    if (IsDayWaiting())
        return TimeSpan::zero();
    return lastClaimTime + std::chrono::hours(hoursBeforeNextReward) - Now();
}

void DailyLoginRewardManager::UnlockNextDay()
{
    // With 7 days, going from 5 to 6 unlocks the last one, while going from 6 to 7 starts a new
    // cycle, which sets the counter back to 0. The event below then reports that 0.
    if (++lastUnlockedDay >= static_cast<int>(DailyRewards.size()))
        InitDailyRewards();
    SetDirty();
    unlockRemainingTimeUpdated(TimeSpan::zero());
    lastUnlockedDayUpdated(lastUnlockedDay);
    Notify();
}

// Everything is noted before anything is given, and boxes are saved together with the rest: whenever the
// game ends, the day is either claimed with all it gave, or not at all.
void DailyLoginRewardManager::ClaimCurrentRewards()
{
    // A second call for the same day stops here, once the counters are equal.
    if (!IsRestored() || !IsDayWaiting())
        return;
    ++lastClaimedDay;
    lastClaimTime = Now();
    SetDirty();
    // A list of its own, so it stays whole even if a listener starts a new cycle meanwhile.
    const Day rewards = GetRewardsOfTheDay(lastClaimedDay);
    for (const auto& reward : rewards)
        reward->Grant();
    unlockRemainingTimeUpdated(std::chrono::hours(hoursBeforeNextReward));
    lastClaimedDayUpdated(lastClaimedDay);
    if (std::any_of(rewards.begin(), rewards.end(), IsContainer))
        Service<ISaveService>().Save();
}

// Tells only whether there is room: true when the next day holds no box or a slot is empty, and
// also when there is no such day, as its list is empty. ClaimCurrentRewards does not ask this
// itself, so callers ask first.
bool DailyLoginRewardManager::CanClaimCurrentRewards() const
{
    const Day next = GetRewardsOfTheDay(lastClaimedDay + 1);
    return std::none_of(next.begin(), next.end(), IsContainer) ||
           Service<IContainerService>().HasEmptySlots();
}

std::vector<std::shared_ptr<LoginRewardData>> DailyLoginRewardManager::GetRewardsOfTheDay(int day) const
{
    if (day < 0 || day >= static_cast<int>(loginDailyRewards.size()))
        return {};
    return loginDailyRewards[static_cast<size_t>(day)];
}

// The copies keep the configured rewards unchanged when a cycle draws its weapons, so the next
// cycle starts from the content again.
std::vector<std::shared_ptr<LoginRewardData>> DailyLoginRewardManager::DailyLoginReward::GetRewards() const
{
    std::vector<std::shared_ptr<LoginRewardData>> copies;
    for (const auto& reward : rewards)
        copies.push_back(Engine::CopyOf(*reward));
    return copies;
}

std::string DailyLoginRewardManager::WriteRestored()
{
    // The values follow the order of the fields in DailyLoginSave. Both counters are int, so
    // swapping them would still compile.
    DailyLoginSave save{lastUnlockedDay, lastClaimedDay, {}, lastClaimTime, HasNotification()};
    for (const Day& day : loginDailyRewards) {
        auto& saved = save.DailyLoginRewardSaves.emplace_back().dailyLoginRewardList;
        // The order is part of the save, since RestoreDay compares the entries place by place.
        for (const auto& reward : day)
            saved.push_back({reward->guid, reward->RewardGUID});
    }
    return Engine::JsonRecord::Write(save);
}

void DailyLoginRewardManager::Describe(Engine::Fields& f)
{
    f("DailyRewards", DailyRewards)("hoursBeforeNextReward", hoursBeforeNextReward);
    // Without days, UnlockNextDay would start a new cycle each time and a claim would give
    // nothing.
    f.Check(!DailyRewards.empty(), "DailyRewards", "at least one day");
}

void DailyLoginRewardManager::DailyLoginReward::Describe(Engine::Fields& f)
{
    f("rewards", rewards);
}

void DailyLoginRewardManager::LoginRewardSave::Describe(Engine::Fields& f)
{
    f("RewardDataGUID", RewardDataGUID)("RandomRewardGUID", RandomRewardGUID);
}

void DailyLoginRewardManager::LoginRewardListSave::Describe(Engine::Fields& f)
{
    f("dailyLoginRewardList", dailyLoginRewardList);
}

void DailyLoginRewardManager::DailyLoginSave::Describe(Engine::Fields& f)
{
    f("LastUnlockedDay", LastUnlockedDay)("LastClaimedDay", LastClaimedDay);
    f("DailyLoginRewardSaves", DailyLoginRewardSaves)("lastClaimDatetimeSimple", lastClaimDatetimeSimple);
    f("notification", notification);
}

} // namespace Tovak
