#pragma once

#include "game/core/wallet/PaymentType.h"

#include <optional>

namespace Tovak {

class ItemData;

// Which of the wallet's currencies an item stands for; none for all others.
std::optional<PaymentType> CurrencyOf(const ItemData& itemData);

} // namespace Tovak
