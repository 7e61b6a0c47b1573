#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <map>

namespace Tovak {

class IAwaitableProcessHandler;

// Starts all that must be done on this peer before the match begins, as far as it stands on the same
// object, and tells when it is.
class NetworkAwaitableProcessesManager : public Engine::Component
{
public:
    // `success` is false when the match can't be played here.
    void StartProcesses(std::function<void(bool success)> OnProcessesFinished);

private:
    void OnProcessFinished(IAwaitableProcessHandler& handler, bool success);

    std::map<IAwaitableProcessHandler*, bool> processesFinished;
    std::function<void(bool)> OnProcessesFinished;
};

} // namespace Tovak
