/*
 * Turns the reward type of a listing into a box kind and quality, then sells that box and opens it
 * on the spot. Buying and previewing both go through OriginalOf, which turns away types that are
 * not boxes, so KindOf is reached only with a type in the box range.
 */
#include "game/liveops/shop/listings/CashShopContainerListing.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/IContainerService.h"
#include "game/liveops/shop/CashShopItemInfo.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<CashShopContainerListing> registration("CashShopContainerListing");

// Relies on the order of the enum: the box types must stay in one unbroken run between these two
// ends.
bool IsBox(Missions::RewardType type)
{
    return type >= Missions::RewardType::COMMON_WEAPON_CONTAINER &&
           type <= Missions::RewardType::ULTIMATE_ACC_CONTAINER;
}

// The shop knows all boxes, also those that missions never give. Weapons and gear take turns.
Missions::BoxKind KindOf(Missions::RewardType type)
{
    // The first box type has place 0. Place 5 is odd, so it is SKILL_AND_ACC, and 5 / 2 gives
    // quality 2; place 4 is the weapon box of that same quality.
    const int place =
        static_cast<int>(type) - static_cast<int>(Missions::RewardType::COMMON_WEAPON_CONTAINER);
    return {place % 2 == 0 ? ContainerType::WEAPON : ContainerType::SKILL_AND_ACC,
            static_cast<WeaponQuality>(place / 2)};
}

std::shared_ptr<Container> OriginalOf(Missions::RewardType type) // or none
{
    if (!IsBox(type))
        return nullptr;
    const auto [kind, quality] = KindOf(type);
    return Service<IContainerService>().GetContainerOriginal(kind, quality);
}

} // namespace

bool CashShopContainerListing::Buy()
{
    // The box is looked up before Pay, so a type without one costs the player nothing.
    if (!OriginalOf(ItemType) || !Pay())
        return false;
    const auto [kind, quality] = KindOf(ItemType);
    Service<IContainerService>().CreateContainer(kind, quality, true)->Open();
    OnBought();
    return true;
}

std::vector<CashShopItemInfo> CashShopContainerListing::GetContentInfo() const
{
    const auto original = OriginalOf(ItemType);
    return original ? original->GetContentInfoData() : std::vector<CashShopItemInfo>();
}

void CashShopContainerListing::Describe(Engine::Fields& f)
{
    CashShopListing::Describe(f);
    f.Check(IsBox(ItemType), "ItemType", "one of the boxes");
}

} // namespace Tovak
