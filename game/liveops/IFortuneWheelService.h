#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"

#include <memory>
#include <vector>

namespace Tovak {

class Reward;

// The wheel that gives a prize now and then. Its screen turns it, picks the segment and hands
// over the prize.
class IFortuneWheelService : public IService
{
public:
    virtual void SpinStarted() = 0;
    virtual void SpinFinished() = 0;            // the next one is some hours away
    // What was won and not claimed yet, or none. It is in the save, so that it outlives the game.
    virtual const std::shared_ptr<Reward>& Prize() const = 0;
    virtual bool IsPrizeDoubled() const = 0;
    virtual void Win(int index) = 0;
    virtual void DoublePrize() = 0; // once
    virtual void ClaimPrize() = 0;  // once
    virtual void TimerReset(int amount) = 0;    // for gems; nothing when a spin is ready or fewer are left
    virtual float GetRemainingTime() const = 0; // in minutes; 0 when a spin is ready
    virtual Engine::Event<float>& OnTimerUpdated() = 0; // the same
    // One for each segment; none where a segment has no reward.
    virtual const std::vector<std::shared_ptr<Reward>>& GetRewards() const = 0;
    virtual std::shared_ptr<Reward> GetRewardCopy(int index) const = 0; // free to be doubled
    virtual Engine::Event<const std::vector<std::shared_ptr<Reward>>&>& OnRewardsUpdated() = 0;

    virtual void StartUpdatingTimer(bool startTimer) = 0; // the hub runs its timer
};

} // namespace Tovak
