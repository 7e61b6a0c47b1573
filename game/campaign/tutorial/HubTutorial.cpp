/*
 * Registers the hub's list of steps as a component and refuses an empty one.
 */
#include "game/campaign/tutorial/HubTutorial.h"

#include "engine/content/Fields.h"
#include "game/campaign/tutorial/TutorialStep.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<HubTutorial> registration("HubTutorial");
}

void HubTutorial::Describe(Engine::Fields& f)
{
    f("Steps", Steps);
    // With no last step, TutorialService would have nothing to hang its end-of-hub callback on.
    f.Check(!Steps.empty(), "Steps", "one step at least");
}

} // namespace Tovak
