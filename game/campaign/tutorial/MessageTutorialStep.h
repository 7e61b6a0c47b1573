#pragma once

#include "engine/scene/Pause.h"
#include "game/campaign/tutorial/TutorialStep.h"

namespace Tovak {

// A few words with an OK button, which is bound to DisableStep.
class MessageTutorialStep : public TutorialStep
{
public:
    float OkButtonDelay = 0; // real seconds
    Engine::Event<> OnCloseAction;

    bool StartStep(bool isFirst, bool isLast) override;
    void DisableStep() override;
    void Describe(Engine::Fields& fields) override;

private:
    Engine::Pause pause;
};

} // namespace Tovak
