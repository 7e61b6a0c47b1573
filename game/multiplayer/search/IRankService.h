#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"
#include "game/core/time/DateTime.h"
#include "game/multiplayer/search/RankEntryData.h"

#include <functional>
#include <memory>
#include <optional>

namespace Tovak {

class RankData;
class RankTierRewards;
struct RankInfo;
struct RankReward;
class TierRewardPairs;

// The rank ladders as this player sees them, and what his places on them have earned him.
class IRankService : public IService
{
public:
    virtual Engine::Event<RankName, const RankInfo&>& OnRankInfoUpdated() = 0;
    virtual Engine::Event<RankName, TimeSpan>& OnRankTimerUpdated() = 0; // with the time until the reset
    virtual Engine::Event<RankName, const RankEntryData&>& OnCurrentPlayerRankEntryUpdated() = 0;
    virtual Engine::Event<RankName, const std::optional<RankReward>&>& OnRankRewardsUpdated() = 0;

    // Answers always, except to a player who isn't fully signed in: then never.
    virtual void UpdateCurrentPlayerRankEntry(RankName rankName, std::function<void()> OnCompleted) = 0;
    virtual RankData* GetRankData(RankName rankName) = 0; // none for a ladder that isn't kept
    virtual std::shared_ptr<RankTierRewards> GetTierRewards() const = 0;
    // The pending reward was given to the player.
    virtual void OnGrantedRewards(RankName rankName) = 0;
    virtual std::shared_ptr<const TierRewardPairs> GetPeddingRewardsData(RankName rankName) const = 0;
    // Called by the match's server, once for each player and match.
    virtual void ReportRank(const std::string& backendId, int rankBonus, RankName rankName) = 0;
};

} // namespace Tovak
