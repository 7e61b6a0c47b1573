/*
 * Registers the component type, and enters each instance in its tracker on creation.
 */
#include "game/campaign/spawning/BossSpawnPoint.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<BossSpawnPoint> registration("BossSpawnPoint");
}

void BossSpawnPoint::OnCreated()
{
    Service<ITracker<BossSpawnPoint>>().Register(this);
}

} // namespace Tovak
