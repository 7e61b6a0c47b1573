#pragma once

namespace Engine {

class Runner;

// Loads scenes for a match, for those who leave that to its runner: it is welcome only once they are ready.
class SceneManager
{
public:
    virtual ~SceneManager() = default;
    virtual void Initialize(Runner& runner) = 0;
    virtual bool IsReady(const Runner& runner) const = 0;
    virtual void Shutdown(Runner& runner) = 0;
};

} // namespace Engine
