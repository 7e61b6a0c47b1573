/*
 * Implements the plain item reward and the defaults that other reward kinds override. The item's
 * C++ type, and for plain items its name, decides the reward type, which in turn drives the
 * display order and the info window. Granting adds the item to an inventory and then raises
 * OnConsumed. A reward without an item has to override what reads itemData, such as GetIcon.
 */
#include "game/items/rewards/Reward.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Sprite.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/CurrencyData.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/skills/SkillData.h"
#include "game/ui/screens/inventory/IItemInfoService.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<Reward> registration("Reward");

template <class Kind> bool Is(const ItemData* item)
{
    // Also matches classes derived from Kind. A null item gives false, so callers needn't test for
    // it.
    return dynamic_cast<const Kind*>(item) != nullptr;
}

bool IsNamed(const ItemData& item, const char* part)
{
    // Matches a case-sensitive part of the name: "RedGem" contains "Gem", "redgem" doesn't.
    return item.Name().find(part) != std::string::npos;
}

} // namespace

RewardType Reward::GetRewardType() const
{
    const Tovak::ItemData* item = itemData.get();
    // The first match wins, so the order of these tests matters for an item that fits more than
    // one.
    if (Is<WeaponData>(item))
        return RewardType::WEAPON;
    if (Is<EquipableData>(item))
        return RewardType::EQUIPABLE;
    if (Is<SkillData>(item))
        return RewardType::SKILL;
    if (Is<SkinData>(item))
        return RewardType::SKIN;
    if (Is<ItemsSystem::CurrencyData>(item))
        return RewardType::CURRENCY;
    // typeid compares the exact class, so derived items don't pass. The null test must come first,
    // because typeid on a dereferenced null pointer throws. A plain item named "GemToken" counts
    // as GEMS, since that name is tested first.
    if (item && typeid(*item) == typeid(Tovak::ItemData)) {
        if (IsNamed(*item, "Gem"))
            return RewardType::GEMS;
        if (IsNamed(*item, "Token"))
            return RewardType::TOKEN;
    }
    // Everything unmatched ends here, including a missing item.
    return RewardType::DOLLARS;
}

int Reward::GetOrder() const
{
    // GetRewardType is virtual, so derived rewards are ranked by their own kind without overriding
    // this.
    return Service<IItemsService>().GetRewardOrder(GetRewardType());
}

std::shared_ptr<Engine::Sprite> Reward::GetIcon() const
{
    return itemData->InventoryIcon;
}

bool Reward::GrantReward()
{
    const auto& master = Service<IMasterManagerService>();
    master.Dazu()->Find<Inventory>()->AddItem(itemData, amount);
    OnConsumed();
    return true;
}

void Reward::ShowInfoUI()
{
    const RewardType type = GetRewardType();
    if (type == RewardType::EQUIPABLE || type == RewardType::SKILL || type == RewardType::SKIN ||
        type == RewardType::WEAPON)
        Service<IItemInfoService>().Init(itemData);
}

std::shared_ptr<Reward> Reward::GetCopy()
{
    // The copy shares the item but starts without the listeners of this reward's OnConsumed.
    return std::make_shared<Reward>(itemData, amount);
}

bool Reward::Validate() const
{
    const Tovak::ItemData* item = itemData.get();
    // Returns without logging, since the message below needs the item's name.
    if (!item)
        return false;
    if (Is<WeaponData>(item) || Is<SkillData>(item) || Is<SkinData>(item) || Is<EquipableData>(item))
        return true;
    if (typeid(*item) == typeid(Tovak::ItemData) && (IsNamed(*item, "Dollar") || IsNamed(*item, "Gem")))
        return true;
    Engine::Log::Error(
        "INVALID REWARD -> Item type is not supported, ask you bad programmers to add support!" +
        item->Name() + " " + Engine::AssetType::NameOf(*item));
    return false;
}

void Reward::Describe(Engine::Fields& f)
{
    f("itemData", itemData)("amount", amount);
    f.Check(itemData != nullptr, "itemData", "the name of an item");
    f.Check(amount > 0, "amount", "at least 1");
}

} // namespace Tovak
