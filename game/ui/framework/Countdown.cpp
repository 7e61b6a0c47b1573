/*
 * Runs a single routine on the owner that shows `seconds_`, waits and lowers it.
 */
#include "game/ui/framework/Countdown.h"

#include "engine/scene/Component.h"

namespace Tovak {

using namespace Engine;

Countdown::Countdown(Component& owner, std::function<void(int)> OnShow, std::function<void()> OnEnd)
    : owner_(owner), show_(std::move(OnShow)), end_(std::move(OnEnd))
{
}

void Countdown::Pause()
{
    routine_.Stop();
}

void Countdown::Continue()
{
    // Otherwise two routines would lower `seconds_` together.
    routine_.Stop();
    routine_ = owner_.StartRoutine(Run());
}

Routine Countdown::Run()
{
    // After the end `seconds_` is -1, so Continue() without Set() ends at once.
    for (; seconds_ >= 0; --seconds_) {
        show_(seconds_);
        co_await RealSeconds(1);
    }
    end_();
}

} // namespace Tovak
