/*
 * Declares the component behind ITutorialUIService, which shows one tutorial step at a time and
 * takes it away again. Showing a step replaces the current one, so the caller needn't close that
 * first; a caller that wants to know when a step has left passes a callback to Disale. The scene
 * objects, buttons and feedback sequences are references filled in through Describe.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/tutorial/ITutorialUIService.h"

namespace Engine {
class CanvasGroup;
class FeedbackSequence;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class HighLightMasksController;
class TutorialFingerUIController;
class TutorialStep;

// Lies above every screen. A step may stop the game, so everything here keeps real time.
class TutorialUIController : public Engine::Component, public ITutorialUIService
{
public:
    void Describe(Engine::Fields& fields) override;

    void Disale(std::function<void()> OnFinished, bool isLast) override;
    void DisableInstant() override;
    void ShowMessageStep(MessageTutorialStep& step, bool isFirst) override;
    void ShowObjectStep(ObjectDisabledTutorialStep& step) override;
    void SetupSkipButton(std::function<void()> handler) override;
    void ShowSkipButton(bool enable) override;
    void EnableTutorialScreen(bool enable) override;
    void ShowBlackBackground() override;

private:
    void Prepare(bool isDark); // an empty step
    void HideStepVisuals();
    void HighLight(const TutorialStep& step);
    // Holds the step by Ref, as the routine goes on after ShowMessageStep has returned.
    Engine::Routine MessageRoutine(Engine::Ref<MessageTutorialStep> step, bool isFirst);
    Engine::Routine ClosingRoutine(std::function<void()> OnFinished, bool isLast);
    // Returns at once, while the object is still leaving.
    float Leave(Engine::Ref<Engine::SceneObject> object, Engine::Ref<Engine::FeedbackSequence> feedbacks);

    // Closing a step turns off only stepsParent; parent goes with EnableTutorialScreen.
    Engine::Ref<Engine::SceneObject> parent, stepsParent;
    Engine::Ref<ButtonWithFeedbacks> skipButton;
    Engine::Ref<Engine::SceneObject> blackBackground, messageBackground;
    Engine::Ref<Engine::Label> messageText;
    Engine::Ref<Engine::FeedbackSequence> messageInFeedbacks, messageOutFeedbacks;
    Engine::Ref<ButtonWithFeedbacks> okButton;
    Engine::Ref<Engine::FeedbackSequence> okButtonInFeedbacks, okButtonOutFeedbacks;
    Engine::Ref<TutorialFingerUIController> finger;
    Engine::Ref<HighLightMasksController> highLightMasksController;
    Engine::Ref<Engine::FeedbackSequence> inFeedbacks, outFeedbacks;
    Engine::Ref<Engine::CanvasGroup> canvasGroup; // of the steps; the skip button stands outside
};

} // namespace Tovak
