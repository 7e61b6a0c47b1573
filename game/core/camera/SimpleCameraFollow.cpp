/*
 * Places its object from the target's position after each late update, without smoothing, and
 * leaves it where it is when there is no target.
 */
#include "game/core/camera/SimpleCameraFollow.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<SimpleCameraFollow> registration("SimpleCameraFollow");
}

void SimpleCameraFollow::OnLateUpdate()
{
    if (!targetTransform)
        return;
    const Engine::Vec3 target = targetTransform->Position();
    // The target's height is left out: offset {0, -10, 5} and a target at {2, 3, 8} give {2, 10,
    // 3}.
    GetTransform().SetPosition({target.x - offset.x, -offset.y, target.z - offset.z});
}

void SimpleCameraFollow::Describe(Engine::Fields& f)
{
    f("targetTransform", targetTransform)("offset", offset);
}

} // namespace Tovak
