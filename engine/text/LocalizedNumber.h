#pragma once

#include <string>
#include <string_view>

namespace Engine {

// What stands before the decimals in the player's language: the text "numbers/decimal point", or a point.
std::string DecimalPoint();

// FormatNumber, as the player's language writes it: 12.5 or 12,5.
std::string LocalizedNumber(float value, std::string_view pattern = {});

} // namespace Engine
