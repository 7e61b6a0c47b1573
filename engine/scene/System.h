#pragma once

namespace Engine {

class SceneObject;

// A part of the engine that takes its turn in the frame. Lower orders go first within a phase.
class System
{
public:
    virtual ~System() = default;
    virtual int Order() const { return 0; }

    virtual void BeginFrame() {}                   // input and pointer events
    virtual void PhysicsStep(float /*seconds*/) {} // after the components' own physics steps
    virtual void Animate(float /*seconds*/) {}     // after updates and routines
    virtual void Draw() {}                         // last of all
};

} // namespace Engine
