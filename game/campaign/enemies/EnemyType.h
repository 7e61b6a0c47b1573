/*
 * Names the kinds of enemy; the base controller defaults to ANY.
 */
#pragma once

namespace Tovak {

enum class EnemyType
{
    THIEF,
    SNAKE,
    RABBIT,
    HOBO,
    CLOWN,
    CHICKEN,
    BEAR,
    ANY
};

} // namespace Tovak
