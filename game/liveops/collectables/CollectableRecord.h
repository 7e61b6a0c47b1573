#pragma once

#include "engine/scene/Event.h"
#include "game/core/stats/StatKey.h"

#include <map>
#include <memory>

namespace Tovak {

class Collectable;

// How far the player is with one trophy.
class CollectableRecord : public Engine::Trackable
{
public:
    explicit CollectableRecord(std::shared_ptr<Tovak::Collectable> collectable);

    const std::shared_ptr<Tovak::Collectable>& Collectable() const { return collectable; }
    bool IsClaimed() const { return isClaimed; }
    bool IsCompleted() const;
    // Once, and only when it is completed.
    void ClaimReward();
    // What its progress says: the count, never more than required, and the requirement.
    void TryGetCountAndRequiredCountOfPrimaryStat(uint32_t& count, uint32_t& required) const;

    // From the counters and the save; tells nobody.
    void Restore(bool wasClaimed);

    Engine::Event<Tovak::Collectable&> OnCompleted;
    Engine::Event<CollectableRecord&> OnClaimed;
    Engine::Event<StatKey, uint32_t> OnStatUpdated; // the count as it is shown

private:
    void OnStat(StatKey key, uint32_t total);
    void Reach(StatKey key);

    std::shared_ptr<Tovak::Collectable> collectable;
    std::map<StatKey, bool> statCompletedPairs;
    bool isClaimed = false;
};

} // namespace Tovak
