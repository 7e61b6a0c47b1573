#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/core/time/DateTime.h"
#include "game/ui/screens/containers/IContainersUIService.h"

namespace Engine {
class Button;
class CanvasGroup;
class FeedbackSequence;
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

    Engine::Ref<Engine::SceneObject> parent, openWithGemsParent, openWithAdsParent, openParent;
    Engine::Ref<Engine::Image> backgroundImage, containerImage, glowImage;
    Engine::Ref<Engine::Button> backgroundButton;
    Engine::Ref<ButtonWithFeedbacks> openButton, openWithGemsButton, openWithAdsButton, startTimerButton;
    Engine::Ref<ButtonWithFeedbacks> closeButton;
    Engine::Ref<Engine::Label> containerNameText, timerText, gemCostText, startTimerButtonText;
    Engine::Ref<Engine::FeedbackSequence> OnOpenFeedbacks, OnCloseFeedbacks;
    Engine::LocalizedText localizedTimerText;
    Engine::Ref<Engine::CanvasGroup> canvasGroup;

    std::shared_ptr<Container> container;
    Engine::RoutineHandle transition;
};

} // namespace Tovak
