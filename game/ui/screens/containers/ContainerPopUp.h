#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/core/time/DateTime.h"
#include "game/ui/framework/popups/PanelTransition.h"
#include "game/ui/screens/containers/IContainersUIService.h"

namespace Engine {
class Button;
class Image;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;

// Follows one box until it is closed. It stands on an object that is always active.
class ContainerPopUp : public Engine::Component, public IContainerPopUp
{
public:
    void OnCreated() override;
    void Describe(Engine::Fields& fields) override;

    void Init(std::shared_ptr<Container> container, bool shouldShowStartTimerButton) override;
    void Disable();

private:
    void ShowUnlocked();
    void ShowLocked(bool shouldShowStartTimerButton);
    void ShowRemaining(TimeSpan remainingTime);
    void LetGo();
    void OnTimerStarted();
    void OnContainerUnlocked();
    void OnStartTimerButtonHandler();
    void OnUnlockWithGemsButtonHandler();
    void OnUnlockWithAdsButtonHandler();
    void OpenButtonHandler();

    Engine::Ref<Engine::SceneObject> openWithGemsParent, openWithAdsParent, openParent;
    Engine::Ref<Engine::Image> backgroundImage, containerImage, glowImage;
    Engine::Ref<Engine::Button> backgroundButton;
    Engine::Ref<ButtonWithFeedbacks> openButton, openWithGemsButton, openWithAdsButton, startTimerButton;
    Engine::Ref<ButtonWithFeedbacks> closeButton;
    Engine::Ref<Engine::Label> containerNameText, timerText, gemCostText, startTimerButtonText;
    Engine::LocalizedText localizedTimerText, unlockQuestion; // {0} is the box, {1} its price

    std::shared_ptr<Container> container;
    PanelTransition transition{*this};
};

} // namespace Tovak
