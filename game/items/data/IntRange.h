#pragma once

#include <array>

namespace Tovak {

// Two whole numbers, as content writes a range: [from, to].
using IntRange = std::array<int, 2>;

} // namespace Tovak
