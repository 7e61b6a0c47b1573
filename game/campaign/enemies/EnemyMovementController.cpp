/*
 * Moves an enemy by one frame of a push, unless something stands within a full second of it.
 */
#include "game/campaign/enemies/EnemyMovementController.h"

#include "engine/physics/Physics.h"
#include "engine/scene/World.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<EnemyMovementController> registration("EnemyMovementController");

} // namespace

void EnemyMovementController::Push(Vec3 force)
{
    const Vec3 position = GetTransform().Position();
    const float length = Length(force);
    // The lower ray finds what the upper one passes over. A push of 4 looks 4 metres ahead.
    for (const float height : {0.5f, 0.2f})
        if (Physics::Raycast(position + Up * height, force, length, AllLayers))
            return;
    GetTransform().SetPosition(
        MoveTowards(position, position + force, length * GetWorld().GetTime().Delta()));
}

} // namespace Tovak
