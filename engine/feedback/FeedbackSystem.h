#pragma once

#include "engine/feedback/FeedbackTargets.h"
#include "engine/scene/HookList.h"
#include "engine/scene/Ref.h"
#include "engine/scene/System.h"

namespace Engine {

class FeedbackSequence;

// Moves the playing feedback sequences on; those that rest cost nothing.
class FeedbackSystem : public System
{
public:
    // Who plays what a sequence cannot do by itself; none is fine.
    Ref<SoundPlayer> sounds;
    Ref<FloatingTextPlayer> texts;
    Ref<CameraShaker> camera;

    int Order() const override { return 20; }
    void Animate(float seconds) override;

private:
    friend class FeedbackSequence;
    HookList playing_;
    uint64_t plays_ = 0;
};

} // namespace Engine
