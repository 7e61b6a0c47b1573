/*
 * Registers the step info under its component name and binds its number and references to content
 * fields, so that a screen's content can fill them.
 */
#include "game/campaign/tutorial/TutorialStepInfo.h"

#include "engine/content/Fields.h"
#include "engine/ui/Button.h"
#include "game/ui/framework/layout/HighLightableObject.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<TutorialStepInfo> registration("TutorialStepInfo");
}

void TutorialStepInfo::Describe(Engine::Fields& f)
{
    f("Index", Index)("HighLightObject", HighLightObject)("TargetButton", TargetButton);
    f("FingerTransform", FingerTransform);
}

} // namespace Tovak
