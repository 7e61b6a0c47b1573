/*
 * Turns a wheel segment into the reward it gives. A fixed reward with an item comes first, then
 * the weapon box, then an item drawn earlier and known by its guid, and last a new draw. The
 * caller passes that guid back to get the same item again instead of another random one.
 */
#include "game/liveops/wheel/FortuneWheelData.h"

#include "engine/scene/World.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/utils/IListExtensions.h"
#include "game/items/IItemsService.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/IContainerService.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/EquipableDataDatabase.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/rewards/RewardContainer.h"
#include "game/items/skills/SkillData.h"
#include "game/items/skills/SkillDataDatabase.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<FortuneWheelData> registration("FortuneWheelData");
}

std::shared_ptr<Reward> FortuneWheelData::GetReward(uint16_t itemGUID) const
{
    // This hands out the asset's own reward, so itemGUID and RewardAmount play no part here.
    if (reward && reward->ItemData())
        return reward.value;
    // A new box is made on each call, and its amount is 1 whatever RewardAmount says.
    if (RewardType == FortuneWheel::RewardType::COMMON_WEAPON_CONTAINER)
        return std::make_shared<RewardContainer>(
            Service<IContainerService>().CreateContainer(ContainerType::WEAPON, WeaponQuality::COMMON, true),
            true, 1);
    std::shared_ptr<ItemData> item;
    if (itemGUID != 0)
        item = Service<IItemsService>().GetItemFromGUID(itemGUID);
    // Reached with guid 0 and also when the earlier item can't be found, so an outdated guid leads
    // to a new draw.
    if (!item)
        item = Draw();
    return item ? std::make_shared<Reward>(item, RewardAmount) : nullptr;
}

std::shared_ptr<ItemData> FortuneWheelData::Draw() const
{
    using Multiplayer::IListExtensions::GetRandom;
    const auto& items = Service<IItemsService>();
    switch (RewardType) {
    case FortuneWheel::RewardType::RANDOM_COMMON_WEAPON:
        return GetRandom(items.WeaponsDB().GetAllWeaponsOfQuality(WeaponQuality::COMMON));
    case FortuneWheel::RewardType::RANDOM_RARE_WEAPON:
        return GetRandom(items.WeaponsDB().GetAllWeaponsOfQuality(WeaponQuality::RARE));
    case FortuneWheel::RewardType::RANDOM_ACC:
        // The kind is settled first, so both have an even chance however many items each has: 0.3
        // gives an equipable, 0.7 a skill.
        if (Engine::World::Get().GetRandom().Float(0, 1) < 0.5f)
            return GetRandom(items.EquipablesDB().GetAllEquipables());
        return GetRandom(items.SkillsDB().GetAllSkills());
    // The other kinds have nothing to draw from, which makes GetReward return null unless a fixed
    // reward is set.
    default:
        return nullptr;
    }
}

void FortuneWheelData::Describe(Engine::Fields& f)
{
    f("RewardType", RewardType)("RewardAmount", RewardAmount)("RewardIcon", RewardIcon)("reward", reward);
    // Has to match the cases in Draw, plus the box that GetReward makes itself. A kind added there
    // but not here would still be asked for a fixed reward.
    const bool draws = RewardType == FortuneWheel::RewardType::RANDOM_COMMON_WEAPON ||
                       RewardType == FortuneWheel::RewardType::RANDOM_RARE_WEAPON ||
                       RewardType == FortuneWheel::RewardType::RANDOM_ACC ||
                       RewardType == FortuneWheel::RewardType::COMMON_WEAPON_CONTAINER;
    f.Check(draws || reward, "reward", "a reward, since this kind draws none");
}

} // namespace Tovak
