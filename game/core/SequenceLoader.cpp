/*
 * Collects routine steps under integer keys and plays them one at a time on a CoroutinesHandler.
 * Start flattens the steps into a list of its own, and Run starts each on the host and waits for
 * it before the next. Aborting and disposing act on the host, which the destructor disposes only
 * if the loader created it.
 */
#include "game/core/SequenceLoader.h"

#include "game/core/CoroutinesHandler.h"

#include <stdexcept>

namespace Tovak {

SequenceLoader::SequenceLoader(CoroutinesHandler& coroutinesHandler) : coroutinesHandler(coroutinesHandler) {}

SequenceLoader::SequenceLoader(std::function<void()> OnFinish, bool disposeOnFinish)
    : coroutinesHandler(CoroutinesHandler::Create("")), disposeOnFinish(disposeOnFinish), ownsHost(true)
{
    AddOnFinishAction(std::move(OnFinish));
}

SequenceLoader::~SequenceLoader()
{
    if (ownsHost)
        Dispose();
}

void SequenceLoader::AddEnumerator(Step step, int order)
{
    orderDictionary[order].push_back(std::move(step));
}

void SequenceLoader::RemoveEnumerator(const Step&)
{
    throw std::logic_error("Remove funcion on SequenceLoad is not implemented!");
}

void SequenceLoader::AddOnFinishAction(std::function<void()> action)
{
    if (action)
        OnFinish.push_back(std::move(action));
}

void SequenceLoader::Start()
{
    std::vector<Step> steps;
    // The map goes through its keys in ascending order: A under 5, B under 1 and C under 5 run as
    // B, A, C.
    for (const auto& [order, group] : orderDictionary)
        steps.insert(steps.end(), group.begin(), group.end());
    coroutinesHandler->StartRoutine(Run(std::move(steps)));
}

Engine::Routine SequenceLoader::Run(std::vector<Step> steps)
{
    for (const Step& step : steps) {
        const Engine::RoutineHandle running = coroutinesHandler->StartRoutine(step());
        // A step without a wait may have ended already.
        if (running.IsRunning())
            co_await Engine::Finished(running);
    }
    const bool dispose = disposeOnFinish; // an action may destroy this loader
    const Engine::Ref<CoroutinesHandler> host = coroutinesHandler;
    // A copy, so that an action may add or clear finish actions while the loop runs.
    const auto actions = OnFinish;
    for (const auto& action : actions)
        action();
    if (dispose && host)
        host->Dispose();
}

void SequenceLoader::AbortSequence()
{
    if (coroutinesHandler)
        coroutinesHandler->StopAllRoutines();
}

void SequenceLoader::Reset()
{
    AbortSequence();
    Clear();
}

void SequenceLoader::Clear()
{
    orderDictionary.clear();
    OnFinish.clear();
}

void SequenceLoader::Dispose()
{
    if (coroutinesHandler)
        coroutinesHandler->Dispose();
}

} // namespace Tovak
