#pragma once

#include "game/core/IService.h"

#include <functional>

namespace Tovak {

class MessageTutorialStep;
class ObjectDisabledTutorialStep;

// The overlay that shows the steps of the first-level and hub tutorials, above every screen.
class ITutorialUIService : public IService
{
public:
    // Closes the step, and with the last one the overlay; then calls back, if there is a call.
    virtual void Disale(std::function<void()> OnFinished, bool isLast) = 0;
    virtual void DisableInstant() = 0;
    virtual void ShowMessageStep(MessageTutorialStep& step, bool isFirst) = 0;
    virtual void ShowObjectStep(ObjectDisabledTutorialStep& step) = 0;
    virtual void SetupSkipButton(std::function<void()> handler) = 0; // adds it
    virtual void ShowSkipButton(bool enable) = 0;
    virtual void EnableTutorialScreen(bool enable) = 0;
    virtual void ShowBlackBackground() = 0;
};

} // namespace Tovak
