#pragma once

namespace Tovak {

enum class BossType
{
    GANGSTER,
    BARBARIAN,
    CHESTER,
    ROOSTER,
    ANY
};

} // namespace Tovak
