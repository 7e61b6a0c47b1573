#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"
#include "game/campaign/Difficulty.h"

#include <vector>

namespace Tovak {

class MapInfo;

// One level of the campaign: its map, and how many enemies end each of its sub-maps.
class LevelData : public Engine::Asset
{
public:
    struct LevelMobCountDifficultyPair
    {
        Tovak::Difficulty Difficulty = Tovak::Difficulty::NORMAL;
        int MobCount = 1;
        void Describe(Engine::Fields& fields);
    };

    std::shared_ptr<MapInfo> mapInfo;
    std::string levelNumber; // as the player reads it
    std::vector<LevelMobCountDifficultyPair> mobCountPairs;
    Engine::LocalizedText localizedNormalDifficulty, localizedHeroicDifficulty, localizedBrutalDifficulty;

    void OnCompleted() const;
    int GetMobCountPerSubmap(Difficulty difficulty) const;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
