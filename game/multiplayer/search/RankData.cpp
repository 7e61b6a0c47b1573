/*
 * Keeps the state of one ladder and raises its events after the new value is stored, so that
 * listeners read the new state.
 */
#include "game/multiplayer/search/RankData.h"

#include "game/core/time/Now.h"

namespace Tovak {

RankData::RankData(Tovak::RankName rankName, std::shared_ptr<RankTierRewards> tierRewards)
    : Notifier(NotificationType::RANK), RankName(rankName), tierRewards(std::move(tierRewards))
{
}

TimeSpan RankData::GetRemainingTimeSpan() const
{
    return info_ ? info_->ResetTime - Now() : TimeSpan::zero();
}

void RankData::SetInfo(RankInfo info)
{
    info_ = std::move(info);
    // An older answer can't move this back: with 12:00 known, 11:00 leaves it at 12:00, though
    // info_ takes 11:00.
    localResetTime_ = std::max(localResetTime_, info_->ResetTime);
    OnRankInfoUpdated(RankName, *info_);
}

void RankData::SetCurrentPlayerEntry(RankEntryData entry)
{
    currentPlayerEntry_ = std::move(entry);
    OnPlayerEntryUpdated(RankName, currentPlayerEntry_);
}

void RankData::SetReward(const std::optional<RankReward>& reward, bool isModified)
{
    // exchange stores the new reward and hands back the old one for the comparison, so setting an
    // equal reward again doesn't raise OnModified.
    const bool isChanged = std::exchange(pendingReward_, reward) != reward;
    IsPeddingRewardUpdate = false;
    OnRankRewardUpdated(RankName, reward);
    if (reward)
        Notify();
    if (isChanged && isModified)
        OnModified(*this);
}

void RankData::ClaimReward()
{
    if (!std::exchange(pendingReward_, {}))
        return;
    ConsumeNotification();
    OnModified(*this);
}

} // namespace Tovak
