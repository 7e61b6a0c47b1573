/*
 * Describes a campaign level as an asset and answers for each difficulty how many enemies it takes
 * and what it pays. Describe reads the fields, and OnEnabled refuses a playable level in which
 * MapCheck finds something wrong. The rewards come in two forms: the level's own objects for
 * showing before a match, and copies with a box for handing out.
 */
#include "game/campaign/maps/LevelData.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/ui/Sprite.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/maps/MapCheck.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/items/rewards/ContainerRewardWrapper.h"
#include "game/items/rewards/RewardContainer.h"
#include "game/items/rewards/RewardUpgrade.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<LevelData> registration("LevelData");
}

void LevelData::LevelMobCountDifficultyPair::Describe(Engine::Fields& f)
{
    f("Difficulty", Difficulty)("MobCount", MobCount);
}

void LevelData::LevelReward::Describe(Engine::Fields& f)
{
    f("Difficulty", Difficulty)("Rewards", Rewards)("UpgradeRewards", UpgradeRewards);
    f("ContainerRewardWrapper", ContainerRewardWrapper);
}

void LevelData::Describe(Engine::Fields& f)
{
    f("mapInfo", mapInfo)("levelNumber", levelNumber)("levelInfoImage", levelInfoImage);
    f("levelRewards", levelRewards)("mobCountPairs", mobCountPairs);
    f("localizedNormalDifficulty", localizedNormalDifficulty);
    f("localizedHeroicDifficulty", localizedHeroicDifficulty);
    f("localizedBrutalDifficulty", localizedBrutalDifficulty);
    // Required, because OnCompleted and OnEnabled follow the pointer without a test.
    f.Check(mapInfo != nullptr, "mapInfo", "the name of a MapInfo");
}

void LevelData::OnCompleted() const
{
    Service<IStatsService>().Report(mapInfo->CompletedStatKey, 1);
}

// Gathers from all entries of the difficulty, in each the plain rewards before the upgrades. The
// pointers are shared with the asset, so changing one changes the level.
std::vector<std::shared_ptr<Reward>> LevelData::GetPreMatchRewards(Difficulty difficulty) const
{
    std::vector<std::shared_ptr<Reward>> rewards;
    for (const LevelReward& level : levelRewards)
        if (level.Difficulty == difficulty) {
            for (const auto& reward : level.Rewards)
                rewards.push_back(reward.value);
            for (const auto& upgrade : level.UpgradeRewards)
                rewards.push_back(upgrade.value);
        }
    return rewards;
}

// Copies what GetPreMatchRewards finds, so the caller may alter the result. Two entries for one
// difficulty with three rewards each give six copies, and a seventh item if the first entry has a
// box.
std::vector<std::shared_ptr<Reward>> LevelData::GetAllRewards(Difficulty difficulty) const
{
    std::vector<std::shared_ptr<Reward>> rewards;
    for (const auto& reward : GetPreMatchRewards(difficulty))
        rewards.push_back(reward->GetCopy());
    for (const LevelReward& level : levelRewards)
        if (level.Difficulty == difficulty) { // only the first one gives a box
            if (level.ContainerRewardWrapper)
                rewards.push_back(level.ContainerRewardWrapper->GetRewardContainer());
            // Ends at the first matching entry even when it has no box; a box in a later one is
            // not looked for.
            break;
        }
    return rewards;
}

// Upgrades, skins and gems count as single payments; other types may be paid again.
bool LevelData::PaysOnce(const Reward& reward)
{
    const RewardType type = reward.GetRewardType();
    return type == RewardType::UPGRADE || type == RewardType::SKIN || type == RewardType::GEMS;
}

// A map without a scene is never played.
void LevelData::OnEnabled()
{
    // The check runs for a map without a scene too, but its finding is then ignored.
    if (const std::string fault = MapCheck::FaultOf(*this); !mapInfo->sceneName.empty() && !fault.empty())
        throw std::invalid_argument(fault);
}

// The first pair for the difficulty decides; later duplicates are passed over.
int LevelData::MobCount(Difficulty difficulty) const
{
    for (const auto& pair : mobCountPairs)
        if (pair.Difficulty == difficulty)
            return pair.MobCount;
    return 0;
}

// A count that is missing, zero or negative is logged and becomes 1, so the quota is at least one
// enemy. Use MobCount to tell whether it was set.
int LevelData::GetMobCountPerSubmap(Difficulty difficulty) const
{
    if (const int count = MobCount(difficulty); count > 0)
        return count;
    Engine::Log::Error("Mob count pairs haven;t been set in level info " + levelNumber);
    return 1;
}

} // namespace Tovak
