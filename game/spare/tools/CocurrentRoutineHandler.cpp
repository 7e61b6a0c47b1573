/*
 * Starts a set of routines on a CoroutinesHandler of its own, waits until none is marked as
 * running, then calls the finish callbacks in the order they were added. Start() launches Run(),
 * which gives each routine a Track() that sets its mark and clears it at the end. Run() looks at
 * those marks once a frame. Since Run() is on the same handler, Abort() stops it together with the
 * routines.
 */
#include "game/spare/tools/CocurrentRoutineHandler.h"

#include "game/core/CoroutinesHandler.h"

#include <algorithm>

namespace Tovak {

CocurrentRoutineHandler::CocurrentRoutineHandler(std::function<void()> OnFinishAction, bool disposeOnFinish,
                                                 std::vector<RoutineFactory> routines)
    : coroutinesHandler(CoroutinesHandler::Create("")), disposeOnFinish(disposeOnFinish)
{
    AddOnFinishCallback(std::move(OnFinishAction));
    for (RoutineFactory& routine : routines)
        AddRoutine(std::move(routine));
}

CocurrentRoutineHandler::~CocurrentRoutineHandler()
{
    Dispose();
}

void CocurrentRoutineHandler::AddOnFinishCallback(std::function<void()> OnFinish)
{
    if (OnFinish)
        OnFinishAction.push_back(std::move(OnFinish));
}

void CocurrentRoutineHandler::AddRoutine(RoutineFactory routine)
{
    // Both vectors grow together, so that one index means the same routine in each.
    enumerators.push_back(std::move(routine));
    routinesRecord.push_back(false);
}

void CocurrentRoutineHandler::Start()
{
    coroutinesHandler->StartRoutine(Run());
}

void CocurrentRoutineHandler::Abort()
{
    if (coroutinesHandler)
        coroutinesHandler->StopAllRoutines();
}

void CocurrentRoutineHandler::Dispose()
{
    enumerators.clear();
    if (coroutinesHandler)
        coroutinesHandler->Dispose();
}

Engine::Routine CocurrentRoutineHandler::Run()
{
    // The number is taken once, so a routine added later gets no Track().
    const size_t count = routinesRecord.size();
    for (size_t i = 0; i < count; ++i)
        coroutinesHandler->StartRoutine(Track(i));
    // With no routines the record is empty and the callbacks follow without a wait.
    while (GetCheckSum(routinesRecord))
        co_await Engine::NextFrame();
    const bool dispose = disposeOnFinish; // a callback may destroy this object
    const Engine::Ref<CoroutinesHandler> host = coroutinesHandler;
    // A copy, since a callback may also add to the list while it is being walked.
    const auto callbacks = OnFinishAction;
    for (const auto& callback : callbacks)
        callback();
    if (dispose && host)
        host->Dispose();
}

Engine::Routine CocurrentRoutineHandler::Track(size_t index)
{
    routinesRecord[index] = true;
    const Engine::RoutineHandle routine = coroutinesHandler->StartRoutine(enumerators[index]());
    // A routine that is already over needs no waiting.
    if (routine.IsRunning())
        co_await Engine::Finished(routine);
    routinesRecord[index] = false;
}

bool CocurrentRoutineHandler::GetCheckSum(const std::vector<bool>& record)
{
    return std::find(record.begin(), record.end(), true) != record.end();
}

} // namespace Tovak
