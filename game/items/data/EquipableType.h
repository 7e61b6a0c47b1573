#pragma once

namespace Tovak {

// The kinds of accessories; one of each can be worn.
enum class EquipableType
{
    NONE,
    COLLAR,
    TOY,
    TREAT,
    GROOMING
};

} // namespace Tovak
