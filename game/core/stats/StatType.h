#pragma once

namespace Tovak {

// What a counter keeps of the values reported to it.
enum class StatType
{
    COUNT, // their sum
    MAX,
    MIN
};

} // namespace Tovak
