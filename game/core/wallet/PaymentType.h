#pragma once

namespace Tovak {

// The currency of a price or a reward.
enum class PaymentType
{
    GEMS = 0,
    TOKEN = 2,
    DOLLARS = 3
};

} // namespace Tovak
