#pragma once

#include "engine/scene/Component.h"

namespace Engine {

class Runner;

// Takes part in a match's ticks without being networked itself: Runner::AddBehaviour. On a phone only
// new ticks count; those that run again don't.
class SimulationBehaviour : public Component
{
public:
    virtual void BeforeFrame() {} // before the frame's first tick, also when it has none
    virtual void BeforeTicks() {} // before the frame's ticks
    virtual void BeforeTick() {}  // before the tick's input is asked for
    virtual void OnTick() {}      // after all networked objects
};

} // namespace Engine
