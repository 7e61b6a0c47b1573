/*
 * Drives the game-wide countdowns from a routine, since the service is no component with updates
 * of its own. The constructor starts Tick on a CoroutinesHandler, and it moves the table on once a
 * frame until the handler is disposed. Dispose also empties the table, so pending countdowns end
 * without their callbacks.
 */
#include "game/core/time/LocalTimerService.h"

#include "engine/scene/World.h"
#include "game/core/CoroutinesHandler.h"

namespace Tovak {

LocalTimerService::LocalTimerService() : routinesHandler(CoroutinesHandler::Create("Local Timer Service"))
{
    // The main scene: the countdowns must outlive the map that happens to be active.
    const std::vector<Engine::Scene*> scenes = Engine::World::Get().Scenes();
    if (!scenes.empty())
        routinesHandler->Object().MoveToScene(*scenes.front());
    routinesHandler->StartRoutine(Tick());
}

LocalTimerService::~LocalTimerService()
{
    // Done before the members are destroyed, since Tick uses them.
    if (routinesHandler)
        routinesHandler->Dispose();
}

void LocalTimerService::Dispose()
{
    // Also marks the countdowns, so that a tick under way skips the rest when a callback disposes
    // the service.
    timers.Clear();
    if (routinesHandler)
        routinesHandler->Dispose();
}

Engine::Routine LocalTimerService::Tick()
{
    for (;;) {
        co_await Engine::NextFrame();
        timers.Tick(Engine::World::Get().GetTime().Delta());
    }
}

void LocalTimerService::RegisterTimer(uint8_t handle, float delay, std::function<void()> OnFinished,
                                      std::function<void(float)> OnTimerUpdate)
{
    timers.Register(handle, delay, std::move(OnFinished), std::move(OnTimerUpdate));
}

bool LocalTimerService::UpdateTimerCallbacks(uint8_t handle, std::function<void()> OnFinished,
                                             std::function<void(float)> OnTimerUpdate)
{
    return timers.UpdateCallbacks(handle, std::move(OnFinished), std::move(OnTimerUpdate));
}

} // namespace Tovak
