#include "game/devtools/tabs/NoLeaderboardService.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<NoLeaderboardService> registration("NoLeaderboardService");

} // namespace

} // namespace Tovak
