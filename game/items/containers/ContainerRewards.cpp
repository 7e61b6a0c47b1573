/*
 * Fills a box's reward list, hands it to the player and describes the possible contents for
 * display. SetRewards builds rewardItems in two passes, first the random draws by quality and then
 * the configured item rewards. GrantRewards gives out whatever that list holds, so the roll has to
 * come before it. GetContentInfoData reads only the configuration, so it works without a roll.
 */
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/ui/Sprite.h"
#include "game/core/IEventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/PlayerEvents.h"
#include "game/core/utils/IListExtensions.h"
#include "game/items/IItemsService.h"
#include "game/items/containers/Container.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/EquipableDataDatabase.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/skills/SkillData.h"
#include "game/items/skills/SkillDataDatabase.h"
#include "game/liveops/ICashShopService.h"
#include "game/liveops/shop/CashShopInfoDatabase.h"
#include "game/liveops/shop/CashShopItemInfo.h"

// What boxes give: the roll, the grant and the preview.
namespace Tovak {

namespace {

using Items = std::vector<std::shared_ptr<ItemData>>;

int DrawCount(IntRange range)
{
    return Engine::World::Get().GetRandom().Int(range[0], range[1]);
}

std::string Written(IntRange range)
{
    return std::to_string(range[0]) + "-" + std::to_string(range[1]);
}

template <class List> void Append(Items& items, const List& more)
{
    items.insert(items.end(), more.begin(), more.end());
}

// Lists that are drawn from alike, whatever their length.
std::vector<Items> PoolsFor(ContainerType type, WeaponQuality quality)
{
    const auto& items = Service<IItemsService>();
    std::vector<Items> pools;
    if (type == ContainerType::WEAPON || type == ContainerType::ANY)
        Append(pools.emplace_back(), items.WeaponsDB().GetAllWeaponsOfQuality(quality));
    if (type == ContainerType::SKILL_AND_ACC || type == ContainerType::ANY) {
        // ANY puts everything into the weapon list opened above, so each entry is as likely as the
        // next. SKILL_AND_ACC opens two lists: with 20 equipables and 5 skills, each list has half
        // the chance, so one equipable comes up in 2.5% of draws and one skill in 10%.
        const bool asOne = type == ContainerType::ANY;
        Append(asOne ? pools.back() : pools.emplace_back(), items.EquipablesDB().GetAllEquipables());
        Append(asOne ? pools.back() : pools.emplace_back(), items.SkillsDB().GetAllSkills());
    }
    return pools;
}

} // namespace

void Container::SetRewards()
{
    // Draw leaves out what rewardItems holds, so an earlier roll left in it would block its items
    // and be granted again.
    rewardItems.clear();
    for (const DropChancePerQuality& drop : Drops) {
        const int count = DrawCount(drop.DropRange);
        // When Draw finds nothing new, the count is dropped and this drop adds no entry.
        if (auto item = Draw(drop))
            rewardItems.emplace_back(std::move(item), count);
    }
    // These come after the draws, so Draw never has to avoid them; an item that was drawn already
    // is merged instead.
    for (const ItemDropChance& chance : itemRewards) {
        const int count = DrawCount(chance.DropRange);
        const std::shared_ptr<ItemData> item = chance.GetRandom();
        const auto same = std::find_if(rewardItems.begin(), rewardItems.end(),
                                       [&item](const auto& entry) { return entry.first == item; });
        if (same == rewardItems.end())
            rewardItems.emplace_back(item, count);
        else
            same->second += count;
    }
}

// An item that the box does not hold yet; none when it holds them all.
std::shared_ptr<ItemData> Container::Draw(const DropChancePerQuality& drop) const
{
    using namespace Multiplayer::IListExtensions;
    const std::vector<Items> pools = PoolsFor(ContainerType, drop.Quality);
    // Settles beforehand whether a new item exists at all; without it the loop below would never
    // end once every item is taken.
    const bool anyLeft = std::any_of(pools.begin(), pools.end(), [this](const Items& pool) {
        return std::any_of(pool.begin(), pool.end(), [this](const auto& item) { return !IsDrawn(item); });
    });
    // Picks again until an item is new. rewardItems does not change meanwhile, so anyLeft stays
    // true until the return.
    while (anyLeft)
        if (auto item = GetRandom(GetRandom(pools)); item && !IsDrawn(item))
            return item;
    return nullptr;
}

bool Container::IsDrawn(const std::shared_ptr<ItemData>& item) const
{
    // Items are the same when their pointers are, so two separate objects with equal contents
    // count as different.
    return std::any_of(rewardItems.begin(), rewardItems.end(),
                       [&item](const auto& entry) { return entry.first == item; });
}

void Container::GrantRewards()
{
    Inventory& inventory = *Service<IMasterManagerService>().Dazu()->Find<Inventory>();
    auto& events = Service<IEventAggregator>();
    for (const auto& [item, count] : rewardItems) {
        inventory.AddItem(item, count);
        // Raised after AddItem, so listeners find the item already in the inventory.
        events.Invoke(this, OnInventoryItemAddedEventArgs{item->guid});
    }
    // Must stay last, since the loop above still reads the box's own rewardItems.
    Discard();
}

std::vector<CashShopItemInfo> Container::GetContentInfoData() const
{
    std::vector<CashShopItemInfo> infos;
    for (const DropChancePerQuality& drop : Drops) {
        // Only these two types have a generic picture to show. For others each drop is logged and
        // skipped, while the item rewards below are still listed.
        if (ContainerType != ContainerType::WEAPON && ContainerType != ContainerType::SKILL_AND_ACC) {
            Engine::Log::Error("Unsupported container type!");
            continue;
        }
        const auto& generic = Service<ICashShopService>().InfoDatabase();
        infos.push_back(ContainerType == ContainerType::WEAPON ? generic.GetGenericWeaponInfo(drop.Quality)
                                                               : generic.GetAccessoryOrSkillInfo());
        infos.back().Amount = Written(drop.DropRange);
    }
    for (const ItemDropChance& chance : itemRewards)
        infos.push_back(chance.GetInfo());
    return infos;
}

void Container::DropChancePerQuality::Describe(Engine::Fields& f)
{
    f("Quality", Quality)("DropRange", DropRange);
    // A lower bound of at least 1 keeps a drawn item from being listed with a count of zero.
    f.Check(DropRange[0] >= 1 && DropRange[0] <= DropRange[1], "DropRange", "[from, to], from 1 on");
}

std::shared_ptr<ItemData> ItemDropChance::GetRandom() const
{
    return Multiplayer::IListExtensions::GetRandom(ItemDatas);
}

CashShopItemInfo ItemDropChance::GetInfo() const
{
    CashShopItemInfo info;
    // With several candidates no single item can be shown, so the info keeps its defaults apart
    // from the amount.
    if (ItemDatas.size() == 1)
        info = ItemDatas.front()->GetShopItemInfo();
    // Equal bounds read as one number: 3 and 3 give "3", not "3-3".
    info.Amount = DropRange[0] == DropRange[1] ? std::to_string(DropRange[0]) : Written(DropRange);
    return info;
}

void ItemDropChance::Describe(Engine::Fields& f)
{
    f("ItemDatas", ItemDatas)("DropRange", DropRange)("Chance", Chance);
    // GetRandom picks from this list, and SetRewards uses the result without a test.
    f.Check(!ItemDatas.empty(), "ItemDatas", "at least one item");
}

} // namespace Tovak
