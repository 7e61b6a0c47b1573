#pragma once

#include <string>
#include <string_view>

namespace Engine {

// A number by a pattern of digits: '0' always shows its place, '#' only where it is needed;
// sections for positive, negative and zero are divided by ';'. "0.0" gives 7.5, "#.#" gives .5
// and nothing for 0, "+#.##;-#.##;0" gives +15. Halves round away from zero.
std::string FormatNumber(double value, std::string_view pattern);
std::string FormatNumber(float value, std::string_view pattern);

// Without a pattern: as short as reads back the same, 150 and 12.5.
std::string FormatNumber(float value);

} // namespace Engine
