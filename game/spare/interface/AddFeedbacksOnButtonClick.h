#pragma once

#include "engine/scene/Component.h"

#include <functional>

namespace Engine {
class Button;
class FeedbackSequence;
} // namespace Engine

namespace Tovak {

// Gives a plain button, on its object or above, the press sequence that stands beside it.
class AddFeedbacksOnButtonClick : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;

    std::function<void()> OnFeedbacksFinish;
    bool InteractableOnFeedbacks = false; // otherwise the button is locked while it plays

private:
    void OnClick();
    Engine::Routine Press();

    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::FeedbackSequence> onClickFeedbacks;
};

} // namespace Tovak
