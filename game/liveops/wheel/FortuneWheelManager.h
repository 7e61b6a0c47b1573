#pragma once

#include "game/core/badges/Notifier.h"
#include "game/core/time/DateTimeSimple.h"
#include "game/core/time/ResetTime.h"
#include "game/liveops/IFortuneWheelService.h"
#include "game/online/WaitingRecord.h"

namespace Tovak {

class FortuneWheelData;

// Keeps the wheel's segments and the time until its next spin.
class FortuneWheelManager : public WaitingRecord, public IFortuneWheelService, public Notifier
{
public:
    struct FortuneWheelSave
    {
        std::vector<uint16_t> rewardsGUIDS; // 0 for what is no item
        DateTimeSimple nextSpinTime, nextResetTime;
        bool notification = false;
        int wonSegment = -1; // of the prize that waits; -1 for none
        uint16_t wonItem = 0;
        bool isPrizeDoubled = false;
        void Describe(Engine::Fields& fields);
    };

    FortuneWheelManager();
    void Describe(Engine::Fields& fields) override;

    void SpinStarted() override { StartUpdatingTimer(false); }
    void SpinFinished() override;
    const std::shared_ptr<Reward>& Prize() const override { return prize; }
    bool IsPrizeDoubled() const override { return isPrizeDoubled; }
    void Win(int index) override;
    void DoublePrize() override;
    void ClaimPrize() override;
    void TimerReset(int amount) override;
    float GetRemainingTime() const override;
    Engine::Event<float>& OnTimerUpdated() override { return timerUpdated; }
    const std::vector<std::shared_ptr<Reward>>& GetRewards() const override { return rewards; }
    std::shared_ptr<Reward> GetRewardCopy(int index) const override;
    Engine::Event<const std::vector<std::shared_ptr<Reward>>&>& OnRewardsUpdated() override
    {
        return rewardsUpdated;
    }
    void StartUpdatingTimer(bool startTimer) override;
    void InitNextSpinTime(DateTime time) { nextSpinTime = time; }
    void UpdateNextSpinTimeToCurrentTime(DateTime time); // the spin of that time needs no news
    void SetNextResetTime(DateTime time);                // to the first reset after it

    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::DAILY; }
    SaveKey Key() const override { return SaveKey::WHEEL; }

protected:
    void Restore(const std::string& saveData) override;
    std::string WriteRestored() override;
    void OnTimer() override;

private:
    void InitFortuneWheelRewards();
    void RestorePrize(const FortuneWheelSave& save);

    ResetTime resetResetTime; // when the segments are drawn anew
    int hoursBeforeNextSpin = 12;
    int resetGemsCost = 15;
    std::vector<std::shared_ptr<FortuneWheelData>> rewardGenerators;

    std::vector<std::shared_ptr<Reward>> rewards;
    std::shared_ptr<Reward> prize;
    int wonSegment = -1;
    bool isPrizeDoubled = false;
    DateTime nextSpinTime, nextResetTime;
    bool hasNotified = false; // of the spin that is ready, or the player knows of it anyway
    Engine::Event<float> timerUpdated;
    Engine::Event<const std::vector<std::shared_ptr<Reward>>&> rewardsUpdated;
};

} // namespace Tovak
