#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/System.h"

namespace Engine {

class SceneObject;

// Where the main camera should be: keeps its object's rotation and follows a target at a distance,
// smoothed along its own three axes. It moves after everything else in the frame has moved, and
// carries the camera with it, shaken by the impulses that reach it.
class VirtualCamera : public Component
{
public:
    Ref<SceneObject> follow;
    Ref<SceneObject> camera; // carried along; none: only its own object moves
    Vec3 offset{0, 14, -10}; // from the target, in world axes
    Vec3 lean{0};            // added to it for a while
    Vec3 damping{1};         // seconds to catch up all but a hundredth: sideways, up, forward
    float impulseGain = 1;

    void SetDamping(float seconds) { damping = Vec3(seconds); }
    // The target jumped by so much: the camera jumps along, without catching up.
    void OnTargetMoved(const SceneObject* target, Vec3 delta);

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    friend class VirtualCameras;
    void Follow(float seconds);
    void Carry();

    Vec3 place_{0}; // without the shake
    bool placed_ = false;
};

// Gives virtual cameras their turn after all late updates.
class VirtualCameras : public System
{
public:
    int Order() const override { return -50; }
    void Draw() override;

private:
    friend class VirtualCamera;
    std::vector<VirtualCamera*> cameras_;
};

} // namespace Engine
