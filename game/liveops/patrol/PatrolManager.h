/*
 * Combines a timed patrol with quick earnings in one saved component. WaitingRecord calls into it
 * through Restore, WriteRestored and OnTimer, while screens use the IPatrolService methods and the
 * three events. The settings come from Describe, the state from PatrolSave.
 */
#pragma once

#include "game/core/badges/Notifier.h"
#include "game/core/time/DateTimeSimple.h"
#include "game/liveops/IPatrolService.h"
#include "game/online/WaitingRecord.h"

namespace Tovak {

class PatrolDatabase;

// Credits whole hours of the patrol whenever it looks: while the hub is shown, at a new level and at the
// start of the game.
class PatrolManager : public WaitingRecord, public IPatrolService, public Notifier
{
public:
    // Mirrors the changing state, not the settings, so new settings also apply to a patrol already
    // under way.
    struct PatrolSave
    {
        int expReward = 0, dollarReward = 0;
        bool isFull = false;
        int quickEarningsAttempts = 0;
        // Restore needs all three to be valid; if one is not, the whole record is discarded.
        DateTimeSimple lastStartTime, lastUpdateTime, quickEarningsNextResetTime;
        bool notification = false;
        void Describe(Engine::Fields& fields);
    };

    PatrolManager();
    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

    Engine::Event<int, float, int, float, int>& OnPatrolUpdated() override { return patrolUpdated; }
    Engine::Event<TimeSpan>& OnQuickEarningsResetTimerUpdated() override { return quickResetTimerUpdated; }
    Engine::Event<bool>& OnQuickEarningsAvailableChanged() override { return quickAvailableChanged; }
    int GetDurationHours() const override;
    bool HasRewards() const override { return dollarReward > 0 || expReward > 0; }
    int QuickEarningAttempts() const override { return quickEarningAttempts; }
    int QuickEarningMaxAttempts() const override { return quickEarninAttemptsPerDay; }
    TimeSpan QuickEarningResetTimeRemaining() const override;
    // Compares with the current setting, so raising the maximum frees attempts even for a player
    // who had used them all.
    bool CanUseQuickEarnings() const override { return quickEarningAttempts < quickEarninAttemptsPerDay; }
    int QuickEarningsGemCost() const override { return quickEarningGemsCost; }
    void GetRewards(int& dollars, float& dollarsRate, int& xp, float& xpRate) const override;
    void GetQuickRewards(int& dollars, int& xp) const override;
    void ClaimRewards() override;
    bool ClaimQuickEarnings(bool payGems) override;
    void StartTimer(bool start) override;

    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::DAILY; }
    SaveKey Key() const override { return SaveKey::PATROL; }

protected:
    void Restore(const std::string& saveData) override;
    std::string WriteRestored() override;
    void OnTimer() override;

private:
    void InitNewPatrol();
    void UpdateRewards();
    void TellPatrol();
    void OnPlayerLevel(int level);
    void ResetQuickEarningAttempts();
    void DelayQuickEarnings();

    // Must not be negative, since GetDurationHours uses it as the upper bound of a clamp that
    // starts at 0.
    int maxHours = 24;
    // Counted from the claim that uses the last attempt, not from a fixed time of day.
    int quickEarningsResetHours = 24;
    int quickEarningsWorthHours = 6;
    int quickEarninAttemptsPerDay = 5;
    int quickEarningGemsCost = 15;
    std::shared_ptr<PatrolDatabase> patrolDatabase;

    // lastStartTime fixes the end of the patrol, while lastUpdateTime marks how far it has been
    // credited.
    DateTime lastStartTime, lastUpdateTime, nextQuickResetTime;
    // Stops further crediting until InitNewPatrol clears it.
    bool isFull = false;
    int expReward = 0, dollarReward = 0;
    int quickEarningAttempts = 0;
    Engine::Event<int, float, int, float, int> patrolUpdated;
    Engine::Event<TimeSpan> quickResetTimerUpdated;
    Engine::Event<bool> quickAvailableChanged;
};

} // namespace Tovak
