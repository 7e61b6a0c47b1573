#pragma once

#include <cstdint>

namespace Tovak {

// The rank ladders. The backend's leaderboards have the same names.
enum class RankName : int32_t
{
    MP_RANK_1V1,
    MP_RANK_3V3,
    MP_RANK_FFO,
    MP_RANK_SURVIVAL,
    MP_RANK_MINECART,
    MP_RANK_BOMBARDMENT
};

} // namespace Tovak
