#pragma once

#include "engine/text/Localization.h"
#include "game/core/IService.h"
#include "game/ui/framework/popups/ButtonMessageType.h"

#include <functional>
#include <string>

namespace Tovak {

// The pop-up for what went wrong, with one or two buttons. Showing it again replaces its content.
class IErrorPopUpUIService : public IService
{
public:
    virtual bool IsEnabled() const = 0;
    // Each showing has a number of its own, from 1: whoever opened the pop-up can tell whether it is
    // still his.
    virtual int Showing() const = 0;

    // Handlers run when the button is pressed, before its feedbacks. `messageAdditionalString`
    // follows the message after " - " unless it is empty.
    virtual void ShowSingleButton(const Engine::LocalizedText& messageString, ButtonMessageType buttonType,
                                  std::function<void()> OnButtonHandler, bool closeOnButton,
                                  const std::string& messageAdditionalString = {}) = 0;
    virtual void ShowDoubleButton(const Engine::LocalizedText& messageString, ButtonMessageType buttonType1,
                                  std::function<void()> OnButtonHandler1, ButtonMessageType buttonType2,
                                  std::function<void()> OnButtonHandler2, bool closeOnButton,
                                  const std::string& messageAdditionalString = {}) = 0;
    virtual void Enable(bool enable) = 0;
    // Hides it only while the player is signed out.
    virtual void Disable() = 0;
    // The flagged buttons can't be pressed until the next showing.
    virtual void DisableButtons(bool singleButton, bool doubleBut1, bool doubleBut2) = 0;
};

} // namespace Tovak
