#pragma once

namespace Tovak {

// What the hero's attacks leave him of his movement.
enum class MovementBlockState
{
    BLOCK_ALL,
    BLOCK_LOOK_AT, // he walks without turning
    ALLOW
};

} // namespace Tovak
