/*
 * Declares the daily reward cycle, the records it is saved in and the events that tell listeners
 * of its progress. The save mirrors the cycle: a list of days, each a list of rewards, next to the
 * two counters and the time of the last claim. StartUpdatingTime switches the timer that counts
 * down and unlocks days.
 */
#pragma once

#include "game/core/badges/Notifier.h"
#include "game/core/time/DateTimeSimple.h"
#include "game/liveops/IDailyLoginRewardsService.h"
#include "game/online/WaitingRecord.h"

namespace Tovak {

// Plays the configured days in a cycle. Random weapons are drawn when the cycle begins, so that the
// player sees what is coming.
class DailyLoginRewardManager : public WaitingRecord, public IDailyLoginRewardsService, public Notifier
{
public:
    struct DailyLoginReward
    {
        std::vector<std::shared_ptr<LoginRewardData>> rewards;
        std::vector<std::shared_ptr<LoginRewardData>> GetRewards() const; // copies
        void Describe(Engine::Fields& fields);
    };
    struct LoginRewardSave
    {
        // The first says which reward stood in this place, the second which weapon it held, 0 for
        // none.
        uint16_t RewardDataGUID = 0, RandomRewardGUID = 0;
        void Describe(Engine::Fields& fields);
    };
    struct LoginRewardListSave
    {
        std::vector<LoginRewardSave> dailyLoginRewardList;
        void Describe(Engine::Fields& fields);
    };
    struct DailyLoginSave
    {
        // Days count from 0, so -1 means that none of this cycle has been claimed.
        int LastUnlockedDay = 0, LastClaimedDay = -1;
        std::vector<LoginRewardListSave> DailyLoginRewardSaves;
        DateTimeSimple lastClaimDatetimeSimple;
        bool notification = false;
        void Describe(Engine::Fields& fields);
    };

    DailyLoginRewardManager();
    void Describe(Engine::Fields& fields) override;

    int LastUnlockedDay() const override { return lastUnlockedDay; }
    int LastClaimedDay() const override { return lastClaimedDay; }
    TimeSpan GetRemainingTimeForUnlockNext() const override;
    Engine::Event<>& OnRewardsUpdated() override { return rewardsUpdated; }
    Engine::Event<int>& OnLastClaimedDayUpdated() override { return lastClaimedDayUpdated; }
    Engine::Event<int>& OnLastUnlockedDayUpdated() override { return lastUnlockedDayUpdated; }
    Engine::Event<TimeSpan>& OnUnlockRemainingTimeUpdated() override { return unlockRemainingTimeUpdated; }
    // Empty for a day outside the cycle. The rewards are the cycle's own objects and not copies.
    std::vector<std::shared_ptr<LoginRewardData>> GetRewardsOfTheDay(int day) const override;
    void ClaimCurrentRewards() override;
    bool CanClaimCurrentRewards() const override;
    void StartUpdatingTime(bool update) override;

    // Drops the running cycle with its drawn weapons. It leaves lastClaimTime alone, which does
    // not count while a day waits.
    void InitDailyRewards(); // a new cycle

    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::DAILY; }
    SaveKey Key() const override { return SaveKey::DAILY_LOGIN; }

protected:
    void Restore(const std::string& saveData) override;
    std::string WriteRestored() override;
    void OnTimer() override;

private:
    using Day = std::vector<std::shared_ptr<LoginRewardData>>;

    // While this holds, no further day is unlocked: with day 2 unlocked and day 1 claimed, day 2
    // has to be claimed first.
    bool IsDayWaiting() const { return lastClaimedDay < lastUnlockedDay; }
    Day RestoreDay(const DailyLoginReward& configured, const LoginRewardListSave& saved) const;
    void UnlockNextDay();

    std::vector<DailyLoginReward> DailyRewards;
    int hoursBeforeNextReward = 24;

    std::vector<Day> loginDailyRewards; // of this cycle
    int lastUnlockedDay = 0, lastClaimedDay = -1;
    // The wait runs from here and not from the time of unlocking, so a late claim also puts off
    // the next day.
    DateTime lastClaimTime;
    Engine::Event<> rewardsUpdated;
    Engine::Event<int> lastClaimedDayUpdated, lastUnlockedDayUpdated;
    Engine::Event<TimeSpan> unlockRemainingTimeUpdated;
};

} // namespace Tovak
