/*
 * Names three difficulties, numbered from 0 in the order declared.
 */
#pragma once

namespace Tovak {

enum class Difficulty
{
    NORMAL,
    HEROIC,
    BRUTAL
};

} // namespace Tovak
