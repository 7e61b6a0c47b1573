/*
 * Credits dollars and experience for whole hours of a patrol, up to maxHours, and hands out a
 * limited number of quick earnings beside it. UpdateRewards does the crediting and is reached from
 * Restore, OnTimer and OnPlayerLevel; ClaimRewards pays out the totals and starts the next patrol.
 * Quick earnings have their own cycle: ClaimQuickEarnings counts attempts, the last one starts a
 * wait through DelayQuickEarnings, and ResetQuickEarningAttempts ends it. Both parts share the
 * saved times, which UpdateRewards corrects if they lie too far ahead.
 */
#include "game/liveops/patrol/PatrolManager.h"

#include "engine/content/Fields.h"
#include "engine/content/Json.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/Now.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/progress/IPlayerLevelService.h"
#include "game/liveops/patrol/PatrolDatabase.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<PatrolManager> registration("PatrolManager");

int Level()
{
    return Service<IPlayerLevelService>().GetCurrentLevel();
}

// Rounds the total rather than each hour: a rate of 2.5 gives 2 for one hour and 8 for three.
int Earnings(float rate, int hours) // halves to the even number
{
    const float earned = rate * static_cast<float>(hours);
    return static_cast<int>(std::nearbyint(earned));
}

int WholeHours(TimeSpan span)
{
    return static_cast<int>(std::chrono::duration_cast<std::chrono::hours>(span).count());
}

void Give(int dollars, int xp)
{
    Service<IResourcesService>().AddDollars(dollars);
    Service<IPlayerLevelService>().AddExp(xp);
}

} // namespace

PatrolManager::PatrolManager() : WaitingRecord(Holds<PatrolSave>), Notifier(NotificationType::PATROL) {}

void PatrolManager::OnStart()
{
    Service<IPlayerLevelService>().OnPlayerLevel().Add(this, &PatrolManager::OnPlayerLevel);
    WaitingRecord::OnStart();
}

void PatrolManager::Restore(const std::string& saveData)
{
    PatrolSave save;
    if (!Engine::JsonRecord::Read(saveData, save) || !save.lastStartTime.IsValid() ||
        !save.lastUpdateTime.IsValid() || !save.quickEarningsNextResetTime.IsValid()) {
        // Without a usable record the attempts start at none used, and the reset time gets a valid
        // value one full wait ahead.
        DelayQuickEarnings();
        return InitNewPatrol();
    }
    expReward = save.expReward;
    dollarReward = save.dollarReward;
    isFull = save.isFull;
    quickEarningAttempts = save.quickEarningsAttempts;
    lastStartTime = save.lastStartTime;
    lastUpdateTime = save.lastUpdateTime;
    nextQuickResetTime = save.quickEarningsNextResetTime;
    // Comes first, as it corrects the times and credits the hours away that the tests below depend
    // on.
    UpdateRewards();
    if (save.notification)
        Notify();
    // A patrol that ran its full length and earned nothing would otherwise stay over with nothing
    // to claim.
    if (!HasRewards() && Now() - lastStartTime >= std::chrono::hours(maxHours))
        InitNewPatrol();
    if (!CanUseQuickEarnings() && nextQuickResetTime <= Now())
        ResetQuickEarningAttempts();
}

void PatrolManager::InitNewPatrol()
{
    lastStartTime = lastUpdateTime = Now();
    isFull = false;
    dollarReward = expReward = 0;
    SetDirty();
    TellPatrol();
}

// The rest of an hour is not carried over.
void PatrolManager::UpdateRewards()
{
    lastStartTime = std::min(lastStartTime, Now()); // the clock may have been put back
    lastUpdateTime = std::min(lastUpdateTime, Now());
    nextQuickResetTime = std::min(nextQuickResetTime, Now() + std::chrono::hours(quickEarningsResetHours));
    if (isFull)
        return;
    const DateTime end = lastStartTime + std::chrono::hours(maxHours);
    // Started at 8:00, last credited at 10:00 and looked at by 13:40, this gives 3 hours. Time
    // after the end of the patrol does not count.
    const int hours = WholeHours(std::min(Now(), end) - lastUpdateTime);
    // Leaves before lastUpdateTime moves, so that minutes add up over the timer's passes. Moving
    // it on every pass would keep an hour from ever coming together.
    if (hours < 1)
        return;
    // All hours credited at once are paid at the level held now, even if some were spent at a
    // lower one.
    expReward += Earnings(patrolDatabase->GetExperienceRewardForLevel(Level()), hours);
    dollarReward += Earnings(patrolDatabase->GetDollarsRewardForLevel(Level()), hours);
    lastUpdateTime = Now();
    isFull = lastUpdateTime >= end;
    SetDirty();
    Notify();
    TellPatrol();
}

void PatrolManager::TellPatrol()
{
    int dollars, xp;
    float dollarsRate, xpRate;
    GetRewards(dollars, dollarsRate, xp, xpRate);
    patrolUpdated(dollars, dollarsRate, xp, xpRate, GetDurationHours());
}

void PatrolManager::OnPlayerLevel(int)
{
    // A level may be announced before the record is restored, when the times are not set yet.
    if (IsRestored())
        UpdateRewards();
}

void PatrolManager::StartTimer(bool start)
{
    RunTimer(start);
}

void PatrolManager::OnTimer()
{
    UpdateRewards();
    // The wait matters only once all attempts are used, so with some left there is neither a
    // countdown nor a refill.
    if (CanUseQuickEarnings())
        return;
    if (nextQuickResetTime <= Now())
        ResetQuickEarningAttempts();
    else
        quickResetTimerUpdated(QuickEarningResetTimeRemaining());
}

int PatrolManager::GetDurationHours() const
{
    return std::clamp(WholeHours(Now() - lastStartTime), 0, maxHours);
}

// Meaningful only while no attempts are left; otherwise the reset time may have passed and the
// result is negative.
TimeSpan PatrolManager::QuickEarningResetTimeRemaining() const
{
    return nextQuickResetTime - Now();
}

void PatrolManager::GetRewards(int& dollars, float& dollarsRate, int& xp, float& xpRate) const
{
    dollars = dollarReward;
    dollarsRate = patrolDatabase->GetDollarsRewardForLevel(Level());
    xp = expReward;
    xpRate = patrolDatabase->GetExperienceRewardForLevel(Level());
}

void PatrolManager::GetQuickRewards(int& dollars, int& xp) const
{
    dollars = Earnings(patrolDatabase->GetDollarsRewardForLevel(Level()), quickEarningsWorthHours);
    xp = Earnings(patrolDatabase->GetExperienceRewardForLevel(Level()), quickEarningsWorthHours);
}

// The new patrol begins first: a level reached by the experience must not credit the old one again.
void PatrolManager::ClaimRewards()
{
    if (!IsRestored())
        return;
    // Copied first because InitNewPatrol sets both to zero.
    const int dollars = dollarReward, xp = expReward;
    InitNewPatrol();
    Give(dollars, xp);
}

bool PatrolManager::ClaimQuickEarnings(bool payGems)
{
    if (!IsRestored() || !CanUseQuickEarnings())
        return false;
    // Payment is the last test, so no gems are taken when no attempt is left.
    if (payGems && !Service<IResourcesService>().TryPayWithGems(quickEarningGemsCost))
        return false;
    int dollars, xp;
    // Worked out before Give, so that a level reached by this experience does not change the
    // amounts.
    GetQuickRewards(dollars, xp);
    // With 5 attempts, the fifth claim raises the count to 5 and starts the wait; earlier claims
    // leave the reset time alone.
    if (++quickEarningAttempts >= quickEarninAttemptsPerDay)
        DelayQuickEarnings();
    SetDirty();
    Give(dollars, xp);
    quickAvailableChanged(CanUseQuickEarnings());
    return true;
}

void PatrolManager::DelayQuickEarnings()
{
    const std::chrono::hours wait(quickEarningsResetHours);
    nextQuickResetTime = Now() + wait;
    quickResetTimerUpdated(wait);
    SetDirty();
}

void PatrolManager::ResetQuickEarningAttempts()
{
    quickEarningAttempts = 0;
    quickAvailableChanged(true);
    Notify();
    SetDirty();
}

std::string PatrolManager::WriteRestored()
{
    // Filled by position: expReward and dollarReward are both int, so swapping them would compile
    // and mix up the totals.
    return Engine::JsonRecord::Write(PatrolSave{expReward, dollarReward, isFull, quickEarningAttempts,
                                                lastStartTime, lastUpdateTime, nextQuickResetTime,
                                                HasNotification()});
}

void PatrolManager::Describe(Engine::Fields& f)
{
    f("maxHours", maxHours)("quickEarningsResetHours", quickEarningsResetHours);
    f("quickEarningsWorthHours", quickEarningsWorthHours);
    f("quickEarninAttemptsPerDay", quickEarninAttemptsPerDay)("quickEarningGemsCost", quickEarningGemsCost);
    f("patrolDatabase", patrolDatabase);
    // The rates are read through this pointer without a null test.
    f.Check(patrolDatabase != nullptr, "patrolDatabase", "the name of the patrol's rates");
}

void PatrolManager::PatrolSave::Describe(Engine::Fields& f)
{
    f("expReward", expReward)("dollarReward", dollarReward)("isFull", isFull);
    f("quickEarningsAttempts", quickEarningsAttempts)("lastStartTime", lastStartTime);
    f("lastUpdateTime", lastUpdateTime)("quickEarningsNextResetTime", quickEarningsNextResetTime);
    f("notification", notification);
}

} // namespace Tovak
