#pragma once

#include <string>
#include <string_view>

namespace Engine {

// What a player typed, for a Label to show as it is: it would follow "<color=red>" otherwise.
std::string PlainText(std::string_view typed);

} // namespace Engine
