/*
 * Gives the rank points for a result, either looked up by position or chosen by win or loss, from
 * numbers that Describe reads.
 */
#include "game/multiplayer/rules/rewards/RankGenerator.h"

#include "engine/content/Fields.h"
#include "game/multiplayer/rules/MatchResult.h"

#include <algorithm>

namespace Tovak {

namespace {
const Engine::RegisterAsset<RankPositionGenerator> rankByPosition("RankPositionGenerator");
const Engine::RegisterAsset<RankTeamGenerator> rankByTeam("RankTeamGenerator");
} // namespace

int RankPositionGenerator::GetRankBonus(const PlayerResultData& playerResult) const
{
    // With {30, 10, -5}, position 1 gives 10 and position 7 is cut to index 2, so -5. An empty
    // list would wrap size() - 1 to a huge number, hence the check in Describe.
    return rankBonusPerPosition[std::min<size_t>(playerResult.position, rankBonusPerPosition.size() - 1)];
}

void RankPositionGenerator::Describe(Engine::Fields& f)
{
    f("rankBonusPerPosition", rankBonusPerPosition);
    f.Check(!rankBonusPerPosition.empty(), "rankBonusPerPosition", "at least one");
}

int RankTeamGenerator::GetRankBonus(const PlayerResultData& playerResult) const
{
    return playerResult.isWin ? winRankBonus : loseRankBonus;
}

void RankTeamGenerator::Describe(Engine::Fields& f)
{
    f("winRankBonus", winRankBonus)("loseRankBonus", loseRankBonus);
}

} // namespace Tovak
