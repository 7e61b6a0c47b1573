#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/ui/framework/popups/IInfoPanelUIService.h"

namespace Engine {
class FeedbackSequence;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;

class InfoPanel : public Engine::Component, public IInfoPanelUIService
{
public:
    void Describe(Engine::Fields& fields) override;
    void Init(std::function<void()> OnCloseButton, const std::string& mainText) override;

private:
    void Close();

    Engine::Ref<Engine::Label> mainText;
    Engine::Ref<ButtonWithFeedbacks> closeButton;
    Engine::Ref<Engine::FeedbackSequence> inFeedbacks, outFeedbacks;
    Engine::LocalizedText defaultMainText;

    int showing = 0;
    Engine::RoutineHandle leaving;
};

} // namespace Tovak
