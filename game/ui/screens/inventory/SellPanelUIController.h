#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/ui/framework/popups/PanelTransition.h"
#include "game/ui/screens/inventory/ISellPanelUIService.h"

namespace Engine {
class Button;
class Label;
class Slider;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;

// Sells as many copies of an item as the slider says. It stands on an object that is always active.
class SellPanelUIController : public Engine::Component, public ISellPanelUIService
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnDestroyed() override;

    void Show(std::shared_ptr<Item> item, std::function<void(bool soldAll)> OnClose) override;

private:
    void Init();
    void Disable(bool soldAll);
    void OnSliderValueChanged(float value);
    void OnConfirmButton();

    Engine::Ref<Engine::Button> backgroundButton;
    Engine::Ref<Engine::Slider> slider; // in whole copies
    Engine::Ref<ButtonWithFeedbacks> confirmButton, cancelButton, closeButton;
    Engine::Ref<Engine::Label> dollarsText, amountText;
    Engine::LocalizedText amountLocalizedString; // {0} chosen, {1} owned
    PanelTransition transition{*this};

    std::shared_ptr<Item> item;
    std::function<void(bool soldAll)> OnCloseCallback;
    int currentRate = 0; // dollars for each copy
};

} // namespace Tovak
