/*
 * Grants experience by passing the amount to the player level service; no item or inventory is
 * involved.
 */
#include "game/items/rewards/RewardExperience.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/progress/IPlayerLevelService.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<RewardExperience> registration("RewardExperience");
}

bool RewardExperience::GrantReward()
{
    Service<IPlayerLevelService>().AddExp(amount);
    return true;
}

std::shared_ptr<Reward> RewardExperience::GetCopy()
{
    auto copy = std::make_shared<RewardExperience>(amount);
    // The constructor takes only the amount, so the icon must be carried over by hand.
    copy->icon = icon;
    return copy;
}

void RewardExperience::Describe(Engine::Fields& f)
{
    // Leaves out the base's Describe, whose check demands an item.
    f("amount", amount)("icon", icon);
}

} // namespace Tovak
