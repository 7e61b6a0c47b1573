/*
 * Registers the obstacle and switches all tracked ones together.
 */
#include "game/campaign/markers/DockObstacle.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<DockObstacle> registration("DockObstacle");
}

void DockObstacle::Describe(Engine::Fields& f)
{
    f("Index", Index);
}

void DockObstacle::EnableAll(bool enable)
{
    // Loops over a copy, since switching may change the tracker's list.
    for (DockObstacle* obstacle : std::vector(Service<ITracker<DockObstacle>>().GetAll()))
        obstacle->Enable(enable);
}

} // namespace Tovak
