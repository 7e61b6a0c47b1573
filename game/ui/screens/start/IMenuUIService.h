#pragma once

#include "game/core/IService.h"

#include <functional>

namespace Tovak {

class IUIScreenController;

// The start screen: the maker's logo, and the bar that fills while the player is signed in and his
// save is read. Removing the service destroys the screen.
class IMenuUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
    virtual void EnableBlackBackground(bool value) = 0;
    virtual void PlayCompanyLogoSequence(std::function<void()> OnFinished) = 0;
    virtual void TransitionIn(std::function<void()> OnFinishTransition) = 0;
    virtual void TransitionOut(std::function<void()> OnFinishTransition) = 0;
    // `textIndex` chooses the status text; -1 shows none.
    virtual void UpdateLoadingBar(float normalizedValue, int textIndex) = 0;
    virtual void EnableLoadingDataScreen(bool enable, bool instant) = 0;
};

} // namespace Tovak
