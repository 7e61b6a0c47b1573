#pragma once

#include "engine/scene/HookList.h"
#include "engine/scene/System.h"

namespace Engine {

// Moves all animators on, after the frame's updates and routines.
class AnimatorSystem : public System
{
public:
    int Order() const override { return 10; }
    void Animate(float seconds) override;

private:
    friend class Animator;
    HookList animators_;
    uint64_t made_ = 0;
};

} // namespace Engine
