#include "game/campaign/maps/LevelData.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/campaign/MapInfo.h"
#include "game/core/ServiceProvider.h"
#include "game/liveops/IStatsService.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<LevelData> registration("LevelData");
}

void LevelData::LevelMobCountDifficultyPair::Describe(Engine::Fields& f)
{
    f("Difficulty", Difficulty)("MobCount", MobCount);
}

void LevelData::Describe(Engine::Fields& f)
{
    f("mapInfo", mapInfo)("levelNumber", levelNumber)("mobCountPairs", mobCountPairs);
    f("localizedNormalDifficulty", localizedNormalDifficulty);
    f("localizedHeroicDifficulty", localizedHeroicDifficulty);
    f("localizedBrutalDifficulty", localizedBrutalDifficulty);
    f.Check(mapInfo != nullptr, "mapInfo", "the name of a MapInfo");
}

void LevelData::OnCompleted() const
{
    ServiceProvider::GetService<IStatsService>().Report(mapInfo->CompletedStatKey, 1);
}

int LevelData::GetMobCountPerSubmap(Difficulty difficulty) const
{
    for (const auto& pair : mobCountPairs)
        if (pair.Difficulty == difficulty)
            return pair.MobCount;
    Engine::Log::Error("Mob count pairs haven;t been set in level info " + levelNumber);
    return 1;
}

} // namespace Tovak
