#pragma once

namespace Engine {
class Runner;
}

namespace Tovak {

// Is handed the runner of each new match, when the match makes its managers.
class INetworkRunnerDependant
{
public:
    virtual ~INetworkRunnerDependant() = default;
    virtual void SetNetworkRunner(Engine::Runner& runner) = 0;
};

} // namespace Tovak
