#pragma once

#include "engine/content/Asset.h"
#include "engine/content/Fields.h"
#include "engine/text/Localization.h"
#include "game/campaign/Difficulty.h"

#include <vector>

namespace Engine {
class Sprite;
}

namespace Tovak {

class ContainerRewardWrapper;
class MapInfo;
class Reward;
class RewardUpgrade;

// One level of the campaign: its map, how many enemies end each of its sub-maps, and what it pays.
class LevelData : public Engine::Asset
{
public:
    struct LevelMobCountDifficultyPair
    {
        Tovak::Difficulty Difficulty = Tovak::Difficulty::NORMAL;
        int MobCount = 1;
        void Describe(Engine::Fields& fields);
    };
    struct LevelReward
    {
        Tovak::Difficulty Difficulty = Tovak::Difficulty::NORMAL;
        std::vector<Engine::Inline<Reward>> Rewards;
        std::vector<Engine::Inline<RewardUpgrade>> UpgradeRewards;
        std::shared_ptr<Tovak::ContainerRewardWrapper> ContainerRewardWrapper;
        void Describe(Engine::Fields& fields);
    };

    std::shared_ptr<MapInfo> mapInfo;
    std::string levelNumber; // as the player reads it
    std::shared_ptr<Engine::Sprite> levelInfoImage;
    std::vector<LevelReward> levelRewards;
    std::vector<LevelMobCountDifficultyPair> mobCountPairs;
    Engine::LocalizedText localizedNormalDifficulty, localizedHeroicDifficulty, localizedBrutalDifficulty;

    void OnCompleted() const;
    std::vector<std::shared_ptr<Reward>> GetPreMatchRewards(Difficulty difficulty) const; // the level's own
    std::vector<std::shared_ptr<Reward>> GetAllRewards(Difficulty difficulty) const; // copies, and a new box
    static bool PaysOnce(const Reward& reward); // not again for a level that was won before
    int GetMobCountPerSubmap(Difficulty difficulty) const;
    int MobCount(Difficulty difficulty) const; // 0 when it is not set
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override; // raises for a level that nobody could win
};

} // namespace Tovak
