#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class FeedbackSequence;
}

namespace Tovak {

// Plays a sequence whenever its object is shown.
class AutoPlayFeedbacks : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

private:
    Engine::Routine Play();
    Engine::Ref<Engine::FeedbackSequence> feedbacks;
};

} // namespace Tovak
