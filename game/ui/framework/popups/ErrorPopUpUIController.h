#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/popups/IErrorPopUpUIService.h"

#include <vector>

namespace Engine {
class FeedbackSequence;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;

struct ButtonMessagesLocalization
{
    Tovak::ButtonMessageType ButtonMessageType = Tovak::ButtonMessageType::OK;
    Engine::LocalizedText LocalizedString;
    void Describe(Engine::Fields& fields);
};

class ErrorPopUpUIController : public Engine::Component, public IErrorPopUpUIService
{
public:
    void Describe(Engine::Fields& fields) override;

    bool IsEnabled() const override;
    int Showing() const override { return showing; }
    void ShowSingleButton(const Engine::LocalizedText& messageString, ButtonMessageType buttonType,
                          std::function<void()> OnButtonHandler, bool closeOnButton,
                          const std::string& messageAdditionalString = {}) override;
    void ShowDoubleButton(const Engine::LocalizedText& messageString, ButtonMessageType buttonType1,
                          std::function<void()> OnButtonHandler1, ButtonMessageType buttonType2,
                          std::function<void()> OnButtonHandler2, bool closeOnButton,
                          const std::string& messageAdditionalString = {}) override;
    void Enable(bool enable) override;
    void Disable() override;
    void DisableButtons(bool singleButton, bool doubleBut1, bool doubleBut2) override;
    void CloseOnButtonHandler() { Enable(false); }

private:
    void Show(const Engine::LocalizedText& message, const std::string& additional, bool single, bool isOffer);
    void Bind(ButtonWithFeedbacks& bound, ButtonMessageType type, std::function<void()> OnButtonHandler,
              bool closeOnButton);
    void SwitchBlurOff();

    Engine::Ref<Engine::SceneObject> parent;
    Engine::Ref<Engine::SceneObject> errorHeader, offerHeader; // what the player may agree to is no error
    Engine::Ref<Engine::Label> errorText;
    Engine::Ref<ButtonWithFeedbacks> button, doubleButton1, doubleButton2;
    std::vector<ButtonMessagesLocalization> buttonMessagesLocalizations;
    Engine::Ref<Engine::FeedbackSequence> inFeedbacks, outFeedbacks;
    int showing = 0;
};

} // namespace Tovak
