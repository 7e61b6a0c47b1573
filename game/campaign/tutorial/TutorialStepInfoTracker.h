#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace Tovak {

class TutorialStepInfo;

// Stands on a screen and hands the infos below it to the tutorial's steps.
class TutorialStepInfoTracker : public Engine::Component
{
public:
    void OnCreated() override;
    void OnDestroyed() override;
    TutorialStepInfo* GetTutorialStepInfo(int index) const; // or none

private:
    std::vector<TutorialStepInfo*> Objects;
};

} // namespace Tovak
