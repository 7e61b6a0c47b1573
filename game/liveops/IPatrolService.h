#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"
#include "game/core/time/DateTime.h"

namespace Tovak {

// Earnings that gather while the player is away, by the hour and up to a limit.
class IPatrolService : public IService
{
public:
    // Dollars, dollars an hour, experience, experience an hour, and whole hours of the patrol.
    virtual Engine::Event<int, float, int, float, int>& OnPatrolUpdated() = 0;
    virtual Engine::Event<TimeSpan>& OnQuickEarningsResetTimerUpdated() = 0;
    virtual Engine::Event<bool>& OnQuickEarningsAvailableChanged() = 0;
    virtual int GetDurationHours() const = 0;
    virtual bool HasRewards() const = 0;
    virtual int QuickEarningAttempts() const = 0; // taken since the last reset
    virtual int QuickEarningMaxAttempts() const = 0;
    virtual TimeSpan QuickEarningResetTimeRemaining() const = 0;
    virtual bool CanUseQuickEarnings() const = 0;
    virtual int QuickEarningsGemCost() const = 0;
    virtual void GetRewards(int& dollars, float& dollarsRate, int& xp, float& xpRate) const = 0;
    virtual void GetQuickRewards(int& dollars, int& xp) const = 0;
    virtual void ClaimRewards() = 0; // and starts a new patrol
    // Without gems after a video. False, and nothing changes, when none is left or the gems don't suffice.
    virtual bool ClaimQuickEarnings(bool payGems) = 0;

    virtual void StartTimer(bool start) = 0; // the hub runs its timer
};

} // namespace Tovak
