#pragma once

#include <array>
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

// The compiler spells an enumerator by its name and any other value as a cast.
template <auto Value> constexpr std::string_view Spelled()
{
    std::string_view text = __PRETTY_FUNCTION__;
    text = text.substr(text.find("Value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    return text.front() == '(' ? std::string_view() : text.substr(text.rfind(':') + 1);
}

template <class Enum, size_t... I> std::vector<EnumName> Collect(std::index_sequence<I...>)
{
    std::vector<EnumName> names;
    // From -1, which some enumerations use for "none".
    const EnumName all[] = {
        {static_cast<int64_t>(I) - 1, Spelled<static_cast<Enum>(static_cast<int>(I) - 1)>()}...};
    for (const EnumName& entry : all)
        if (!entry.name.empty())
            names.push_back(entry);
    return names;
}

} // namespace Detail

// Names of an enumeration's values between -1 and 126.
template <class Enum> const std::vector<EnumName>& NamesOf()
{
    static const std::vector<EnumName> names = Detail::Collect<Enum>(std::make_index_sequence<128>());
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
