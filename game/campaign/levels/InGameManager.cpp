#include "game/campaign/levels/InGameManager.h"

#include "engine/scene/World.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/ITutorialService.h"
#include "game/campaign/levels/IDropDisplay.h"
#include "game/campaign/maps/LevelData.h"
#include "game/campaign/maps/RewardsConfig.h"
#include "game/core/IEventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/platform/Services.h"
#include "game/ui/framework/formatting/TextFormatter.h"
#include "game/ui/screens/hud/IInGameUIService.h"

#include <cmath>

namespace Tovak {

namespace {

Engine::Random& Chance()
{
    return Engine::World::Get().GetRandom();
}

void Report(Platform::Progression progression, const std::string& level)
{
    Platform::Services::Get().analytics->SendProgressionEvent(progression, level);
}

} // namespace

InGameManager::InGameManager()
{
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnMapStartEventArgs>(this);
    events.Subscribe<OnCombatTutorialMapStartEventArgs>(this);
    events.Subscribe<OnMapReplayEventArgs>(this);
    events.Subscribe<OnMapStarPlayEventArgs>(this);
    events.Subscribe<OnSubMapWinConditionReached>(this);
    events.Subscribe<OnSubMapExit>(this);
    events.Subscribe<OnDazuDeathEventArgs>(this);
    events.Subscribe<OnPowerupPickedEventArgs>(this);
}

std::string InGameManager::LevelName() const
{
    return TextFormatter::FormatLevel(currentLevel, 3);
}

void InGameManager::Reset()
{
    powerUpsCollected = 0;
    hasUsedRestore = false;
    killsCount = 0;
    isCounting = false;
}

void InGameManager::Handler(const void*, const OnMapStartEventArgs& e)
{
    Reset();
    const auto& maps = Service<IMapsManagerService>();
    mobCount = maps.GetSelectedLevelData()->GetMobCountPerSubmap(maps.SelectedLevelDifficulty());
    Service<IInGameUIService>().UpdateSubMapProgressBar(0, mobCount, false);
    currentLevel = e.Level;
    Report(Platform::Progression::Start, LevelName());
    currentRewardConfig = maps.GetCurrentDifficultyRewardConfig();
}

void InGameManager::Handler(const void*, const OnCombatTutorialMapStartEventArgs&)
{
    currentRewardConfig = Service<IMapsManagerService>().GetCurrentDifficultyRewardConfig();
}

void InGameManager::Handler(const void*, const OnMapReplayEventArgs&)
{
    Reset();
}

void InGameManager::Handler(const void*, const OnMapStarPlayEventArgs&)
{
    isCounting = true;
    const auto* bonuses = Service<IMasterManagerService>().Dazu()->Find<IBonusManager>();
    const auto roundedUp = [bonuses](BonusType type) {
        return static_cast<int>(std::ceil(bonuses->GetBonus(type)));
    };
    monsterDropBonusRate = bonuses->GetBonus(BonusType::DOLLAR_DROP);
    environmentDropRate = bonuses->GetBonus(BonusType::ENV_DROP_CHANCE);
    environmentDropRange = {roundedUp(BonusType::ENV_DROP_MIN), roundedUp(BonusType::ENV_DROP_MAX)};

    const auto* missions = ServiceProvider::FindService<IMissionsService>();
    availableDrops = missions ? missions->GetActiveMissionsDropStatKeys() : std::vector<DropRatePair>();
    totalItemDropChance = 0;
    for (const DropRatePair& drop : availableDrops)
        totalItemDropChance += drop.dropChance;
}

// Won sub-maps announce it, too, but from here: only a fallen boss completes the level.
void InGameManager::Handler(const void* sender, const OnSubMapWinConditionReached&)
{
    if (sender != this)
        Report(Platform::Progression::Complete, LevelName());
}

void InGameManager::Handler(const void*, const OnDazuDeathEventArgs&)
{
    isCounting = false;
    Report(Platform::Progression::Fail, LevelName());
}

void InGameManager::Handler(const void*, const OnSubMapExit&)
{
    isCounting = false;
    killsCount = 0;
    Service<IInGameUIService>().UpdateSubMapProgressBar(0, mobCount, false);
}

void InGameManager::Handler(const void*, const OnPowerupPickedEventArgs&)
{
    ++powerUpsCollected;
}

void InGameManager::OnEnemyKill(IItemDropDisplay& deadEnemy)
{
    if (!Service<ITutorialService>().CombatTutorialPassed())
        return;
    DropItems(false, deadEnemy);
    DropMissionItem();
    CountKill();
}

void InGameManager::OnBossKill(IItemDropDisplay& deadBoss)
{
    DropItems(true, deadBoss);
}

void InGameManager::DropItems(bool isBoss, IItemDropDisplay& dead)
{
    if (!currentRewardConfig)
        return;
    const auto rewards = currentRewardConfig->GrantAndGetEnemyDropItemRewards(isBoss, monsterDropBonusRate);
    if (!rewards.empty())
        dead.PlayItemDropFeedbacks(rewards);
}

void InGameManager::DropMissionItem()
{
    if (!currentRewardConfig || availableDrops.empty() ||
        Chance().Unit() > currentRewardConfig->enemyItemDropChance)
        return;
    const float drawn = Chance().Float(0, totalItemDropChance);
    float sum = 0;
    const DropRatePair* chosen = &availableDrops.back();
    for (const DropRatePair& drop : availableDrops)
        if (sum += drop.dropChance; drawn <= sum) {
            chosen = &drop;
            break;
        }
    if (const auto count = static_cast<int>(chosen->statKeys.size()); count > 0)
        Service<IStatsService>().Report(chosen->statKeys[static_cast<size_t>(Chance().Int(0, count))], 1);
}

void InGameManager::OnEnemyKillItSelf()
{
    CountKill();
}

void InGameManager::CountKill()
{
    if (!isCounting || Service<IMapsManagerService>().IsBossMap() ||
        !Service<ITutorialService>().CombatTutorialPassed())
        return;
    ++killsCount;
    Service<IInGameUIService>().UpdateSubMapProgressBar(killsCount, mobCount, true);
    enemyKillCountUpdated(killsCount, mobCount);
    if (killsCount < mobCount)
        return;
    isCounting = false; // those that still fall while the others leave are not the next sub-map's
    Service<IEventAggregator>().Invoke(this, OnSubMapWinConditionReached());
}

void InGameManager::OnEnvironmentKill(IDollarDropDisplay& deadEnvironment)
{
    if (Chance().Unit() >= environmentDropRate)
        return;
    const int dollars = Chance().Int(environmentDropRange[0], environmentDropRange[1]);
    Service<IResourcesService>().AddDollars(dollars);
    deadEnvironment.PlayDollarDropFeedback(std::to_string(dollars));
}

void InGameManager::SetEnvironmentDrop(IntRange dropValueRange, float dropRate, bool)
{
    environmentDropRange = dropValueRange;
    environmentDropRate = dropRate;
}

} // namespace Tovak
