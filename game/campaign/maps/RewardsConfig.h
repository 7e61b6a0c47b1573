#pragma once

#include "engine/content/Asset.h"
#include "game/campaign/Difficulty.h"
#include "game/items/containers/ItemDropChance.h"

namespace Tovak {

class Reward;

// What the campaign pays at one difficulty.
class RewardsConfig : public Engine::Asset
{
public:
    Tovak::Difficulty Difficulty = Tovak::Difficulty::NORMAL;
    float enemyItemDropChance = 0;                     // of something that a mission asks for
    int enemyExperience = 0, bossExperience = 0;       // for each kill
    std::vector<ItemDropChance> enemyDrops, bossDrops; // here a range's upper end is drawn, too

    // `dollarBonusRate` counts once, for the first dollars, and only above 1.
    std::vector<std::shared_ptr<Reward>> GrantAndGetEnemyDropItemRewards(bool isBoss,
                                                                         float dollarBonusRate) const;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
