#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/text/Localization.h"

namespace Tovak {

class HighLightableObject;

// One thing that a newcomer is shown. The tutorial service starts the steps of a list one after the
// other; the overlay draws them by their fields.
class TutorialStep : public Engine::Component
{
public:
    Engine::LocalizedText LocalizedMessage;
    bool ShowBlackBackaground = false;
    Engine::Ref<HighLightableObject> HighLightObject; // or none
    float HighlightDelay = 0, MessageDelay = 0;       // real seconds
    bool Pause = false;                               // the game stands still meanwhile
    bool PlayOnlyOnce = false;
    int StepInfoIndex = -1; // whose references it takes when it starts; -1: it has its own

    Engine::Event<> OnStepFinished;

    // False when it has nothing more to say. One that runs already goes on.
    virtual bool StartStep(bool isFirst, bool isLast) = 0;
    virtual void DisableStep() = 0; // ends it; nothing when it doesn't run
    bool IsActive() const { return isActive; }

    void Describe(Engine::Fields& fields) override;

protected:
    bool isActive = false, hasPlayed = false, isLast = false;
};

} // namespace Tovak
