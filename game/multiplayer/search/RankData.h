#pragma once

#include "engine/scene/Event.h"
#include "game/core/badges/Notifier.h"
#include "game/multiplayer/search/RankInfo.h"
#include "game/multiplayer/search/RankReward.h"

#include <memory>
#include <optional>

namespace Tovak {

class RankTierRewards;

// What the game knows of one ladder. Its badge is up while a reward waits.
class RankData : public Notifier
{
public:
    RankData(Tovak::RankName rankName, std::shared_ptr<RankTierRewards> tierRewards);

    const Tovak::RankName RankName;
    const std::shared_ptr<RankTierRewards> tierRewards;
    bool IsUpdating = false;            // it is read again after a reset
    bool IsPeddingRewardUpdate = false; // it was, and no reward has come since

    const std::optional<RankInfo>& Info() const { return info_; }
    const RankEntryData& CurrentPlayerEntry() const { return currentPlayerEntry_; }
    const DateTime& LocalResetTime() const { return localResetTime_; } // the latest that was read
    const std::optional<RankReward>& PendingReward() const { return pendingReward_; }
    TimeSpan GetRemainingTimeSpan() const; // until the reset; 0 before anything was read

    void SetInfo(RankInfo info);
    void SetCurrentPlayerEntry(RankEntryData entry);
    // A reward takes the place of one that was not claimed.
    void SetReward(const std::optional<RankReward>& reward, bool isModified);
    // Done before anything is given for it, so that no save holds both.
    void ClaimReward();

    Engine::Event<const RankData&> OnModified; // what is saved
    Engine::Event<Tovak::RankName, const RankEntryData&> OnPlayerEntryUpdated;
    Engine::Event<Tovak::RankName, const RankInfo&> OnRankInfoUpdated;
    Engine::Event<Tovak::RankName, const std::optional<RankReward>&> OnRankRewardUpdated;

private:
    std::optional<RankInfo> info_;
    RankEntryData currentPlayerEntry_;
    DateTime localResetTime_;
    std::optional<RankReward> pendingReward_;
};

} // namespace Tovak
