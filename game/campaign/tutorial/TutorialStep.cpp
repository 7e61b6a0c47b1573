/*
 * Binds a tutorial step's settings to named content fields; the strings are the keys, so they must
 * stay as spelled even when a member is renamed.
 */
#include "game/campaign/tutorial/TutorialStep.h"

#include "engine/content/Fields.h"
#include "game/ui/framework/layout/HighLightableObject.h"

namespace Tovak {

void TutorialStep::Describe(Engine::Fields& f)
{
    f("LocalizedMessage", LocalizedMessage)("ShowBlackBackaground", ShowBlackBackaground);
    f("HighLightObject", HighLightObject)("HighlightDelay", HighlightDelay)("MessageDelay", MessageDelay);
    f("Pause", Pause)("PlayOnlyOnce", PlayOnlyOnce)("StepInfoIndex", StepInfoIndex);
}

} // namespace Tovak
