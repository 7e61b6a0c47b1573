/*
 * Marks a spawn point as taken on use and frees it after a delay.
 */
#include "game/multiplayer/arena/PlayerSpawnPoint.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<PlayerSpawnPoint> registration("PlayerSpawnPoint");
}

void PlayerSpawnPoint::Describe(Engine::Fields& f)
{
    f("ID", ID)("Team", Team);
}

void PlayerSpawnPoint::Init(float newAvailableDelay)
{
    availableDelay = newAvailableDelay;
    isAvailble = true;
}

void PlayerSpawnPoint::Use()
{
    isAvailble = false;
    // An earlier wait has to end first, or it would free the point too soon after a second use.
    routine.Stop();
    routine = StartRoutine(BecomeAvailable());
}

Engine::Routine PlayerSpawnPoint::BecomeAvailable()
{
    co_await Engine::Seconds(availableDelay);
    isAvailble = true;
}

} // namespace Tovak
