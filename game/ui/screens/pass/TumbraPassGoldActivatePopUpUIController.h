#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/ui/framework/popups/PanelTransition.h"

namespace Engine {
class Button;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;

// Offers the golden track.
class TumbraPassGoldActivatePopUpUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void Enable(bool enable, int cost, bool playFeedbacks);
    void SetButtonAvailable();

private:
    void OnActivateButton();
    void Buy();

    Engine::Ref<Engine::Label> costText;
    Engine::Ref<ButtonWithFeedbacks> activateButton, closeButton;
    Engine::Ref<Engine::Button> backgroundButton;
    Engine::LocalizedText question; // {0} is the price, {1} the days that are left
    PanelTransition transition{*this};
};

} // namespace Tovak
