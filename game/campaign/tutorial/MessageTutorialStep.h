#pragma once

#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/Pause.h"
#include "game/campaign/tutorial/TutorialStep.h"

namespace Tovak {

// A few words with an OK button, which is bound to DisableStep.
class MessageTutorialStep : public TutorialStep
{
public:
    float OkButtonDelay = 0; // real seconds
    Engine::Event<> OnCloseAction;
    Engine::Ref<Engine::FeedbackSequence> closeFeedbacks; // what authors let happen then; may be none

    bool StartStep(bool isFirst, bool isLast) override;
    void DisableStep() override;
    void Describe(Engine::Fields& fields) override;

private:
    Engine::Pause pause;
};

} // namespace Tovak
