#include "game/combat/rules/ProgressionConfig.h"

#include "engine/content/Fields.h"
#include "game/combat/Effect.h"

#include <algorithm>

namespace Tovak {

namespace {

const Engine::RegisterAsset<EnemiesProgressionConfig> enemies("EnemiesProgressionConfig");
const Engine::RegisterAsset<BossesProgressionConfig> bosses("BossesProgressionConfig");

EffectData Permanent(const Effect& effect, int level, float perLevel)
{
    EffectData data;
    data.GUID = effect.GUID;
    data.value = static_cast<float>(level) * perLevel;
    data.duration = -1;
    return data;
}

} // namespace

void EnemyProgressionData::Describe(Engine::Fields& f)
{
    f("Difficulty", Difficulty)("extraHpPerLevel", extraHpPerLevel);
    f("extraDamagePerLevel", extraDamagePerLevel);
}

const EnemyProgressionData* ProgressionConfig::Find(Difficulty difficulty) const
{
    const auto found =
        std::find_if(dataSet.begin(), dataSet.end(), [difficulty](const EnemyProgressionData& data) {
            return data.Difficulty == difficulty;
        });
    return found == dataSet.end() ? nullptr : &*found;
}

std::array<EffectData, 2> ProgressionConfig::Effects(const EnemyProgressionData& data, int level) const
{
    return {Permanent(*maxHPeffect, level, data.extraHpPerLevel),
            Permanent(*dmgEffect, level, data.extraDamagePerLevel)};
}

void ProgressionConfig::DescribeAs(Engine::Fields& f, const char* key)
{
    f(key, dataSet)("maxHPeffect", maxHPeffect)("dmgEffect", dmgEffect);
    f.Check(maxHPeffect != nullptr, "maxHPeffect", "the name of an Effect");
    f.Check(dmgEffect != nullptr, "dmgEffect", "the name of an Effect");
}

} // namespace Tovak
