/*
 * Declares the component behind IItemsService. It holds a shared pointer to each table and serves
 * them in two ways: large databases are handed out whole, while smaller tables stay private and
 * are reached through lookup methods. The pointers start out null and are filled by Describe, so
 * the accessors may be used only after that.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/items/IItemsService.h"

namespace Tovak {

// These six have no accessor, so users of this header never need their definitions.
class CategoryItemIcons;
class ConversionDatabase;
class MiscItemDB;
class RewardsOrderConfig;
class SellDatabase;
class WeaponSubTypeSprites;

// The databases and tables, all set in content.
class ItemsService : public Engine::Component, public IItemsService
{
public:
    // The method is const, yet the reference isn't: a const shared_ptr still gives access to a
    // changeable object. The same holds for the other table accessors. A null table must not be
    // dereferenced, so Describe checks each one.
    WeaponDataDatabase& WeaponsDB() const override { return *weaponsDB; }
    WeaponQualityDataDatabase& WeaponsQualityDB() const override { return *weaponsQualityDB; }
    // The qualified name means the type; the bare name would mean this method.
    Tovak::RangedWeaponsExtendedDamageDB& RangedWeaponsExtendedDamageDB() const override
    {
        return *rangedWeaponsExtendedDamageDB;
    }
    EquipableDataDatabase& EquipablesDB() const override { return *equipablesDB; }
    Tovak::EquipablesProgressionConfig& EquipablesProgressionConfig() const override
    {
        return *equipablesProgressionConfig;
    }
    SkillDataDatabase& SkillsDB() const override { return *skillsDB; }
    Tovak::SkillsProgressionConfig& SkillsProgressionConfig() const override
    {
        return *skillsProgressionConfig;
    }
    SkinDataDatabase& SkinsDB() const override { return *skinsDB; }
    SkinBonusDataDatabase& SkinBonusesDB() const override { return *skinBonusesDB; }
    Tovak::HeroesDB& HeroesDB() const override { return *heroesDB; }
    std::shared_ptr<Engine::Sound> GetReloadAudioClip(WeaponSubType subType) const override;
    int GetRewardOrder(RewardType rewardType) const override;
    std::shared_ptr<Engine::Sprite> GetItemCategoryIcon(const ItemData* itemData) const override;
    std::shared_ptr<Engine::Sprite> GetSlotSprite(EquipedItemType itemType) const override;
    std::shared_ptr<Engine::Sprite> GetWeaponCategoryIcon(WeaponSubType subType) const override;
    ConversionData GetConversionDataFromType(EquipedItemType type) const override;
    std::shared_ptr<ItemData> GetItemFromGUID(uint16_t guid) const override;
    int GetSellRate(const ItemData& itemData, PaymentType& paymentType) const override;
    ItemProgressionConfig& HeroProgressionConfig() const override { return *heroProgressionConfig; }
    // Returns the member itself, not a copy, so the reference is good only while the service
    // lives.
    const std::vector<std::shared_ptr<CurrencyData>>& CurrencyDatas() const override { return currencyDatas; }
    std::shared_ptr<CurrencyData> GetCurrencyData(PaymentType paymentType) const override;

    void Describe(Engine::Fields& fields) override;

private:
    std::shared_ptr<WeaponDataDatabase> weaponsDB;
    std::shared_ptr<WeaponQualityDataDatabase> weaponsQualityDB;
    // Qualified for the same reason as in the accessors: inside the class the bare name is the
    // method.
    std::shared_ptr<Tovak::RangedWeaponsExtendedDamageDB> rangedWeaponsExtendedDamageDB;
    std::shared_ptr<EquipableDataDatabase> equipablesDB;
    std::shared_ptr<Tovak::EquipablesProgressionConfig> equipablesProgressionConfig;
    std::shared_ptr<SkillDataDatabase> skillsDB;
    std::shared_ptr<Tovak::SkillsProgressionConfig> skillsProgressionConfig;
    std::shared_ptr<SkinDataDatabase> skinsDB;
    std::shared_ptr<SkinBonusDataDatabase> skinBonusesDB;
    std::shared_ptr<ItemProgressionConfig> heroProgressionConfig;
    std::shared_ptr<Tovak::HeroesDB> heroesDB;
    // From here to weaponSubTypeSprites the tables are reached only through the lookup methods.
    // miscDB, for example, is used as the last step of GetItemFromGUID.
    std::shared_ptr<MiscItemDB> miscDB;
    std::shared_ptr<CategoryItemIcons> categoryItemIcons;
    std::shared_ptr<RewardsOrderConfig> rewardsOrder;
    std::shared_ptr<ConversionDatabase> conversionDatabase;
    std::shared_ptr<SellDatabase> sellDatabase;
    std::shared_ptr<WeaponSubTypeSprites> weaponSubTypeSprites;
    // The only member here that isn't a single table, and the one that Describe doesn't check.
    std::vector<std::shared_ptr<CurrencyData>> currencyDatas;
};

} // namespace Tovak
