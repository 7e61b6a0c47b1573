/*
 * Offers configured sprites and texts as ready-made entries for items that are still open. The
 * fields are filled through Describe, and the const getters only read them. Sprites are shared
 * with the entries by pointer, whereas a text is copied as a string at the time of the call.
 */
#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"
#include "game/items/WeaponQuality.h"

namespace Engine {
class Sprite;
}

namespace Tovak {

struct CashShopItemInfo;

// How listings and boxes show what is not settled yet: "a rare weapon".
class CashShopInfoDatabase : public Engine::Asset
{
public:
    std::shared_ptr<Engine::Sprite> DollarItemSprite, GemItemSprite;
    std::shared_ptr<Engine::Sprite> CommonWeaponGenericSprite, RareWeaponGenericSprite,
        EpicWeaponGenericSprite;
    Engine::LocalizedText DollarLocalizedString, GemLocalizedString;
    Engine::LocalizedText CommonWeaponGenericLocalizedString, RareWeaponGenericLabelLocalizedString,
        EpicWeaponGenericLabelLocalizedString;
    std::shared_ptr<Engine::Sprite> AccessoryOrSkillGenericSprite, SkillGenericSprite;
    Engine::LocalizedText AccessoryOrSkillGenericLocalizedString, SkillGenericLocalizedString;
    std::shared_ptr<Engine::Sprite> WeaponGenericCategorySprite, AccessoryOrSkillGenericCategorySprite;

    // Without an amount.
    CashShopItemInfo GetGenericWeaponInfo(WeaponQuality weaponQuality) const;
    // One entry serves both kinds, as it is not settled yet which of them the item will be.
    CashShopItemInfo GetAccessoryOrSkillInfo() const;
    CashShopItemInfo GetGemInfo() const;
    CashShopItemInfo GetDollarsInfo() const;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
