/*
 * Holds the player's experience in three stages: what he has now, what the hub last showed and up
 * to where rewards were taken. Events from maps and the hub move the values from one stage to the
 * next, while the saved record carries them over a restart. The bonus on experience is a cached
 * copy, refreshed when the hero's bonuses change.
 */
#pragma once

#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/events/MapEvents.h"
#include "game/core/events/TutorialEvents.h"
#include "game/items/progress/IPlayerLevelService.h"
#include "game/online/SaveRegistration.h"
#include "game/online/SavedRecord.h"

namespace Engine {
class Fields;
}

namespace Tovak {

class PlayerLevelDatabase;
class RewardsConfig;
struct BonusContainer;

// Counts kills and other experience, and announces new levels when the player is in the hub.
class PlayerLevelService : public Engine::Trackable,
                           public IPlayerLevelService,
                           public SavedRecord,
                           public ISubscriber<OnEnemyDeathEventArgs>,
                           public ISubscriber<OnBossDeathEventArgs>,
                           public ISubscriber<OnHubReadyEventArgs>,
                           public ISubscriber<OnHubEnterEventArgs>,
                           public ISubscriber<OnHubExitEventArgs>,
                           public ISubscriber<OnMapStartEventArgs>,
                           public ISubscriber<OnCombatTutorialMapStartEventArgs>
{
public:
    // The saved form. Its defaults match those of a new player.
    struct LevelSave
    {
        int exp = 0, level = 1, hubExp = 0, hubLevel = 1;
        void Describe(Engine::Fields& fields);
    };

    explicit PlayerLevelService(std::shared_ptr<PlayerLevelDatabase> playerLevelDB);

    int GetCurrentLevel() const override { return currentLevel; }
    int GetLevelCount() const override;
    // At the highest level this is the experience of that level again, not 0.
    int GetNextLevelRequiredExp() const override { return RequiredExpAfter(currentLevel); }
    int CurrentExp() const { return currentExp; } // towards the next level
    void AddExp(int exp) override;
    void SetLevel(int level, int exp) override;
    void GetHubValues(int& currentHubXP, int& nextLevelHubXP, int& currentHubLevel) override;
    std::vector<std::shared_ptr<Reward>> RewardsOf(int level) const override;
    // With rewards taken up to 3 at level 5 this gives 4, then 5 once 4 is reported as taken, then
    // 0.
    int NextLevelToReward() const override { return rewardedLevel < currentLevel ? rewardedLevel + 1 : 0; }
    // Counts the levels below as taken too, so levels are to be reported in rising order.
    void OnLevelRewardsTaken(int level) override;
    Engine::Event<int>& OnPlayerLevel() override { return onPlayerLevel; }

    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::GENERAL; }
    SaveKey Key() const override { return SaveKey::LEVEL; }
    void OnLoad(const std::string& saveData) override;

    void Handler(const void* sender, const OnEnemyDeathEventArgs& e) override;
    void Handler(const void* sender, const OnBossDeathEventArgs& e) override;
    void Handler(const void* sender, const OnHubReadyEventArgs& e) override;
    void Handler(const void* sender, const OnHubEnterEventArgs& e) override;
    void Handler(const void* sender, const OnHubExitEventArgs& e) override;
    void Handler(const void* sender, const OnMapStartEventArgs& e) override;
    void Handler(const void* sender, const OnCombatTutorialMapStartEventArgs& e) override;

protected:
    std::string WriteSave() override;

private:
    void ListenToBonuses();
    void OnBonusUpdated(const BonusContainer& total);
    int WithBonus(int exp) const;
    int RequiredExpAfter(int level) const;
    void Gain(int exp);
    // The level is added on top and gets no bonus: at level 5 a kill worth 10 with a bonus of 0.2
    // gives 5 + 12 = 17. Goes past AddExp, so the hub's bar stays untouched.
    void CountKill(int exp) { Gain(currentLevel + WithBonus(exp)); }
    void CalculateNewLevel();
    void UpdateHubExp();
    void ShowHubExp();

    std::shared_ptr<PlayerLevelDatabase> playerLevelDB;
    int currentExp = 0, currentLevel = 1;
    int hubExp = 0, hubLevel = 1; // what the hub last showed
    int rewardedLevel = 1;        // what a game that ends early comes back to
    bool isInHub = false;
    // A fraction: 0.25 adds a quarter.
    float experienceBonus = 0;
    std::shared_ptr<RewardsConfig> rewardConfig; // of the map that is played
    Engine::Event<int> onPlayerLevel;
    // Stands last, so that the fields above are built before the record gets hold of this object,
    // and outlive it.
    SaveRegistration record{"Level", *this, [this] { ListenToBonuses(); }};
};

} // namespace Tovak
