#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

#include <functional>

namespace Engine {
class CanvasGroup;
class Component;
class FeedbackSequence;
class Fields;
class SceneObject;
} // namespace Engine

namespace Tovak {

// How a panel comes and goes. It plays in and unlocks; it locks, plays out and hides, unless it is
// shown again meanwhile. A member of the component that the panel belongs to.
class PanelTransition
{
public:
    explicit PanelTransition(Engine::Component& owner) : owner_(owner) {}

    // "parent", "canvasGroup", "inFeedbacks" and "outFeedbacks", beside the owner's own fields.
    void Describe(Engine::Fields& fields);

    void Open();
    void Close(std::function<void()> OnHidden = {});
    void Show(); // at once, as is Hide
    void Hide();
    bool IsOpen() const;

    // For the buttons of what is open now. The first answer counts, however many taps come: it runs
    // the action and closes the panel, unless the action opened it again.
    std::function<void()> Answer(std::function<void()> action);
    // The same, but the panel is closing already when the action runs.
    std::function<void()> AnswerAfterClosing(std::function<void()> action);

    // All of them may be missing. Without a parent the owner's own object is the panel.
    Engine::Ref<Engine::SceneObject> parent;
    Engine::Ref<Engine::CanvasGroup> canvasGroup;
    Engine::Ref<Engine::FeedbackSequence> inFeedbacks, outFeedbacks;

private:
    Engine::SceneObject& Panel() const;
    void SetInteractable(bool interactable);
    bool TakeAnswer(int showing);

    Engine::Component& owner_;
    int showing_ = 0;
    bool isAnswered_ = true, isClosing_ = false;
    Engine::RoutineHandle routine_;
};

} // namespace Tovak
