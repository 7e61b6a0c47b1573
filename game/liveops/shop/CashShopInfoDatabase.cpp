/*
 * Builds the placeholder entries that stand for an item not yet known, such as a weapon of which
 * only the quality is settled. Describe ties the sprites and texts to their names in the asset,
 * and each getter puts some of them into a new CashShopItemInfo. Every getter leaves Amount empty
 * and ItemData null.
 */
#include "game/liveops/shop/CashShopInfoDatabase.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/liveops/shop/CashShopItemInfo.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CashShopInfoDatabase> registration("CashShopInfoDatabase");
}

// A quality other than these three gets the category sprite only: the description stays empty and
// the sprite null, so a new quality needs its own branch.
CashShopItemInfo CashShopInfoDatabase::GetGenericWeaponInfo(WeaponQuality weaponQuality) const
{
    CashShopItemInfo info;
    info.CategorySprite = WeaponGenericCategorySprite;
    if (weaponQuality == WeaponQuality::COMMON) {
        info.Description = CommonWeaponGenericLocalizedString.Get();
        info.Sprite = CommonWeaponGenericSprite;
    } else if (weaponQuality == WeaponQuality::RARE) {
        info.Description = RareWeaponGenericLabelLocalizedString.Get();
        info.Sprite = RareWeaponGenericSprite;
    } else if (weaponQuality == WeaponQuality::EPIC) {
        info.Description = EpicWeaponGenericLabelLocalizedString.Get();
        info.Sprite = EpicWeaponGenericSprite;
    }
    return info;
}

// The values go by position: description, sprite, amount, category sprite, item. The two sprites
// have the same type, so swapping them would still compile.
CashShopItemInfo CashShopInfoDatabase::GetAccessoryOrSkillInfo() const
{
    return {AccessoryOrSkillGenericLocalizedString.Get(), AccessoryOrSkillGenericSprite, "",
            AccessoryOrSkillGenericCategorySprite, nullptr};
}

// Gems carry no description and no category sprite, so whoever shows the entry has to cope with
// both being absent.
CashShopItemInfo CashShopInfoDatabase::GetGemInfo() const
{
    return {"", GemItemSprite, "", nullptr, nullptr};
}

CashShopItemInfo CashShopInfoDatabase::GetDollarsInfo() const
{
    return {"", DollarItemSprite, "", nullptr, nullptr};
}

// Each string is the name of a field in the asset, so renaming one means changing the asset's data
// too.
void CashShopInfoDatabase::Describe(Engine::Fields& f)
{
    f("DollarItemSprite", DollarItemSprite)("GemItemSprite", GemItemSprite);
    f("CommonWeaponGenericSprite", CommonWeaponGenericSprite);
    f("RareWeaponGenericSprite", RareWeaponGenericSprite);
    f("EpicWeaponGenericSprite", EpicWeaponGenericSprite);
    f("DollarLocalizedString", DollarLocalizedString)("GemLocalizedString", GemLocalizedString);
    f("CommonWeaponGenericLocalizedString", CommonWeaponGenericLocalizedString);
    f("RareWeaponGenericLabelLocalizedString", RareWeaponGenericLabelLocalizedString);
    f("EpicWeaponGenericLabelLocalizedString", EpicWeaponGenericLabelLocalizedString);
    f("AccessoryOrSkillGenericSprite", AccessoryOrSkillGenericSprite)("SkillGenericSprite",
                                                                      SkillGenericSprite);
    f("AccessoryOrSkillGenericLocalizedString", AccessoryOrSkillGenericLocalizedString);
    f("SkillGenericLocalizedString", SkillGenericLocalizedString);
    f("WeaponGenericCategorySprite", WeaponGenericCategorySprite);
    f("AccessoryOrSkillGenericCategorySprite", AccessoryOrSkillGenericCategorySprite);
}

} // namespace Tovak
