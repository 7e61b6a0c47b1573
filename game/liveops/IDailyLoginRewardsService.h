#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"
#include "game/core/time/DateTime.h"

#include <memory>
#include <vector>

namespace Tovak {

class LoginRewardData;

// The daily rewards for coming back. A day waits until it is claimed; the next one opens a while after.
class IDailyLoginRewardsService : public IService
{
public:
    virtual int LastUnlockedDay() const = 0; // from 0
    virtual int LastClaimedDay() const = 0; // -1 at the start of a cycle; below the unlocked one, a day waits
    virtual TimeSpan GetRemainingTimeForUnlockNext() const = 0; // 0 while a day waits
    virtual Engine::Event<>& OnRewardsUpdated() = 0;            // a new cycle
    virtual Engine::Event<int>& OnLastClaimedDayUpdated() = 0;
    virtual Engine::Event<int>& OnLastUnlockedDayUpdated() = 0;
    virtual Engine::Event<TimeSpan>& OnUnlockRemainingTimeUpdated() = 0;
    virtual std::vector<std::shared_ptr<LoginRewardData>> GetRewardsOfTheDay(int day) const = 0;
    virtual void ClaimCurrentRewards() = 0; // nothing unless a day waits
    virtual bool CanClaimCurrentRewards() const = 0;

    virtual void StartUpdatingTime(bool update) = 0; // the hub runs its timer
};

} // namespace Tovak
