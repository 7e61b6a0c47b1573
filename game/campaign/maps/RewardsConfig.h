#pragma once

#include "engine/content/Asset.h"
#include "game/campaign/Difficulty.h"

namespace Tovak {

// What the campaign pays at one difficulty.
class RewardsConfig : public Engine::Asset
{
public:
    Tovak::Difficulty Difficulty = Tovak::Difficulty::NORMAL;
    int enemyExperience = 0, bossExperience = 0; // for each kill

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
