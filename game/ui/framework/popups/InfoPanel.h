#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/ui/framework/popups/IInfoPanelUIService.h"
#include "game/ui/framework/popups/PanelTransition.h"

namespace Engine {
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
    Engine::Ref<Engine::Label> mainText;
    Engine::Ref<ButtonWithFeedbacks> closeButton;
    Engine::LocalizedText defaultMainText;
    PanelTransition transition{*this};
};

} // namespace Tovak
