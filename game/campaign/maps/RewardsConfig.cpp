/*
 * Rolls each possible drop of a fallen enemy or boss on its own, pays out those that hit at once,
 * and returns them already granted.
 */
#include "game/campaign/maps/RewardsConfig.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "game/items/data/ItemData.h"
#include "game/items/rewards/Reward.h"

#include <cmath>

namespace Tovak {

namespace {
const Engine::RegisterAsset<RewardsConfig> registration("RewardsConfig");
}

void RewardsConfig::Describe(Engine::Fields& f)
{
    f("Difficulty", Difficulty)("enemyItemDropChance", enemyItemDropChance);
    f("enemyExperience", enemyExperience)("enemyDrops", enemyDrops);
    f("bossExperience", bossExperience)("bossDrops", bossDrops);
}

std::vector<std::shared_ptr<Reward>>
RewardsConfig::GrantAndGetEnemyDropItemRewards(bool isBoss, float dollarBonusRate) const
{
    Engine::Random& random = Engine::World::Get().GetRandom();
    std::vector<std::shared_ptr<Reward>> rewards;
    bool hasBonus = dollarBonusRate > 0;
    for (const ItemDropChance& drop : isBoss ? bossDrops : enemyDrops) {
        if (drop.Chance < random.Unit())
            continue;
        const auto item = drop.GetRandom();
        // Int() leaves out its upper end, hence the + 1: a range of 2 to 4 can yield 4.
        const int amount = random.Int(drop.DropRange[0], drop.DropRange[1] + 1);
        const auto reward = std::make_shared<Reward>(item, amount);
        if (hasBonus && item->Name().find("Dollar") != std::string::npos) {
            // A rate of 1.5 on 10 dollars adds 5. Halves go to the even number by default, so on 5
            // dollars it adds 2, not 3.
            const float bonus = std::max(dollarBonusRate - 1, 0.0f) * static_cast<float>(amount);
            reward->AddAmount(static_cast<int>(std::nearbyint(bonus)));
            hasBonus = false;
        }
        rewards.push_back(reward);
        // The bonus must be in the amount by now, as this pays it out.
        reward->GrantReward();
    }
    return rewards;
}

} // namespace Tovak
