/*
 * Collects experience, turns it into levels and keeps a second, older pair of values for the hub's
 * bar. Kills and AddExp end in Gain, which lets CalculateNewLevel carry the surplus upwards and
 * then raises the level event. Outside the hub a gain moves just the current values; entering the
 * hub shows the old ones, and the ready event brings them up to date through UpdateHubExp. Rewards
 * follow a third mark, rewardedLevel, which is also what the save keeps as the hub's level.
 */
#include "game/items/progress/PlayerLevelService.h"

#include "engine/content/Json.h"
#include "engine/scene/SceneObject.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/maps/RewardsConfig.h"
#include "game/core/IEventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/progress/PlayerLevelDatabase.h"
#include "game/ui/screens/hub/IHubUIService.h"
#include "game/ui/screens/levelup/ILevelUpUIService.h"

#include <cmath>

namespace Tovak {

PlayerLevelService::PlayerLevelService(std::shared_ptr<PlayerLevelDatabase> playerLevelDB)
    : playerLevelDB(std::move(playerLevelDB))
{
    SetDirty(); // a new player's first save has a level
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnEnemyDeathEventArgs>(this);
    events.Subscribe<OnBossDeathEventArgs>(this);
    events.Subscribe<OnHubReadyEventArgs>(this);
    events.Subscribe<OnHubEnterEventArgs>(this);
    events.Subscribe<OnHubExitEventArgs>(this);
    events.Subscribe<OnMapStartEventArgs>(this);
    events.Subscribe<OnCombatTutorialMapStartEventArgs>(this);
}

void PlayerLevelService::ListenToBonuses()
{
    const Engine::SceneObject* hero = Service<IMasterManagerService>().Dazu();
    if (auto* bonuses = hero ? hero->Find<IBonusManager>() : nullptr)
        bonuses->OnBonusUpdated().Add(this, &PlayerLevelService::OnBonusUpdated);
}

void PlayerLevelService::OnBonusUpdated(const BonusContainer& total)
{
    experienceBonus = total.experienceBonus;
}

int PlayerLevelService::GetLevelCount() const
{
    return playerLevelDB->HighestLevel();
}

std::vector<std::shared_ptr<Reward>> PlayerLevelService::RewardsOf(int level) const
{
    std::vector<std::shared_ptr<Reward>> rewards;
    for (const auto& reward : playerLevelDB->levelUpData.at(static_cast<size_t>(level)).rewards)
        rewards.push_back(reward.value);
    return rewards;
}

int PlayerLevelService::RequiredExpAfter(int level) const
{
    // Above the highest level there is no row, so its own row serves again: with 10 levels both 9
    // and 10 give the experience of level 10.
    return playerLevelDB->ExpFor(std::min(level + 1, GetLevelCount()));
}

int PlayerLevelService::WithBonus(int exp) const
{
    const float gain = (1 + experienceBonus) * static_cast<float>(exp);
    // Halves go to the even number in the default rounding mode: with a bonus of 0.5, 3 becomes
    // 4.5 and then 4, while 5 becomes 7.5 and then 8.
    return static_cast<int>(std::nearbyint(static_cast<double>(gain)));
}

void PlayerLevelService::AddExp(int exp)
{
    Gain(WithBonus(exp));
    if (isInHub)
        UpdateHubExp();
}

void PlayerLevelService::SetLevel(int level, int exp)
{
    currentExp = exp;
    currentLevel = level;
    // The mark is lowered but not raised: with rewards taken up to 5, a jump to level 8 leaves
    // those of 6 to 8 to be taken.
    rewardedLevel = std::min(rewardedLevel, level);
    CalculateNewLevel();
    // Listeners hear of levels that exp adds on top of the given one, not of the given one itself.
    if (currentLevel != level)
        onPlayerLevel(currentLevel);
    if (isInHub)
        UpdateHubExp();
}

void PlayerLevelService::Gain(int exp)
{
    const int levelBefore = currentLevel;
    currentExp += exp;
    CalculateNewLevel();
    // One event for the whole gain, with the final level, even when several levels were passed.
    if (currentLevel != levelBefore)
        onPlayerLevel(currentLevel);
}

// Exactly the experience of a level is not enough for it.
void PlayerLevelService::CalculateNewLevel()
{
    // With 250 at level 1, and 100 and 150 needed for levels 2 and 3, the first step leaves 150 at
    // level 2, where it ends since 150 is not more than 150.
    while (currentLevel < GetLevelCount() && currentExp > RequiredExpAfter(currentLevel)) {
        currentExp -= RequiredExpAfter(currentLevel);
        ++currentLevel;
    }
    SetDirty();
}

void PlayerLevelService::UpdateHubExp()
{
    rewardedLevel = std::min(rewardedLevel, currentLevel); // it may have been set back
    if (auto* screen = ServiceProvider::FindService<ILevelUpUIService>(); screen && NextLevelToReward())
        screen->Announce();
    hubExp = currentExp;
    hubLevel = currentLevel;
    SetDirty();
    ShowHubExp();
}

void PlayerLevelService::ShowHubExp()
{
    // At the highest level the bar is drawn full, whatever was gained beyond it.
    if (hubLevel >= GetLevelCount())
        hubExp = RequiredExpAfter(hubLevel);
    Service<IHubUIService>().UpdateExpBar(hubExp, RequiredExpAfter(hubLevel), hubLevel);
}

void PlayerLevelService::GetHubValues(int& currentHubXP, int& nextLevelHubXP, int& currentHubLevel)
{
    currentHubXP = hubExp;
    currentHubLevel = hubLevel;
    nextLevelHubXP = RequiredExpAfter(hubLevel);
    if (hubLevel >= GetLevelCount()) {
        hubExp = nextLevelHubXP;
        SetDirty();
    }
}

void PlayerLevelService::OnLevelRewardsTaken(int level)
{
    rewardedLevel = level;
    SetDirty();
}

void PlayerLevelService::Handler(const void*, const OnEnemyDeathEventArgs&)
{
    // rewardConfig comes from the two map start handlers, so one of them has to run before a kill
    // is counted.
    CountKill(rewardConfig->enemyExperience);
}

void PlayerLevelService::Handler(const void*, const OnBossDeathEventArgs&)
{
    CountKill(rewardConfig->bossExperience);
}

void PlayerLevelService::Handler(const void*, const OnHubReadyEventArgs&)
{
    UpdateHubExp();
}

// What it showed last time: the ready step then catches up.
void PlayerLevelService::Handler(const void*, const OnHubEnterEventArgs&)
{
    isInHub = true;
    ShowHubExp();
}

void PlayerLevelService::Handler(const void*, const OnHubExitEventArgs&)
{
    isInHub = false;
}

void PlayerLevelService::Handler(const void*, const OnMapStartEventArgs&)
{
    rewardConfig = Service<IMapsManagerService>().GetCurrentDifficultyRewardConfig();
}

void PlayerLevelService::Handler(const void*, const OnCombatTutorialMapStartEventArgs&)
{
    rewardConfig = Service<IMapsManagerService>().GetCurrentDifficultyRewardConfig();
}

// Levels whose rewards were not taken yet are announced again next time.
std::string PlayerLevelService::WriteSave()
{
    return Engine::JsonRecord::Write(LevelSave{currentExp, currentLevel, hubExp, rewardedLevel});
}

void PlayerLevelService::OnLoad(const std::string& saveData)
{
    if (saveData.empty())
        return;
    LevelSave save;
    Read(saveData, save);
    currentExp = save.exp;
    currentLevel = save.level;
    hubExp = save.hubExp;
    // The saved hubLevel is the reward mark: with level 7 and rewards taken up to 5 it is 5, so
    // after loading NextLevelToReward gives 6.
    hubLevel = rewardedLevel = save.hubLevel;
}

void PlayerLevelService::LevelSave::Describe(Engine::Fields& f)
{
    f("exp", exp)("level", level)("hubExp", hubExp)("hubLevel", hubLevel);
}

} // namespace Tovak
