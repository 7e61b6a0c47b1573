/*
 * Tells by class and name whether an item stands for a wallet currency.
 */
#include "game/items/data/CurrencyOf.h"

#include "game/items/data/ItemData.h"

#include <typeinfo>

namespace Tovak {

std::optional<PaymentType> CurrencyOf(const ItemData& itemData)
{
    // Only a plain ItemData qualifies; a derived item with "Gem" in its name is no currency.
    if (typeid(itemData) != typeid(ItemData))
        return std::nullopt;
    const auto isNamed = [&itemData](std::string_view name) {
        return itemData.Name().find(name) != std::string::npos;
    };
    // Case matters, and the first hit wins: a name with both "Dollar" and "Gem" gives DOLLARS.
    if (isNamed("Dollar"))
        return PaymentType::DOLLARS;
    if (isNamed("Gem"))
        return PaymentType::GEMS;
    if (isNamed("Token"))
        return PaymentType::TOKEN;
    return std::nullopt;
}

} // namespace Tovak
