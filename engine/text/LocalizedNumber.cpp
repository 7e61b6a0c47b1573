#include "engine/text/LocalizedNumber.h"

#include "engine/text/Localization.h"
#include "engine/text/Numbers.h"

namespace Engine {

std::string DecimalPoint()
{
    static constexpr std::string_view Key = "numbers/decimal point";
    return Localization::Has(Key) ? Localization::Text(Key) : ".";
}

std::string LocalizedNumber(float value, std::string_view pattern)
{
    std::string number = pattern.empty() ? FormatNumber(value) : FormatNumber(value, pattern);
    if (const size_t point = number.find('.'); point != number.npos)
        number.replace(point, 1, DecimalPoint());
    return number;
}

} // namespace Engine
