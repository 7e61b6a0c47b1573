#pragma once

#include "engine/content/Asset.h"

namespace Tovak {

// What a patrol earns in an hour, by the player's level.
class PatrolDatabase : public Engine::Asset
{
public:
    // Rises evenly from level 0 to maxLevel and stays there.
    struct LinearReward
    {
        int minValue = 0, maxValue = 0, maxLevel = 1;
        float GetReward(int level) const;
        void Describe(Engine::Fields& fields);
    };
    LinearReward dollarsRewards, experienceRewards;

    float GetDollarsRewardForLevel(int level) const { return dollarsRewards.GetReward(level); }
    float GetExperienceRewardForLevel(int level) const { return experienceRewards.GetReward(level); }
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
