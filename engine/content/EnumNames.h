#pragma once

#include <cstdint>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

struct EnumName
{
    int64_t value;
    std::string_view name;
};

namespace Detail {

// The compiler spells all values in one text: enumerators by their names, any other value as a cast.
// One function for a whole enumeration costs each file that uses it far less than one for each value.
template <class Enum, Enum... Values> constexpr std::string_view Spelled()
{
    return __PRETTY_FUNCTION__;
}
// The first value is -1, which some enumerations use for "none".
std::vector<EnumName> ReadNames(std::string_view spelled);

template <class Enum, int... I> std::vector<EnumName> Collect(std::integer_sequence<int, I...>)
{
    return ReadNames(Spelled<Enum, static_cast<Enum>(I - 1)...>());
}

} // namespace Detail

// Names of an enumeration's values between -1 and 126.
template <class Enum> const std::vector<EnumName>& NamesOf()
{
    static const std::vector<EnumName> names = Detail::Collect<Enum>(std::make_integer_sequence<int, 128>());
    return names;
}

template <class Enum> std::string_view NameOf(Enum value)
{
    for (const EnumName& entry : NamesOf<Enum>())
        if (entry.value == static_cast<int64_t>(value))
            return entry.name;
    return "?";
}

} // namespace Engine
