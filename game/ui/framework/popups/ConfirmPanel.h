#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"

namespace Engine {
class CanvasGroup;
class FeedbackSequence;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;

class ConfirmPanel : public Engine::Component, public IConfirmUIPanelService
{
public:
    void Describe(Engine::Fields& fields) override;

    void Init(std::function<void()> OnYesButton, std::function<void()> OnNoButton,
              const Engine::LocalizedText& mainText = {}, const Engine::LocalizedText& yesButtonText = {},
              const Engine::LocalizedText& noButtonText = {},
              const Engine::LocalizedText& labelText = {}) override;
    void Disable() override;

private:
    void SetTexts(const Engine::LocalizedText& main, const Engine::LocalizedText& yes,
                  const Engine::LocalizedText& no, const Engine::LocalizedText& label);
    bool TakeAnswer(int question);
    void OnButtonClose();

    Engine::Ref<Engine::Label> mainText, labelText;
    Engine::Ref<ButtonWithFeedbacks> yesButton, noButton, closeButton;
    Engine::LocalizedText yesButtonDefaultText, noButtonDefaultText;
    Engine::LocalizedText defaultMainTextLocalized, defaultLabelTextLocalized;
    Engine::Ref<Engine::FeedbackSequence> inFeedbacks, outFeedbacks;
    Engine::Ref<Engine::CanvasGroup> canvasGroup;

    int question = 0; // counts the showings
    bool isAnswered = true;
    Engine::RoutineHandle transition;
};

} // namespace Tovak
