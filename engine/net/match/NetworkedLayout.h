#pragma once

#include <cstdint>

namespace Engine {

// A number for all networked properties and calls of this program. Programs with another one would
// misread each other.
uint32_t NetworkedLayout();

} // namespace Engine
