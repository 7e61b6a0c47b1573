/*
 * Starts the processes on its object and reports one result for them. Each answers through
 * OnProcessFinished, which reports success when none is left open. At least one process is needed,
 * since nothing but a finishing one leads to an answer.
 */
#include "game/multiplayer/session/loading/NetworkAwaitableProcessesManager.h"

#include "engine/log/Log.h"
#include "game/core/TypeName.h"
#include "game/multiplayer/session/loading/IAwaitableProcessHandler.h"

#include <algorithm>

namespace Log = Engine::Log;

namespace Tovak {

namespace {

const Engine::RegisterComponent<NetworkAwaitableProcessesManager>
    registration("NetworkAwaitableProcessesManager");

std::string ProcessName(const IAwaitableProcessHandler& process)
{
    return FullNameOf(typeid(process));
}

} // namespace

void NetworkAwaitableProcessesManager::StartProcesses(std::function<void(bool)> OnFinished)
{
    processesFinished.clear();
    OnProcessesFinished = std::move(OnFinished);
    const auto processes = Object().FindAll<IAwaitableProcessHandler>();
    // All are noted before the first starts, as a process may finish inside StartProcess. Of two,
    // the first would otherwise stand alone in the map and pass for all.
    for (IAwaitableProcessHandler* process : processes) {
        processesFinished[process] = false;
        Log::Info("Awaitable processes manager added process -> " + ProcessName(*process));
    }
    for (IAwaitableProcessHandler* process : processes) {
        Log::Info("Starting " + ProcessName(*process));
        process->StartProcess(
            [this](IAwaitableProcessHandler& handler, bool success) { OnProcessFinished(handler, success); });
    }
}

void NetworkAwaitableProcessesManager::OnProcessFinished(IAwaitableProcessHandler& handler, bool success)
{
    processesFinished[&handler] = true;
    Log::Info("Process Finished " + ProcessName(handler));
    // A failure is reported without waiting for the others, which are not aborted here.
    if (!success)
        return OnProcessesFinished(false);
    if (!std::ranges::all_of(processesFinished, [](const auto& process) { return process.second; }))
        return Log::Info("Process Not finished Yet " + ProcessName(handler));
    Log::Info("All Processes Finished!");
    OnProcessesFinished(true);
}

} // namespace Tovak
