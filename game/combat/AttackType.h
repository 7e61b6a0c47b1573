#pragma once

namespace Tovak {

enum class AttackType
{
    NORMAL,
    HEAVY,
    DASH,
    AREA,
    LOG_THROW
};

} // namespace Tovak
