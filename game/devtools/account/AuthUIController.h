/*
 * Declares the component that shows and hides the account frame as a whole. Other code reaches it
 * through AuthUIService, which forwards each call to it.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/online/account/AuthState.h"

#include <functional>

namespace Engine {
class FeedbackSequence;
}

namespace Tovak {

class ButtonWithFeedbacks;
class UITabSwitcher;

// The frame around the account panels.
class AuthUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void TransitionIn(std::function<void()> OnFinishTransition);
    // The parent object stays active until the closing feedbacks are over, and beyond that if
    // TransitionIn was called meanwhile.
    void TransitionOut(std::function<void()> OnFinishTransition);
    // The panels follow from what the player does.
    void ShowLoggedIn() {}
    void ShowLoginScreen() {}

private:
    void OnAuthStateChanged(AuthState) {}

    Engine::Ref<Engine::SceneObject> parent, onlineButtons, loggedInButtonImage, loggedOutButtonImage;
    Engine::Ref<Engine::FeedbackSequence> OnOpenFeedbacks, OnCloseFeedbacks;
    Engine::Ref<ButtonWithFeedbacks> closeButton;
    Engine::Ref<UITabSwitcher> switcher;
    // What was asked for last, not what is visible: already false while the closing feedbacks
    // still play.
    bool isOpen = false;
};

} // namespace Tovak
