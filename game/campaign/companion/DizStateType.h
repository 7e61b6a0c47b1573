#pragma once

namespace Tovak {

// What the dog is up to. Despite their names he runs in WALK_TO_FINISH, and walks, crying, in RUN_TO_FINISH.
enum class DizStateType
{
    STAY_PUT = 0,
    WALK_TO_RANDOM_POINT = 1,
    WALK_TO_BENCH = 2,
    WALK_TO_FINISH = 3,
    SIT_TO_BENCH = 4,
    RUN_TO_FINISH = 5,
    WALK_TO_MIDDLE = 6,
    RUN_TO_WHISTLE_POINT = 9,
    STAY_PUT_WHISTLE = 10,
    WALK_TO_BOSS_MAP_INNER_POINT = 11,
    MERGE = 12,
    CANNON = 13
};

} // namespace Tovak
