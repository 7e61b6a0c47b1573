/*
 * Grants upgrade levels without payment by handing the upgrade and the amount to the upgrades
 * service.
 */
#include "game/items/rewards/RewardUpgrade.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/progress/IUpgradesService.h"
#include "game/items/progress/UpgradeData.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<RewardUpgrade> registration("RewardUpgrade");
}

std::string RewardUpgrade::GetAmountText() const
{
    // No space is inserted: 2 with the unit "lvl" reads "+2lvl".
    return "+" + std::to_string(amount) + xpLocalizedString.Get();
}

std::shared_ptr<Engine::Sprite> RewardUpgrade::GetIcon() const
{
    return upgradeData->GetIconSprite(0);
}

bool RewardUpgrade::GrantReward()
{
    return Service<IUpgradesService>().AddLevelsToUpgradeWithoutCharge(*upgradeData, amount);
}

std::shared_ptr<Reward> RewardUpgrade::GetCopy()
{
    // The base's GetCopy would build a plain Reward and lose upgradeData and the unit text.
    return Engine::CopyOf(*this);
}

void RewardUpgrade::Describe(Engine::Fields& f)
{
    f("amount", amount)("upgradeData", upgradeData)("xpLocalizedString", xpLocalizedString);
    // Required, because GetIcon and GrantReward dereference it directly.
    f.Check(upgradeData != nullptr, "upgradeData", "the name of an upgrade");
}

} // namespace Tovak
