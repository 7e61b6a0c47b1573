#pragma once

#include "engine/scene/Ref.h"
#include "game/ui/framework/navigator/IUIScreenController.h"

#include <functional>
#include <optional>

namespace Tovak {

enum class TransitionType
{
    DISABLE_INSTANT,
    MOVE_FORWARD,
    MOVE_BACKWARD,
    MOVE_BACKWARD_TILL_EARLIEST, // to the deepest screen of the target's class
    MOVE_BACKWARD_TILL_LATEST    // to the target itself
};

// One request to the navigator.
struct TransitionData
{
    std::optional<TransitionType> transitionType{};  // without one, the called operation decides
    Engine::Ref<IUIScreenController> targetScreen{}; // MOVE_BACKWARD needs none
    bool playPrevFeedbacksOut = false;
    bool playCircleIn = false;
    bool playCircleOut = false;
    bool playNewFeedbacksIn = false;
    std::function<void()> OnNewStarted{};      // the new screen is shown; its sequence comes next
    std::function<void()> OnBeforeCircleOut{}; // the new screen is shown, the circle still closed
    std::function<void()> OnTransitionFinished{};
};

} // namespace Tovak
