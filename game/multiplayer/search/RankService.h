/*
 * Declares the service that joins the backend's ladders, the player's save and the hub's enter and
 * exit events. Three of its events repeat those of the cached RankData for all ladders at once,
 * while the timer's is raised by the routine itself. The save covers pending and unconfirmed
 * rewards but not the ladders, which are read anew in the hub.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/multiplayer/search/IRankService.h"
#include "game/multiplayer/search/RankData.h"
#include "game/multiplayer/search/RankTierRewards.h"
#include "game/online/SavedRecord.h"

#include <map>

namespace Backend {
struct EntityObjects;
} // namespace Backend

namespace Tovak {

// Reads the ladders while the player is at home, and fetches what their resets have earned him.
class RankService : public Engine::Component,
                    public SavedRecord,
                    public IRankService,
                    public ISubscriber<OnHubEnterEventArgs>,
                    public ISubscriber<OnHubExitEventArgs>
{
public:
    void OnCreated() override;
    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

    Engine::Event<RankName, const RankInfo&>& OnRankInfoUpdated() override { return rankInfoUpdated_; }
    Engine::Event<RankName, TimeSpan>& OnRankTimerUpdated() override { return rankTimerUpdated_; }
    Engine::Event<RankName, const RankEntryData&>& OnCurrentPlayerRankEntryUpdated() override
    {
        return playerEntryUpdated_;
    }
    Engine::Event<RankName, const std::optional<RankReward>&>& OnRankRewardsUpdated() override
    {
        return rankRewardsUpdated_;
    }

    void UpdateCurrentPlayerRankEntry(RankName rankName, std::function<void()> OnCompleted) override;
    // Null for a ladder that isn't in ranksToCache. The service keeps the ownership.
    RankData* GetRankData(RankName rankName) override;
    std::shared_ptr<RankTierRewards> GetTierRewards() const override { return rankTierRewards; }
    void OnGrantedRewards(RankName rankName) override;
    std::shared_ptr<const TierRewardPairs> GetPeddingRewardsData(RankName rankName) const override;
    // Needs the asset that Describe checks for, as the pointer isn't tested here.
    const std::vector<TierRewardPairs>& GetAllTierRewards() const { return rankTierRewards->rewardPairs; }
    void ReportRank(const std::string& backendId, int rankBonus, RankName rankName) override;

    void Handler(const void* sender, const OnHubEnterEventArgs& e) override;
    void Handler(const void* sender, const OnHubExitEventArgs& e) override;

    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::DAILY; }
    SaveKey Key() const override { return SaveKey::RANK; }
    void OnLoad(const std::string& saveData) override;

private:
    std::string WriteSave() override;

    Engine::Routine UpdateResetTimes();
    // Reads one ladder again and marks it as waiting for a reward.
    void RefreshAfterReset(RankData& data);
    // Answers only when it returns true.
    bool FetchTopPage(RankName rankName, std::function<void(const std::optional<RankInfo>&)> OnResult);

    void GetRemoteRewards();
    void OnRewardObjects(const Backend::EntityObjects& answer);
    void DeleteRewardObjects();
    using ObjectRewards = std::map<std::string, RankReward>; // by the object's name at the backend
    // Only makes the rewards pending; they are claimed through OnGrantedRewards.
    void TakeRewards(const ObjectRewards& rewards);

    // Rows read from the top of each ladder, so a player further down is missing from RankInfo and
    // has his own entry instead.
    int rankEntriesCount = 100;
    // Read once, in OnCreated: a ladder added later gets no RankData.
    std::vector<RankName> ranksToCache;
    int resetTimesUpdateInterval = 60; // real seconds
    std::shared_ptr<RankTierRewards> rankTierRewards;

    // Filled in OnCreated and not emptied after, so pointers from GetRankData last as long as the
    // service.
    std::map<RankName, std::shared_ptr<RankData>> cachedData;
    Engine::RoutineHandle timerRoutine_;

    // Rewards whose deletion at the backend was not confirmed. Once they are gone there, they are his.
    ObjectRewards unconfirmed_;
    // Up during a deletion too, not just during a fetch.
    bool isFetchingRewards_ = false;

    Engine::Event<RankName, const RankInfo&> rankInfoUpdated_;
    Engine::Event<RankName, TimeSpan> rankTimerUpdated_;
    Engine::Event<RankName, const RankEntryData&> playerEntryUpdated_;
    Engine::Event<RankName, const std::optional<RankReward>&> rankRewardsUpdated_;
};

} // namespace Tovak
