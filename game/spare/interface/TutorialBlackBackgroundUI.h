#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <string>

namespace Engine {
class FeedbackSequence;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;

// A dark background with a dialogue and its OK button.
class TutorialBlackBackgroundUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void Enable(bool state);
    // Both give the seconds that they take.
    float EnableDialogue(bool state, const std::string& message);
    float EnableOkButton(bool state, std::function<void()> onClick);

private:
    Engine::Ref<Engine::SceneObject> parentUI;
    Engine::Ref<ButtonWithFeedbacks> okButton;
    Engine::Ref<Engine::Label> dialogueText;
    Engine::Ref<Engine::FeedbackSequence> activeFeedbacks, inactiveFeedbacks, dialogueActiveFeedbacks,
        dialogueInactiveFeedbacks, okButtonActiveFeedbacks, okButtonInactiveFeedbacks;
};

} // namespace Tovak
