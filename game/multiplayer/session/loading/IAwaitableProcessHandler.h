#pragma once

#include <functional>

namespace Tovak {

// Something that a peer has to finish before the match can begin.
class IAwaitableProcessHandler
{
public:
    using Finished = std::function<void(IAwaitableProcessHandler& handler, bool success)>;

    virtual ~IAwaitableProcessHandler() = default;
    virtual void StartProcess(Finished OnProcessFinished) = 0;
    virtual void Abort() = 0;
};

} // namespace Tovak
