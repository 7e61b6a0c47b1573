/*
 * Gives each handler a scene object of its own, so that Dispose can destroy it without touching
 * others.
 */
#include "game/core/CoroutinesHandler.h"

#include "engine/scene/World.h"

namespace Tovak {

CoroutinesHandler& CoroutinesHandler::Create(const std::string& name)
{
    return Engine::World::Get().AddObject("Coroutines Handler ~ " + name).AddComponent<CoroutinesHandler>();
}

void CoroutinesHandler::Dispose()
{
    Object().Destroy();
}

} // namespace Tovak
