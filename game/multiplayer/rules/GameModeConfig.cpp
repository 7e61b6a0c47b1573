#include "game/multiplayer/rules/GameModeConfig.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Sprite.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/spawning/SpawnerConfig.h"
#include "game/combat/Effect.h"
#include "game/multiplayer/rules/conditions/EndGameCondition.h"
#include "game/multiplayer/rules/conditions/RoundEndCondition.h"
#include "game/multiplayer/rules/rewards/MultiplayerMatchRewardsGenerator.h"
#include "game/multiplayer/rules/rewards/RankGenerator.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<GameModeConfig> registration("GameModeConfig");
}

void GameModeConfig::Describe(Engine::Fields& f)
{
    f("localizedName", localizedName)("localizedNameExtended", localizedNameExtended);
    f("localizedDescription", localizedDescription);
    f("ButtonSelectionSprite", ButtonSelectionSprite)("SelectedSprite", SelectedSprite);
    f("GameModeType", GameModeType)("TeamsCount", TeamsCount)("MaxPlayers", MaxPlayers);
    f("MinPlayers", MinPlayers)("RespawnDelay", RespawnDelay)("PreRespawnDelay", PreRespawnDelay);
    f("queueName", queueName)("maps", maps)("endGameConditions", endGameConditions);
    f("roundEndCondtion", roundEndCondtion)("rewardsGenerator", rewardsGenerator);
    f("BulletsSpawnConfig", BulletsSpawnConfig)("EffectsSpawnConfig", EffectsSpawnConfig);
    f("RankName", RankName)("rankGenerator", rankGenerator)("RespawnEffects", RespawnEffects);
    f("ShowRespawnTimer", ShowRespawnTimer)("GamePlayManagerPrefabs", GamePlayManagerPrefabs);
    f.Check(!maps.empty(), "maps", "at least one");
    f.Check(!endGameConditions.empty(), "endGameConditions", "at least one");
    f.Check(rewardsGenerator != nullptr, "rewardsGenerator", "the name of a generator");
    f.Check(rankGenerator != nullptr, "rankGenerator", "the name of a generator");
    f.Check(TeamsCount >= -1, "TeamsCount", "a number of teams, 0 or -1");
    f.Check(MinPlayers >= 1 && MinPlayers <= MaxPlayers, "MinPlayers", "1 to MaxPlayers");
    f.Check(MaxPlayers <= 16, "MaxPlayers", "at most 16");
}

std::shared_ptr<RoundEndCondition> GameModeConfig::GetRoundEndCondition() const
{
    return CopyOf(*roundEndCondtion);
}

std::vector<std::shared_ptr<EndGameCondition>> GameModeConfig::GetEndGameConditions() const
{
    std::vector<std::shared_ptr<EndGameCondition>> copies;
    for (const auto& condition : endGameConditions)
        copies.push_back(CopyOf(*condition));
    return copies;
}

uint8_t GameModeConfig::GetTeam(int playerCount) const
{
    if (TeamsCount == -1)
        return 0;
    return static_cast<uint8_t>(TeamsCount == 0 ? playerCount : playerCount % TeamsCount);
}

std::shared_ptr<MapInfo> GameModeConfig::GetRandomMap(uint8_t& mapIndex, uint8_t& mapVariation) const
{
    mapIndex = static_cast<uint8_t>(Engine::World::Get().GetRandom().Int(0, static_cast<int>(maps.size())));
    const auto& map = maps[mapIndex];
    mapVariation = static_cast<uint8_t>(map->GetRandomMapVariationIndex());
    return map;
}

std::shared_ptr<MapInfo> GameModeConfig::GetMapInfoWithIndex(uint16_t index) const
{
    return index < maps.size() ? maps[index] : nullptr;
}

std::vector<std::shared_ptr<Reward>> GameModeConfig::GetRewards(const PlayerResultData& resultData) const
{
    return rewardsGenerator->GetRewards(resultData);
}

int GameModeConfig::GetRankBonus(const PlayerResultData& resultData, Tovak::RankName& rankName) const
{
    rankName = RankName;
    return rankGenerator->GetRankBonus(resultData);
}

void GameModeConfig::OverrideMinMaxPlayerValues(int minPlayers, int maxPlayers)
{
    Engine::Log::Info("Override min max values for gamemode " + Name() + " min " +
                      std::to_string(minPlayers) + " max " + std::to_string(maxPlayers));
    if (maxPlayers > 0)
        MaxPlayers = maxPlayers;
    if (minPlayers > 0)
        MinPlayers = minPlayers;
}

} // namespace Tovak
