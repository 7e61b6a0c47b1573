#pragma once

#include <string_view>

namespace Tovak {

class StringUtils
{
public:
    // The number that all digits of the text form together: "A1B2" gives 12. False, and 0, without
    // a digit or when they form more than an int holds.
    static bool TryGetNumFromString(std::string_view str, int& num);
    // As log lines spell it.
    static const char* Written(bool value) { return value ? "True" : "False"; }
};

} // namespace Tovak
