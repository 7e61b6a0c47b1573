/*
 * Registers CurrencyData as an asset and binds the look and the texts of a currency to the field
 * names under which its content is described.
 */
#include "game/liveops/shop/CurrencyData.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/items/data/ItemData.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<CurrencyData> registration("CurrencyData");

} // namespace

void CurrencyData::Describe(Engine::Fields& f)
{
    f("PaymentType", PaymentType)("CurrencySprite", CurrencySprite)("CurrencyColor", CurrencyColor);
    f("NotEnoughCurrencyLocalizedString", NotEnoughCurrencyLocalizedString)("CurrencyItem", CurrencyItem);
    f("BuyQuestion", BuyQuestion);
}

} // namespace Tovak
