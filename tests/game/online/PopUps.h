/*
 * Implements the pop-up interfaces by storing what a test needs from each call, mostly the button
 * handlers. The code under test opens a pop-up through its interface; the test then reads the
 * public fields and calls a handler in place of a press. A handler is empty until its pop-up was
 * opened, and the next opening replaces it.
 */
#pragma once

#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/framework/popups/IErrorPopUpUIService.h"
#include "game/ui/framework/popups/IInfoPanelUIService.h"
#include "game/ui/screens/popups/IConsentPanelUIService.h"
#include "game/ui/screens/popups/IUserNameSetterUIService.h"

// Pop-ups without a picture: what they were given stands in them, and a test presses their buttons.
namespace Tovak::Test {

struct ErrorPopUp : IErrorPopUpUIService
{
    bool isEnabled = false;
    // Counts openings and never goes back. An unchanged count while isEnabled holds tells that the
    // same pop-up stayed open.
    int showing = 0;
    std::function<void()> first, second;
    bool isFirstUsable = false;

    bool IsEnabled() const override { return isEnabled; }
    int Showing() const override { return showing; }
    void ShowSingleButton(const Engine::LocalizedText&, ButtonMessageType, std::function<void()> handler,
                          bool, const std::string&) override
    {
        Show(handler, {});
    }
    void ShowDoubleButton(const Engine::LocalizedText&, ButtonMessageType, std::function<void()> handler1,
                          ButtonMessageType, std::function<void()> handler2, bool,
                          const std::string&) override
    {
        Show(handler1, handler2);
    }
    // Both kinds of pop-up end here, and a test calls it directly to play a stranger's pop-up.
    // With a single button, second is left empty and must not be called.
    void Show(std::function<void()> handler1, std::function<void()> handler2)
    {
        ++showing;
        isEnabled = isFirstUsable = true;
        first = handler1;
        second = handler2;
    }
    void Enable(bool enable) override { isEnabled = enable; }
    void Disable() override { isEnabled = false; }
    void DisableButtons(bool, bool doubleBut1, bool) override
    {
        // Looks at the flag for the first of two buttons only. Once off, the button stays off
        // until the next Show, even if false is passed later.
        isFirstUsable = isFirstUsable && !doubleBut1;
    }
};

struct InfoPanel : IInfoPanelUIService
{
    std::function<void()> close;
    void Init(std::function<void()> OnCloseButton, const std::string&) override { close = OnCloseButton; }
};

struct ConfirmPanel : IConfirmUIPanelService
{
    // Only the handler of the no button is kept; the one for yes is dropped.
    std::function<void()> no;
    void Init(std::function<void()>, std::function<void()> OnNoButton, const Engine::LocalizedText&,
              const Engine::LocalizedText&, const Engine::LocalizedText&, const Engine::LocalizedText&,
              const QuestionDetails&) override
    {
        no = OnNoButton;
    }
    void Disable() override {}
};

struct ConsentPanel : IConsentPanelUIService
{
    ConsentChangedDelegate answer;
    // The age that the pop-up was opened with, not the one answered.
    int age = 0;
    void Enable(ConsentChangedDelegate OnConsent, int, bool, int shownAge) override
    {
        answer = OnConsent;
        age = shownAge;
    }
    void Disable() override {}
};

struct UserNameSetter : IUserNameSetterUIService
{
    bool isEnabled = false;
    void Enable(bool enable) override { isEnabled = enable; }
};

} // namespace Tovak::Test
