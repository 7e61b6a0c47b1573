#pragma once

namespace Tovak {

// One state of a StateMachine. It keeps its machine, so that it can ask for transitions.
class IState
{
public:
    virtual ~IState() = default;
    virtual void OnEnter() = 0;
    virtual void OnUpdate() {}
    virtual void OnExit() {}
    virtual void Reset() {}
    virtual void Dispose() {}
};

} // namespace Tovak
