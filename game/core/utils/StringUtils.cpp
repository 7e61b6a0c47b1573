/*
 * Collects the decimal digits of a text, skipping whatever stands between them, and parses them as
 * one int.
 */
#include "game/core/utils/StringUtils.h"

#include <charconv>
#include <string>

namespace Tovak {

bool StringUtils::TryGetNumFromString(std::string_view str, int& num)
{
    std::string digits;
    for (const char c : str)
        if (c >= '0' && c <= '9')
            digits += c;
    // from_chars leaves num untouched when it fails, so the 0 has to be set before.
    num = 0;
    return std::from_chars(digits.data(), digits.data() + digits.size(), num).ec == std::errc();
}

} // namespace Tovak
