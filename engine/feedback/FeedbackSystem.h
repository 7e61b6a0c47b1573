#pragma once

#include "engine/scene/HookList.h"
#include "engine/scene/System.h"

namespace Engine {

class FeedbackSequence;

// Moves the playing feedback sequences on; those that rest cost nothing.
class FeedbackSystem : public System
{
public:
    int Order() const override { return 20; }
    void Animate(float seconds) override;

private:
    friend class FeedbackSequence;
    HookList playing_;
    uint64_t plays_ = 0;
};

} // namespace Engine
