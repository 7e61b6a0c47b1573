#include "backend/Call.h"

#include <algorithm>
#include <array>

namespace Backend {

namespace {

template <class Asked> constexpr std::string_view WrittenName()
{
    std::string_view name = __PRETTY_FUNCTION__; // "... [with Asked = Backend::GetPlayerDataRequest; ..."
    name = name.substr(name.find("Asked = ") + 8);
    name = name.substr(0, name.find("Request"));
    return name.substr(name.rfind(':') + 1);
}

template <class... All> constexpr auto WrittenNames(const std::variant<All...>*)
{
    return std::array{WrittenName<All>()...};
}

constexpr auto operationNames = WrittenNames(static_cast<const Request*>(nullptr));

} // namespace

std::string_view NameOf(Operation operation)
{
    return operationNames.at(std::size_t(operation));
}

std::optional<Operation> ReadOperation(std::string_view name)
{
    const auto found = std::find(operationNames.begin(), operationNames.end(), name);
    if (found == operationNames.end())
        return std::nullopt;
    return Operation(found - operationNames.begin());
}

} // namespace Backend
