/*
 * Answers questions about items by passing each one to the table that knows the answer. Describe
 * fills the tables, and the lookups dereference them without a test of their own, so it has to run
 * first. Little is decided here: GetItemFromGUID tries one table after another, and
 * GetCurrencyData searches its own list. Nothing is cached or changed by a lookup.
 */
#include "game/items/ItemsService.h"

#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/items/data/CategoryItemIcons.h"
#include "game/items/data/ConversionDatabase.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/EquipableDataDatabase.h"
#include "game/items/data/EquipablesProgressionConfig.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/HeroesDB.h"
#include "game/items/data/ItemProgressionConfig.h"
#include "game/items/data/MiscItemDB.h"
#include "game/items/data/RangedWeaponsExtendedDamageDB.h"
#include "game/items/data/SellDatabase.h"
#include "game/items/data/SkinBonusDataDatabase.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/SkinDataDatabase.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/data/WeaponQualityDataDatabase.h"
#include "game/items/rewards/RewardsOrderConfig.h"
#include "game/items/skills/SkillData.h"
#include "game/items/skills/SkillDataDatabase.h"
#include "game/items/skills/SkillsProgressionConfig.h"
#include "game/liveops/shop/CurrencyData.h"
#include "game/ui/screens/hud/WeaponSubTypeSprites.h"

namespace Tovak {

namespace {

// Exists only for its constructor, which makes the component known under this name as the program
// starts. Nothing needs to refer to the variable.
const Engine::RegisterComponent<ItemsService> registration("ItemsService");

} // namespace

std::shared_ptr<Engine::Sound> ItemsService::GetReloadAudioClip(WeaponSubType subType) const
{
    return weaponsDB->GetReloadSound(subType);
}

int ItemsService::GetRewardOrder(RewardType rewardType) const
{
    return rewardsOrder->GetOrder(rewardType);
}

// itemData is passed on as it is, null included, so the icon table decides what to show without an
// item.
std::shared_ptr<Engine::Sprite> ItemsService::GetItemCategoryIcon(const ItemData* itemData) const
{
    return categoryItemIcons->GetCategoryIcon(itemData);
}

std::shared_ptr<Engine::Sprite> ItemsService::GetSlotSprite(EquipedItemType itemType) const
{
    return categoryItemIcons->GetSlotSprite(itemType);
}

std::shared_ptr<Engine::Sprite> ItemsService::GetWeaponCategoryIcon(WeaponSubType subType) const
{
    return weaponSubTypeSprites->GetWeaponSprite(subType);
}

ConversionData ItemsService::GetConversionDataFromType(EquipedItemType type) const
{
    return conversionDatabase->GetData(type);
}

// The earlier database wins, should two know the same number.
std::shared_ptr<ItemData> ItemsService::GetItemFromGUID(uint16_t guid) const
{
    // Each result is kept only if it isn't null; otherwise the search goes on. A hero's number is
    // thus looked up in the weapons, skills, equipables and skins before the heroes are asked.
    if (auto weapon = weaponsDB->GetWeaponDataFromGUID(guid))
        return weapon;
    if (auto skill = skillsDB->GetSkillDataFromGUID(guid))
        return skill;
    if (auto equipable = equipablesDB->GetEquipableDataFromGUID(guid))
        return equipable;
    if (auto skin = skinsDB->GetSkinDataFromGUID(guid))
        return skin;
    if (auto hero = heroesDB->GetHeroFromGUID(guid))
        return hero;
    // The last table's answer is returned untested, so it also decides what an unknown number
    // gives.
    return miscDB->GetItemFromGUID(guid);
}

int ItemsService::GetSellRate(const ItemData& itemData, PaymentType& paymentType) const
{
    // The currency is the same for every item and is written whatever the rate turns out to be.
    paymentType = sellDatabase->paymentType;
    return sellDatabase->GetRate(itemData);
}

std::shared_ptr<CurrencyData> ItemsService::GetCurrencyData(PaymentType paymentType) const
{
    // The first match wins, so a second entry with the same type would never be returned. Entries
    // are dereferenced, so none may be null.
    for (const auto& data : currencyDatas)
        if (data->PaymentType == paymentType)
            return data;
    return nullptr;
}

void ItemsService::Describe(Engine::Fields& f)
{
    // Takes the pointer by reference, because f must be able to fill the member itself. The check
    // follows the reading and uses the same key, so a complaint names the entry concerned. The
    // parameter is auto because each table has its own type.
    const auto table = [&f](const char* key, auto& value) {
        f(key, value);
        f.Check(value != nullptr, key, "the name of this table");
    };
    table("WeaponsDB", weaponsDB);
    table("WeaponsQualityDB", weaponsQualityDB);
    table("RangedWeaponsExtendedDamageDB", rangedWeaponsExtendedDamageDB);
    table("EquipablesDB", equipablesDB);
    table("EquipablesProgressionConfig", equipablesProgressionConfig);
    table("SkillsDB", skillsDB);
    table("SkillsProgressionConfig", skillsProgressionConfig);
    table("SkinsDB", skinsDB);
    table("SkinBonusesDB", skinBonusesDB);
    table("HeroProgressionConfig", heroProgressionConfig);
    table("HeroesDB", heroesDB);
    table("MiscDB", miscDB);
    table("categoryItemIcons", categoryItemIcons);
    table("rewardsOrder", rewardsOrder);
    table("conversionDatabase", conversionDatabase);
    table("sellDatabase", sellDatabase);
    table("weaponSubTypeSprites", weaponSubTypeSprites);
    // Read without a check, so the list may stay empty. GetCurrencyData then returns null for
    // every type.
    f("CurrencyDatas", currencyDatas);
}

} // namespace Tovak
