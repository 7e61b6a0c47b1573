#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"
#include "game/multiplayer/rules/GameModeType.h"
#include "game/multiplayer/search/MatchMakingQueueNames.h"
#include "game/multiplayer/search/RankName.h"

#include <vector>

namespace Engine {
class Sprite;
class Template;
} // namespace Engine

namespace Tovak {

class Effect;
class EndGameCondition;
class MapInfo;
class MultiplayerMatchRewardsGenerator;
class RankGenerator;
class Reward;
class RoundEndCondition;
class SpawnerConfig;
struct PlayerResultData;

// The rules of an online mode. Shared by all matches: what changes during one lives in copies of its
// conditions.
class GameModeConfig : public Engine::Asset
{
public:
    std::shared_ptr<Engine::Sprite> ButtonSelectionSprite, SelectedSprite; // in the menu of modes
    Tovak::GameModeType GameModeType = Tovak::GameModeType::NONE;
    int TeamsCount = 0; // 0: each for himself; -1: all in one
    int MaxPlayers = 0, MinPlayers = 0;
    float RespawnDelay = 0;    // seconds; 0: who falls stays out. Without effect in modes with rounds
    float PreRespawnDelay = 0; // before it, and between rounds
    std::shared_ptr<SpawnerConfig> BulletsSpawnConfig, EffectsSpawnConfig;
    Tovak::RankName RankName = Tovak::RankName::MP_RANK_1V1;
    std::vector<std::shared_ptr<Effect>> RespawnEffects;
    bool ShowRespawnTimer = false;
    std::vector<std::shared_ptr<Engine::Template>> GamePlayManagerPrefabs; // each a NetworkGamePlayerManager

    std::string GetLocalizedName() const { return localizedName.Get(); }
    std::string GetLocalizedNameExtended() const { return localizedNameExtended.Get(); }
    std::string GetLocalizedDescription() const { return localizedDescription.Get(); }
    std::string GetQueueName() const { return MatchMakingQueueNames::GetQueueName(queueName); }

    bool HasRounds() const { return roundEndCondtion != nullptr; }
    // Fresh copies, for one match.
    std::shared_ptr<RoundEndCondition> GetRoundEndCondition() const;
    std::vector<std::shared_ptr<EndGameCondition>> GetEndGameConditions() const;

    uint8_t GetTeam(int playerCount) const; // of the player with this number, from 0
    // 255 stands for a map without variations.
    std::shared_ptr<MapInfo> GetRandomMap(uint8_t& mapIndex, uint8_t& mapVariation) const;
    std::shared_ptr<MapInfo> GetMapInfoWithIndex(uint16_t index) const; // none beyond the last

    std::vector<std::shared_ptr<Reward>> GetRewards(const PlayerResultData& resultData) const;
    int GetRankBonus(const PlayerResultData& resultData, Tovak::RankName& rankName) const;
    const std::vector<std::shared_ptr<Effect>>& GetRespawnEffects() const { return RespawnEffects; }
    bool OnPlayerDeath() const { return false; }

    // For as long as the content is loaded; 0 leaves a value as it is.
    void OverrideMinMaxPlayerValues(int minPlayers, int maxPlayers);

    void Describe(Engine::Fields& fields) override;

private:
    Engine::LocalizedText localizedName, localizedNameExtended, localizedDescription;
    MatchMakingQueueType queueName = MatchMakingQueueType::NO_QUEUE;
    std::vector<std::shared_ptr<MapInfo>> maps;
    std::vector<std::shared_ptr<EndGameCondition>> endGameConditions; // each may overrule those before it
    std::shared_ptr<RoundEndCondition> roundEndCondtion;
    std::shared_ptr<MultiplayerMatchRewardsGenerator> rewardsGenerator;
    std::shared_ptr<RankGenerator> rankGenerator;
};

} // namespace Tovak
