/*
 * Turns a kind of reward into what the player gets. Dollars and gems go to the wallet, while a box
 * kind is first mapped to a container type and quality, from which a container is created and
 * opened. Kinds outside both groups pass through without effect.
 */
#include "game/liveops/missions/MissionRewardType.h"

#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/IContainerService.h"

namespace Tovak::Missions {

// RARE_ACC_CONTAINER, for example, becomes SKILL_AND_ACC with RARE.
std::optional<BoxKind> BoxOf(RewardType type)
{
    switch (type) {
    case RewardType::COMMON_WEAPON_CONTAINER:
        return BoxKind{ContainerType::WEAPON, WeaponQuality::COMMON};
    case RewardType::COMMON_ACC_CONTAINER:
        return BoxKind{ContainerType::SKILL_AND_ACC, WeaponQuality::COMMON};
    case RewardType::RARE_WEAPON_CONTAINER:
        return BoxKind{ContainerType::WEAPON, WeaponQuality::RARE};
    case RewardType::RARE_ACC_CONTAINER:
        return BoxKind{ContainerType::SKILL_AND_ACC, WeaponQuality::RARE};
    case RewardType::EPIC_WEAPON_CONTAINER:
        return BoxKind{ContainerType::WEAPON, WeaponQuality::EPIC};
    case RewardType::EPIC_ACC_CONTAINER:
        return BoxKind{ContainerType::SKILL_AND_ACC, WeaponQuality::EPIC};
    // Dollars, gems, skins and the boxes from ROYAL_WEAPON_CONTAINER on end here, so Grant must
    // test for currency itself.
    default:
        return std::nullopt;
    }
}

void Grant(RewardType type, int amount)
{
    auto& wallet = Service<IResourcesService>();
    if (type == RewardType::DOLLARS)
        wallet.AddDollars(amount);
    else if (type == RewardType::GEMS)
        wallet.AddGems(amount);
    else if (const auto box = BoxOf(type))
        Service<IContainerService>().CreateContainer(box->type, box->quality, true)->Open();
}

} // namespace Tovak::Missions
