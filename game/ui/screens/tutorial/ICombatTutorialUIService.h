#pragma once

#include "game/core/IService.h"

#include <string>

namespace Tovak {

// Words and pictures of the first lessons.
class ICombatTutorialUIService : public IService
{
public:
    virtual void EnableUI(bool state) = 0;
    virtual void ShowHowToHoldIcon(bool state) = 0;
    virtual void ShowMiddleText(bool state, bool playFeedbacks) = 0;
    virtual void ShowTopRightText(bool state, const std::string& message, bool playFeedbacks) = 0;
    // Seconds that the middle text takes to leave with feedbacks.
    virtual float GetMiddleTextDisableDuration() const = 0;
};

} // namespace Tovak
