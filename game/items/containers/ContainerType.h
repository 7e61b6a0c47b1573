#pragma once

namespace Tovak {

// What a box draws from.
enum class ContainerType
{
    WEAPON,
    SKILL_AND_ACC,
    ANY,
    TUTORIAL
};

} // namespace Tovak
