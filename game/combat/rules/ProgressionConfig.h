#pragma once

#include "engine/content/Asset.h"
#include "game/combat/EffectData.h"
#include "game/combat/rules/EnemyProgressionData.h"

#include <array>
#include <memory>
#include <vector>

namespace Tovak {

class Effect;

// How a side of the campaign grows from level to level.
class ProgressionConfig : public Engine::Asset
{
public:
    const EnemyProgressionData* Find(Difficulty difficulty) const; // none when it has no entry
    std::array<EffectData, 2> Effects(const EnemyProgressionData& data, int level) const;

protected:
    void DescribeAs(Engine::Fields& fields, const char* dataSet);

private:
    std::vector<EnemyProgressionData> dataSet;
    std::shared_ptr<Effect> maxHPeffect, dmgEffect;
};

class EnemiesProgressionConfig : public ProgressionConfig
{
public:
    void Describe(Engine::Fields& fields) override { DescribeAs(fields, "EnemyProgressionDataSet"); }
};

class BossesProgressionConfig : public ProgressionConfig
{
public:
    void Describe(Engine::Fields& fields) override { DescribeAs(fields, "BossesProgressionDataSet"); }
};

} // namespace Tovak
