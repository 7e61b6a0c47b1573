#pragma once

#include "game/campaign/Difficulty.h"

namespace Engine {
class Fields;
}

namespace Tovak {

// How much stronger units get with each level of one difficulty.
struct EnemyProgressionData
{
    Tovak::Difficulty Difficulty{};
    float extraHpPerLevel = 0;     // whole hit points
    float extraDamagePerLevel = 0; // a fraction
    void Describe(Engine::Fields& fields);
};

using BossProgressionData = EnemyProgressionData;

} // namespace Tovak
