/*
 * Declares the interface through which the game reads item data without knowing where the tables
 * are kept. One half hands out whole tables by reference, the other answers single questions such
 * as an icon, a sell rate or the item behind a number. Every method is const, but the tables come
 * back as non-const references, so a caller could change data that others share.
 */
#pragma once

#include "game/core/IService.h"
#include "game/core/wallet/PaymentType.h"
#include "game/items/WeaponSubType.h"
#include "game/items/data/EquipedItemType.h"
#include "game/items/rewards/RewardType.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace Engine {
class Sound;
class Sprite;
} // namespace Engine

namespace Tovak {

// Used here only in references, pointers and return types. A caller that looks inside one of them
// must include its header, and so must a caller of GetConversionDataFromType, which returns its
// result by value.
class CurrencyData;
class EquipableDataDatabase;
class EquipablesProgressionConfig;
class HeroesDB;
class ItemData;
class ItemProgressionConfig;
class RangedWeaponsExtendedDamageDB;
class SkillDataDatabase;
class SkillsProgressionConfig;
class SkinBonusDataDatabase;
class SkinDataDatabase;
class WeaponDataDatabase;
class WeaponQualityDataDatabase;
struct ConversionData;

// The door to everything that players can own, and to the tables about it.
class IItemsService : public IService
{
public:
    virtual WeaponDataDatabase& WeaponsDB() const = 0;
    virtual WeaponQualityDataDatabase& WeaponsQualityDB() const = 0;
    // The method has the same name as the type and hides it inside the class, hence the Tovak:: in
    // front. Three more methods below need it for the same reason.
    virtual Tovak::RangedWeaponsExtendedDamageDB& RangedWeaponsExtendedDamageDB() const = 0;
    virtual EquipableDataDatabase& EquipablesDB() const = 0;
    virtual Tovak::EquipablesProgressionConfig& EquipablesProgressionConfig() const = 0;
    virtual SkillDataDatabase& SkillsDB() const = 0;
    virtual Tovak::SkillsProgressionConfig& SkillsProgressionConfig() const = 0;
    virtual SkinDataDatabase& SkinsDB() const = 0;
    virtual SkinBonusDataDatabase& SkinBonusesDB() const = 0;
    virtual Tovak::HeroesDB& HeroesDB() const = 0;

    // Pictures, sounds and items may be none.
    virtual std::shared_ptr<Engine::Sound> GetReloadAudioClip(WeaponSubType subType) const = 0;
    virtual int GetRewardOrder(RewardType rewardType) const = 0;
    virtual std::shared_ptr<Engine::Sprite> GetItemCategoryIcon(const ItemData* itemData) const = 0;
    virtual std::shared_ptr<Engine::Sprite> GetSlotSprite(EquipedItemType itemType) const = 0;
    virtual std::shared_ptr<Engine::Sprite> GetWeaponCategoryIcon(WeaponSubType subType) const = 0;
    virtual ConversionData GetConversionDataFromType(EquipedItemType type) const = 0;
    virtual std::shared_ptr<ItemData> GetItemFromGUID(uint16_t guid) const = 0;
    // Gives back two values: the rate as the result, and the currency it is paid in through
    // paymentType, which is overwritten.
    virtual int GetSellRate(const ItemData& itemData, PaymentType& paymentType) const = 0; // for each copy
    virtual ItemProgressionConfig& HeroProgressionConfig() const = 0;
    virtual const std::vector<std::shared_ptr<CurrencyData>>& CurrencyDatas() const = 0;
    // Null if no entry of CurrencyDatas has this type.
    virtual std::shared_ptr<CurrencyData> GetCurrencyData(PaymentType paymentType) const = 0;
};

} // namespace Tovak
