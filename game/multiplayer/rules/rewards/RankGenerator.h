#pragma once

#include "engine/content/Asset.h"

#include <vector>

namespace Tovak {

struct PlayerResultData;

// The rank points that a result is worth.
class RankGenerator : public Engine::Asset
{
public:
    virtual int GetRankBonus(const PlayerResultData& playerResult) const = 0;
};

class RankPositionGenerator : public RankGenerator
{
public:
    std::vector<int> rankBonusPerPosition; // later places get the last one's

    int GetRankBonus(const PlayerResultData& playerResult) const override;
    void Describe(Engine::Fields& fields) override;
};

class RankTeamGenerator : public RankGenerator
{
public:
    int winRankBonus = 0, loseRankBonus = 0;

    int GetRankBonus(const PlayerResultData& playerResult) const override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
