#include "game/online/NoLeaderboardService.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<NoLeaderboardService> registration("NoLeaderboardService");

} // namespace

} // namespace Tovak
