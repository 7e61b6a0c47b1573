/*
 * Gathers the step infos below its object once, at creation, and offers them to the tutorial
 * service until it is destroyed.
 */
#include "game/campaign/tutorial/TutorialStepInfoTracker.h"

#include "game/campaign/ITutorialService.h"
#include "game/campaign/tutorial/TutorialStepInfo.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<TutorialStepInfoTracker> registration("TutorialStepInfoTracker");
}

void TutorialStepInfoTracker::OnCreated()
{
    Objects = Object().FindAllInChildren<TutorialStepInfo>();
    Service<ITutorialService>().RegisterStepInfoTracker(*this);
}

void TutorialStepInfoTracker::OnDestroyed()
{
    // Without a service there is nothing to leave, so destruction passes quietly.
    if (auto* tutorial = ServiceProvider::FindService<ITutorialService>())
        tutorial->UnregisterStepInfoTracker(*this);
}

TutorialStepInfo* TutorialStepInfoTracker::GetTutorialStepInfo(int index) const
{
    // When two infos share an index, the first one found wins.
    for (TutorialStepInfo* info : Objects)
        if (info->Index == index)
            return info;
    return nullptr;
}

} // namespace Tovak
