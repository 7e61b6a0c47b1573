#pragma once

#include <string>
#include <typeinfo>

namespace Tovak {

// With its namespace: "Tovak::ITimeService".
std::string FullNameOf(const std::type_info& type);

} // namespace Tovak
