/*
 * Gives out one login reward: dollars, gems, a weapon or a box, depending on RewardType. For
 * weapons, Roll draws one that fits the type and Restore puts a known one back; both leave its
 * GUID in the reward, where Grant looks it up. The checks rely on the order of
 * DailyLogin::RewardType, in which currencies come before weapons and weapons before boxes.
 */
#include "game/liveops/login/LoginRewardData.h"

#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Sprite.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/utils/IListExtensions.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/IItemsService.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/IContainerService.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/inventory/Inventory.h"
#include "game/liveops/missions/MissionRewardType.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<LoginRewardData> registration("LoginRewardData");

WeaponDataDatabase& Weapons()
{
    return Service<IItemsService>().WeaponsDB();
}

// The kinds of weapons stand in the same order for each quality.
WeaponSubType SubTypeOf(DailyLogin::RewardType type)
{
    constexpr WeaponSubType order[] = {WeaponSubType::MELEE, WeaponSubType::PISTOL, WeaponSubType::RIFLE,
                                       WeaponSubType::SHOTGUN, WeaponSubType::ROCKET};
    // RARE_PISTOL stands 6 places after COMMON_MELEE, and 6 % 5 is 1, which is PISTOL. A new kind
    // has to go into both qualities and into this list at the same place.
    return order[(static_cast<int>(type) - static_cast<int>(DailyLogin::RewardType::COMMON_MELEE)) %
                 std::size(order)];
}

} // namespace

void LoginRewardData::Roll()
{
    if (RewardType < DailyLogin::RewardType::COMMON_MELEE || IsContainer())
        return;
    const bool isRare = RewardType >= DailyLogin::RewardType::RARE_MELEE;
    auto weapons = Weapons().GetAllWeaponsOfQuality(isRare ? WeaponQuality::RARE : WeaponQuality::COMMON);
    std::erase_if(weapons, [this](const auto& weapon) { return weapon->SubType != SubTypeOf(RewardType); });
    // If no weapon fits, the reward keeps the GUID and icon it had.
    if (const auto chosen = Multiplayer::IListExtensions::GetRandom(weapons))
        Restore(chosen->guid);
}

void LoginRewardData::Restore(uint16_t weapon)
{
    RewardGUID = weapon;
    // 0 is not looked up. The configured icon then stays, as it does for a GUID that finds no
    // weapon.
    if (const auto data = weapon ? Weapons().GetWeaponDataFromGUID(weapon) : nullptr)
        RewardIcon = data->InventoryIcon;
}

void LoginRewardData::Grant() const
{
    auto& wallet = Service<IResourcesService>();
    if (RewardType == DailyLogin::RewardType::DOLLARS)
        wallet.AddDollars(RewardAmount);
    else if (RewardType == DailyLogin::RewardType::GEMS)
        wallet.AddGems(RewardAmount);
    else if (IsContainer()) {
        // The boxes stand in the same order as those of missions.
        const int place = static_cast<int>(RewardType) -
                          static_cast<int>(DailyLogin::RewardType::COMMON_WEAPON_CONTAINER) +
                          static_cast<int>(Missions::RewardType::COMMON_WEAPON_CONTAINER);
        // RARE_WEAPON_CONTAINER is 2 places after the first box here, so it becomes the mission
        // type 2 places after the first box there. A box added to one enum has to be added to the
        // other at the same place.
        const auto box = *Missions::BoxOf(static_cast<Missions::RewardType>(place));
        Service<IContainerService>().CreateContainer(box.type, box.quality, true)->Open(false, true);
    } else if (const auto weapon = Weapons().GetWeaponDataFromGUID(RewardGUID)) {
        // Reached only when the GUID finds a weapon, so a random reward has to be rolled or
        // restored before it can be granted.
        const auto& master = Service<IMasterManagerService>();
        master.Dazu()->Find<Inventory>()->AddItem(weapon, RewardAmount);
    }
}

void LoginRewardData::Describe(Engine::Fields& f)
{
    f("guid", guid)("RewardType", RewardType)("RewardAmount", RewardAmount)("RewardIcon", RewardIcon);
    f("IsRandomReward", IsRandomReward)("RewardGUID", RewardGUID);
    f.Check(RewardAmount > 0, "RewardAmount", "at least 1");
}

} // namespace Tovak
