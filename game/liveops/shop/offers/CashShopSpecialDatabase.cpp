/*
 * Draws the special offer, an item in one of several amounts, or rebuilds it from a save.
 * Candidates gathers the items that have a price list and aren't excluded, and both ways of making
 * an offer choose from it. One random index, the tier, picks the amount and the price together, so
 * each price list has to be as long as ItemAmount. The background isn't saved but worked out from
 * the item each time.
 */
#include "game/liveops/shop/offers/CashShopSpecialDatabase.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/utils/IListExtensions.h"
#include "game/items/IItemsService.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/EquipableDataDatabase.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/skills/SkillData.h"
#include "game/items/skills/SkillDataDatabase.h"
#include "game/liveops/shop/offers/CashShopSpecialListing.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CashShopSpecialDatabase> registration("CashShopSpecialDatabase");
}

// Picks the price list by the item's class and, for weapons, by quality. Null means the item can't
// be offered: a weapon of another quality, or an item that is no weapon, equipable or skill. The
// pointer leads into this asset, so it is good only as long as the asset is.
const std::vector<int>* CashShopSpecialDatabase::CostsOf(const ItemData& item) const
{
    if (dynamic_cast<const EquipableData*>(&item))
        return &AccCosts;
    if (dynamic_cast<const SkillData*>(&item))
        return &SkillCosts;
    const auto* weapon = dynamic_cast<const WeaponData*>(&item);
    if (weapon && weapon->Quality == WeaponQuality::COMMON)
        return &CommonWeaponCosts;
    if (weapon && weapon->Quality == WeaponQuality::RARE)
        return &RareWeaponCosts;
    if (weapon && weapon->Quality == WeaponQuality::EPIC)
        return &EpicWeaponCosts;
    return nullptr;
}

std::vector<std::shared_ptr<ItemData>> CashShopSpecialDatabase::Candidates() const
{
    const auto& service = Service<IItemsService>();
    std::vector<std::shared_ptr<ItemData>> items;
    const auto append = [&items](const auto& more) { items.insert(items.end(), more.begin(), more.end()); };
    append(service.WeaponsDB().GetAllWeapons());
    append(service.EquipablesDB().GetAllEquipables());
    append(service.SkillsDB().GetAllSkills());
    // Dropping items without a price list here is what lets GetSpecialListing use the result of
    // CostsOf without a null check.
    std::erase_if(items, [this](const auto& item) {
        return !CostsOf(*item) || Multiplayer::IListExtensions::Contains(ExcludedItems, item);
    });
    return items;
}

std::shared_ptr<CashShopSpecialListing>
CashShopSpecialDatabase::GetSpecialListing(std::function<void()> callback) const
{
    // The upper bound is left out, so three amounts give tier 0, 1 or 2.
    const auto tier =
        static_cast<size_t>(Engine::World::Get().GetRandom().Int(0, static_cast<int>(ItemAmount.size())));
    const auto item = Multiplayer::IListExtensions::GetRandom(Candidates());
    if (!item)
        return nullptr;
    auto offer = std::make_shared<CashShopSpecialListing>();
    offer->ItemData = item;
    offer->ItemCount = ItemAmount.at(tier);
    // The price is for the whole lot, not for one piece. With amounts 1, 3, 5 and costs 10, 25,
    // 40, tier 1 offers three copies for 25 gems in all.
    offer->ItemCost = CostsOf(*item)->at(tier);
    offer->backgroundSprite = GetBackgroundSprite(*item);
    offer->OnBuyCallback = std::move(callback);
    return offer;
}

std::shared_ptr<CashShopSpecialListing>
CashShopSpecialDatabase::GetDataFromSave(const CashShopSpecialListingSave& save,
                                         std::function<void()> callback) const
{
    // Searching the candidates rather than all items means that a saved offer is dropped once its
    // item has been excluded or has lost its price list.
    const auto item = Multiplayer::IListExtensions::Find(
        Candidates(), [&save](const auto& candidate) { return candidate->guid == save.ItemDataGUID; });
    if (!item)
        return nullptr;
    auto offer = std::make_shared<CashShopSpecialListing>();
    offer->ItemData = item;
    // Amount and price come from the save, so an offer already made keeps its terms when the lists
    // in this asset change.
    offer->ItemCount = save.ItemCount;
    offer->ItemCost = save.ItemCost;
    offer->PaymentType = save.PaymentType;
    offer->IsAvailable = save.IsAvailable;
    offer->backgroundSprite = GetBackgroundSprite(*item);
    offer->OnBuyCallback = std::move(callback);
    return offer;
}

// Weapons are told apart by quality, equipables by type, and what is left is compared with the
// skills named in this asset. Null is a valid answer and leaves the offer without a background.
std::shared_ptr<Engine::Sprite> CashShopSpecialDatabase::GetBackgroundSprite(const ItemData& item) const
{
    if (const auto* weapon = dynamic_cast<const WeaponData*>(&item)) {
        if (weapon->Quality == WeaponQuality::COMMON)
            return CommonSprite;
        if (weapon->Quality == WeaponQuality::RARE)
            return RareSprite;
        return weapon->Quality == WeaponQuality::EPIC ? EpicSprite : nullptr;
    }
    if (const auto* equipable = dynamic_cast<const EquipableData*>(&item)) {
        const std::pair<EquipableType, std::shared_ptr<Engine::Sprite>> sprites[] = {
            {EquipableType::COLLAR, CollarSprite},
            {EquipableType::TOY, ToySprite},
            {EquipableType::TREAT, TreatSprite},
            {EquipableType::GROOMING, GroomingSprite}};
        for (const auto& [type, sprite] : sprites)
            if (equipable->EquipableType == type)
                return sprite;
        return nullptr;
    }
    // Berserker and Frenzy share a picture, as do HotFrag and Sweeper, so nine skills need seven
    // sprites.
    const std::pair<std::shared_ptr<SkillData>, std::shared_ptr<Engine::Sprite>> sprites[] = {
        {BarrierSkill, BarrierSprite},        {BerserkerSkill, BerserkerFrenzySprite},
        {FrenzySkill, BerserkerFrenzySprite}, {DoctorSkill, DoctorSprite},
        {HotFragSkill, HotFragSweeperSprite}, {SweeperSkill, HotFragSweeperSprite},
        {LuckyCharmSkill, LuckyCharmSprite},  {ThrusterSkill, ThrusterSprite},
        {TurretSkill, TurretSprite}};
    for (const auto& [skill, sprite] : sprites)
        if (skill && skill->guid == item.guid)
            return sprite;
    return nullptr;
}

void CashShopSpecialDatabase::Describe(Engine::Fields& f)
{
    f("ResetTime", ResetTime)("ItemAmount", ItemAmount)("ExcludedItems", ExcludedItems);
    f("CommonWeaponCosts", CommonWeaponCosts)("RareWeaponCosts", RareWeaponCosts);
    f("EpicWeaponCosts", EpicWeaponCosts)("AccCosts", AccCosts)("SkillCosts", SkillCosts);
    f("BarrierSkill", BarrierSkill)("BerserkerSkill", BerserkerSkill)("FrenzySkill", FrenzySkill);
    f("DoctorSkill", DoctorSkill)("HotFragSkill", HotFragSkill)("SweeperSkill", SweeperSkill);
    f("LuckyCharmSkill", LuckyCharmSkill)("ThrusterSkill", ThrusterSkill)("TurretSkill", TurretSkill);
    f("BarrierSprite", BarrierSprite)("BerserkerFrenzySprite", BerserkerFrenzySprite);
    f("CollarSprite", CollarSprite)("CommonSprite", CommonSprite)("DoctorSprite", DoctorSprite);
    f("EpicSprite", EpicSprite)("GroomingSprite", GroomingSprite);
    f("HotFragSweeperSprite", HotFragSweeperSprite)("LuckyCharmSprite", LuckyCharmSprite);
    f("RareSprite", RareSprite)("ThrusterSprite", ThrusterSprite)("ToySprite", ToySprite);
    f("TreatSprite", TreatSprite)("TurretSprite", TurretSprite);
    f.Check(!ItemAmount.empty(), "ItemAmount", "at least one amount");
    // The pairs hold references, so the price lists aren't copied for the check.
    const std::pair<const char*, const std::vector<int>&> prices[] = {
        {"CommonWeaponCosts", CommonWeaponCosts},
        {"RareWeaponCosts", RareWeaponCosts},
        {"EpicWeaponCosts", EpicWeaponCosts},
        {"AccCosts", AccCosts},
        {"SkillCosts", SkillCosts}};
    // A list shorter than ItemAmount would make at() throw as soon as a high tier is drawn.
    for (const auto& [key, costs] : prices)
        f.Check(costs.size() == ItemAmount.size(), key, "one price for each of ItemAmount");
}

} // namespace Tovak
