/*
 * Follows one trophy from its counters to its claimed reward. The constructor listens to each
 * required counter, OnStat marks those that reach their number, and ClaimReward pays once all are
 * marked. Restore sets the same marks from the save and the current counters without raising
 * events.
 */
#include "game/liveops/collectables/CollectableRecord.h"

#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/liveops/collectables/Collectable.h"

namespace Tovak {

namespace {

IStatsService& Stats()
{
    return Service<IStatsService>();
}

} // namespace

CollectableRecord::CollectableRecord(std::shared_ptr<Tovak::Collectable> collectable)
    : collectable(std::move(collectable))
{
    // The parameter of the same name has been moved from and is empty here, so the member must be
    // named through this.
    for (const auto& [key, required] : this->collectable->RequiredStats()) {
        statCompletedPairs[key] = false;
        Stats().SubscribeToStatTotalChanged(key, this, &CollectableRecord::OnStat);
    }
}

bool CollectableRecord::IsCompleted() const
{
    // A claimed trophy stays completed whatever its counters say. One without requirements is
    // completed from the start.
    return isClaimed || std::all_of(statCompletedPairs.begin(), statCompletedPairs.end(),
                                    [](const auto& pair) { return pair.second; });
}

void CollectableRecord::OnStat(StatKey key, uint32_t total)
{
    if (IsCompleted())
        return;
    const uint32_t required = collectable->RequiredStats().at(key);
    // With 50 required, a total of 70 is told as 50 and then marks the counter as reached.
    OnStatUpdated(key, std::min(total, required));
    if (total < required)
        return;
    Reach(key);
    if (IsCompleted()) {
        OnCompleted(*collectable);
        // Reported after the mark is set, so if this trophy hears of the new total itself, OnStat
        // returns at once.
        Stats().Report(StatKey::COLLECTABLE_COLLECTED, 1);
    }
}

void CollectableRecord::Reach(StatKey key)
{
    // Nothing takes the mark back, even if the counter is reset later.
    statCompletedPairs[key] = true;
    Stats().UnsubscribeToStatChanged(key, this, &CollectableRecord::OnStat);
}

void CollectableRecord::ClaimReward()
{
    if (!IsCompleted() || isClaimed)
        return;
    // Set before the payment, so that a listener who claims again during it gets nothing more.
    isClaimed = true;
    Service<IResourcesService>().AddResource(collectable->Currency, collectable->RewardAmount);
    OnClaimed(*this);
}

void CollectableRecord::TryGetCountAndRequiredCountOfPrimaryStat(uint32_t& count, uint32_t& required) const
{
    count = required = 0;
    for (const auto& stat : collectable->AssociatedStats)
        if (stat.ShowText || collectable->AssociatedStats.size() == 1) {
            required = static_cast<uint32_t>(stat.RequiredCount);
            count = std::min(Stats().GetCount(stat.Key), required);
        }
}

void CollectableRecord::Restore(bool wasClaimed)
{
    isClaimed = wasClaimed;
    // A claimed trophy has all its counters marked, even those whose count is now too low.
    for (const auto& [key, required] : collectable->RequiredStats())
        if (isClaimed || Stats().GetCount(key) >= required)
            Reach(key);
}

} // namespace Tovak
