#pragma once

#include "engine/content/Asset.h"
#include "game/liveops/missions/MissionPeriodicalType.h"

#include <vector>

namespace Tovak {

// How much a mission asks for, and what it pays.
struct MissionVariant
{
    int Count = 1;
    int Reward = 0;
    void Describe(Engine::Fields& fields);
};

struct MissionPeriodData
{
    MissionPeriodicalType Period = MissionPeriodicalType::DAILY;
    std::vector<MissionVariant> Variants;
    void Describe(Engine::Fields& fields);
};

// The sizes in which missions come, by their period. Several missions may share them.
class MissionVariantsConfing : public Engine::Asset
{
public:
    std::vector<MissionPeriodData> MissionPeriodDatas;

    const std::vector<MissionVariant>& VariantsFor(MissionPeriodicalType period) const; // may be empty
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
