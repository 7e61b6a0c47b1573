#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/framework/popups/PanelTransition.h"

namespace Engine {
class Label;
class Sprite;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;

class ConfirmPanel : public Engine::Component, public IConfirmUIPanelService
{
public:
    void Describe(Engine::Fields& fields) override;

    void Init(std::function<void()> OnYesButton, std::function<void()> OnNoButton,
              const Engine::LocalizedText& mainText = {}, const Engine::LocalizedText& yesButtonText = {},
              const Engine::LocalizedText& noButtonText = {}, const Engine::LocalizedText& labelText = {},
              const QuestionDetails& details = {}) override;
    void Disable() override;

private:
    Engine::Ref<Engine::Label> mainText, labelText;
    Engine::Ref<ButtonWithFeedbacks> yesButton, noButton, closeButton;
    Engine::LocalizedText yesButtonDefaultText, noButtonDefaultText;
    Engine::LocalizedText defaultMainTextLocalized, defaultLabelTextLocalized;
    std::shared_ptr<Engine::Sprite> yesSprite, finalYesSprite;
    PanelTransition transition{*this};
};

} // namespace Tovak
