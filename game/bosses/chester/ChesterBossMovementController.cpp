/*
 * Registers the component and binds its two tuning values after those of the base, so content can
 * replace the defaults in the header.
 */
#include "game/bosses/chester/ChesterBossMovementController.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<ChesterBossMovementController> registration("ChesterBossMovementController");

} // namespace

void ChesterBossMovementController::Describe(Engine::Fields& f)
{
    BaseMovementController::Describe(f);
    f("teleportToAttackChance", teleportToAttackChance)("rotationSpeed", rotationSpeed);
}

} // namespace Tovak
