/*
 * Moves the reference into an empty posted callback, which holds it until dropped.
 */
#include "game/core/Retire.h"

#include "engine/scene/World.h"

namespace Tovak {

void Retire(std::shared_ptr<void> object)
{
    if (object && Engine::World::Exists())
        Engine::World::Get().Post([object = std::move(object)] {});
}

} // namespace Tovak
