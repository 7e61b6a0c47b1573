/*
 * Runs a prize wheel that waits some hours between spins and draws its segments anew at set reset
 * times. Win copies the prize out of the drawn rewards and restarts the wait, DoublePrize may
 * double it once, and ClaimPrize hands it out; until then it waits in the save. OnTimer watches
 * both times, tells listeners how long is left and notifies once when a spin is ready.
 * WriteRestored and Restore carry times, segments and prize over a restart.
 */
#include "game/liveops/wheel/FortuneWheelManager.h"

#include "engine/content/Fields.h"
#include "engine/content/Json.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/DateTimeUtils.h"
#include "game/core/time/Now.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/data/ItemData.h"
#include "game/items/rewards/Reward.h"
#include "game/liveops/wheel/FortuneWheelData.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<FortuneWheelManager> registration("FortuneWheelManager");

} // namespace

FortuneWheelManager::FortuneWheelManager()
    : WaitingRecord(Holds<FortuneWheelSave>), Notifier(NotificationType::FORTUNE_WHEEL)
{
}

void FortuneWheelManager::Restore(const std::string& saveData)
{
    FortuneWheelSave save;
    // A record that can't be read or lacks either time counts as no save: the spin is ready at
    // once.
    const bool isStored = Engine::JsonRecord::Read(saveData, save) && save.nextSpinTime.IsValid() &&
                          save.nextResetTime.IsValid();
    if (!isStored) {
        nextResetTime = DateTimeUtils::GetExpirationTime(resetResetTime, Now());
        nextSpinTime = Now();
        return InitFortuneWheelRewards();
    }
    nextResetTime = save.nextResetTime;
    nextSpinTime = save.nextSpinTime;
    // Saved guids belong to the generators by position, so a list of another length, say 6 for 8
    // generators, can't be matched and the segments are drawn anew.
    if (save.rewardsGUIDS.size() == rewardGenerators.size()) {
        rewards.clear();
        for (size_t i = 0; i < rewardGenerators.size(); ++i)
            rewards.push_back(rewardGenerators[i]->GetReward(save.rewardsGUIDS[i]));
        rewardsUpdated(rewards);
    } else
        InitFortuneWheelRewards();
    // May redraw the segments if their reset has passed meanwhile. The prize isn't touched by
    // that, as RestorePrize makes it from the generator and the saved guid, not from rewards.
    OnTimer();
    RestorePrize(save);
    if (save.notification || prize) {
        // Set so that the next OnTimer doesn't call Notify for the same spin.
        hasNotified = true;
        Notify();
    }
}

void FortuneWheelManager::RestorePrize(const FortuneWheelSave& save)
{
    if (save.wonSegment < 0 || save.wonSegment >= static_cast<int>(rewardGenerators.size()))
        return;
    const auto won = rewardGenerators[static_cast<size_t>(save.wonSegment)]->GetReward(save.wonItem);
    if (!won)
        return;
    // A copy, since doubling changes the amount in place. The save holds the flag and not the
    // amount, so a doubled prize has to be doubled again here.
    prize = won->GetDeepCopy();
    wonSegment = save.wonSegment;
    isPrizeDoubled = save.isPrizeDoubled;
    if (isPrizeDoubled)
        prize->MultiplyAmount(2);
}

void FortuneWheelManager::InitFortuneWheelRewards()
{
    SetDirty();
    rewards.clear();
    for (const auto& generator : rewardGenerators)
        rewards.push_back(generator->GetReward(0));
    rewardsUpdated(rewards);
}

void FortuneWheelManager::StartUpdatingTimer(bool startTimer)
{
    RunTimer(startTimer);
}

void FortuneWheelManager::OnTimer()
{
    // Never further away than from now on, should the clock have been put back.
    nextSpinTime = std::min(nextSpinTime, Now() + std::chrono::hours(hoursBeforeNextSpin));
    nextResetTime = std::min(nextResetTime, DateTimeUtils::GetExpirationTime(resetResetTime, Now()));
    const float minutes = GetRemainingTime();
    timerUpdated(minutes);
    // The flag is only touched once no time is left, as the first test stops the second. Later
    // calls stay quiet until SpinFinished clears it.
    if (minutes <= 0 && !std::exchange(hasNotified, true))
        Notify();
    if (nextResetTime <= Now()) {
        SetNextResetTime(Now());
        InitFortuneWheelRewards();
    }
}

float FortuneWheelManager::GetRemainingTime() const
{
    // In minutes, so 5400 seconds give 90; a time already past gives 0.
    return std::max(0.0f, static_cast<float>(TotalSeconds(nextSpinTime - Now()) / 60));
}

void FortuneWheelManager::SpinFinished()
{
    // Replaces the time set by Win, so the wait counts from the end of the turn. It must be set
    // before the timer starts, or a time already past would notify at once.
    nextSpinTime = Now() + std::chrono::hours(hoursBeforeNextSpin);
    hasNotified = false;
    SetDirty();
    StartUpdatingTimer(true); // looks at the time at once
}

// The spin is used up with it: whoever ends the game while the wheel still turns finds his prize.
void FortuneWheelManager::Win(int index)
{
    // An index outside the drawn rewards throws here, before a field has changed. A segment
    // without a reward leaves wonSegment at -1, yet the wait starts all the same.
    prize = GetRewardCopy(index);
    wonSegment = prize ? index : -1;
    isPrizeDoubled = false;
    nextSpinTime = Now() + std::chrono::hours(hoursBeforeNextSpin);
    SetDirty();
}

void FortuneWheelManager::DoublePrize()
{
    if (!prize || std::exchange(isPrizeDoubled, true))
        return;
    prize->MultiplyAmount(2);
    SetDirty();
}

// A box saves while it is opened, so the prize is gone by then.
void FortuneWheelManager::ClaimPrize()
{
    const auto claimed = std::exchange(prize, nullptr);
    if (!claimed)
        return;
    // isPrizeDoubled keeps its value: the next Win clears it, and RestorePrize returns before
    // reading it when the segment is -1.
    wonSegment = -1;
    SetDirty();
    claimed->GrantReward();
}

void FortuneWheelManager::TimerReset(int amount)
{
    auto& wallet = Service<IResourcesService>();
    if (GetRemainingTime() <= 0 || !wallet.HasEnoughGems(amount) || !wallet.TryPayWithGems(resetGemsCost))
        return;
    UpdateNextSpinTimeToCurrentTime(Now());
}

void FortuneWheelManager::UpdateNextSpinTimeToCurrentTime(DateTime time)
{
    InitNextSpinTime(time);
    // Set before OnTimer, which finds no time left and would otherwise notify.
    hasNotified = true;
    SetDirty();
    OnTimer();
}

void FortuneWheelManager::SetNextResetTime(DateTime time)
{
    nextResetTime = DateTimeUtils::GetExpirationTime(resetResetTime, time);
    SetDirty();
}

std::shared_ptr<Reward> FortuneWheelManager::GetRewardCopy(int index) const
{
    const auto& reward = rewards.at(static_cast<size_t>(index));
    return reward ? reward->GetDeepCopy() : nullptr;
}

std::string FortuneWheelManager::WriteRestored()
{
    FortuneWheelSave save;
    save.nextSpinTime = nextSpinTime;
    save.nextResetTime = nextResetTime;
    save.notification = HasNotification();
    for (const auto& reward : rewards)
        save.rewardsGUIDS.push_back(reward && reward->ItemData() ? reward->ItemData()->guid : 0);
    save.wonSegment = wonSegment;
    save.wonItem = prize && prize->ItemData() ? prize->ItemData()->guid : 0;
    save.isPrizeDoubled = isPrizeDoubled;
    return Engine::JsonRecord::Write(save);
}

void FortuneWheelManager::Describe(Engine::Fields& f)
{
    f("resetResetTime", resetResetTime)("hoursBeforeNextSpin", hoursBeforeNextSpin);
    f("resetGemsCost", resetGemsCost)("rewardGenerators", rewardGenerators);
    f.Check(rewardGenerators.size() == 8, "rewardGenerators", "one for each of the wheel's 8 segments");
}

void FortuneWheelManager::FortuneWheelSave::Describe(Engine::Fields& f)
{
    f("rewardsGUIDS", rewardsGUIDS)("nextSpinTime", nextSpinTime)("nextResetTime", nextResetTime);
    f("notification", notification);
    f("wonSegment", wonSegment)("wonItem", wonItem)("isPrizeDoubled", isPrizeDoubled);
}

} // namespace Tovak
