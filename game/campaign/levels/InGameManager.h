/*
 * Keeps the running account of a campaign level: kills, powerups collected, whether a restore was
 * used, and the settings for drops. News comes in two ways: as events about maps, sub-maps, the
 * hero's death and pickups, and as direct calls from whatever has just died. MidLevelData raises
 * the restore flag through the same interface. The getters hand the totals out, and the kill count
 * can also be followed as an event.
 */
#pragma once

#include "game/campaign/IInGameManager.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/events/MapEvents.h"
#include "game/core/events/TutorialEvents.h"
#include "game/liveops/IMissionsService.h"

#include <memory>
#include <string>

namespace Tovak {

class RewardsConfig;

class InGameManager : public IInGameManager,
                      public ISubscriber<OnMapStartEventArgs>,
                      public ISubscriber<OnCombatTutorialMapStartEventArgs>,
                      public ISubscriber<OnMapReplayEventArgs>,
                      public ISubscriber<OnMapStarPlayEventArgs>,
                      public ISubscriber<OnSubMapWinConditionReached>,
                      public ISubscriber<OnSubMapExit>,
                      public ISubscriber<OnDazuDeathEventArgs>,
                      public ISubscriber<OnPowerupPickedEventArgs>
{
public:
    InGameManager();

    int GetPowerUpsCollected() const override { return powerUpsCollected; }
    int GetKillsCount() const override { return killsCount; }
    bool HasUsedRestore() const override { return hasUsedRestore; }
    // MidLevelData sets this before it announces OnRestored, so its listeners already read true.
    void SetHasUsedRestore(bool used) override { hasUsedRestore = used; }
    // The dead are lent for the call. PracticeFoe goes back to its pool half a second later, so a
    // kept reference would soon point at a foe in another life.
    void OnEnemyKill(IItemDropDisplay& deadEnemy) override;
    void OnBossKill(IItemDropDisplay& deadBoss) override;
    void OnEnvironmentKill(IDollarDropDisplay& deadEnvironment) override;
    void SetEnvironmentDrop(IntRange dropValueRange, float dropRate, bool shouldDrop) override;
    void OnEnemyKillItSelf() override;
    Engine::Event<int, int>& OnEnemyKillCountUpdated() override { return enemyKillCountUpdated; }

    // The overloads differ in the event type alone. A further event needs both its ISubscriber
    // base and its own overload here.
    void Handler(const void* sender, const OnMapStartEventArgs& e) override;
    void Handler(const void* sender, const OnCombatTutorialMapStartEventArgs& e) override;
    void Handler(const void* sender, const OnMapReplayEventArgs& e) override;
    void Handler(const void* sender, const OnMapStarPlayEventArgs& e) override;
    void Handler(const void* sender, const OnSubMapWinConditionReached& e) override;
    void Handler(const void* sender, const OnSubMapExit& e) override;
    void Handler(const void* sender, const OnDazuDeathEventArgs& e) override;
    void Handler(const void* sender, const OnPowerupPickedEventArgs& e) override;

private:
    void Reset();
    void DropItems(bool isBoss, IItemDropDisplay& dead);
    void DropMissionItem();
    void CountKill();
    std::string LevelName() const;

    int currentLevel = 0;
    // Shared, so the config stays alive for as long as it is held here; null until one is
    // assigned.
    std::shared_ptr<RewardsConfig> currentRewardConfig;
    int powerUpsCollected = 0;
    bool hasUsedRestore = false;

    // Of the sub-map that is played.
    int mobCount = 1, killsCount = 0;
    bool isCounting = false; // from the start of play until it is won or lost
    Engine::Event<int, int> enemyKillCountUpdated;

    IntRange environmentDropRange{0, 0}; // dollars; the upper end never comes
    float environmentDropRate = 0;
    float monsterDropBonusRate = 0;
    std::vector<DropRatePair> availableDrops;
    float totalItemDropChance = 0;
};

} // namespace Tovak
