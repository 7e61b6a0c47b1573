/*
 * Registers the first level's tutorial settings as a component and binds its fields to their names
 * in the content.
 */
#include "game/campaign/tutorial/FirstLevelTutorial.h"

#include "engine/content/Fields.h"
#include "game/campaign/tutorial/TutorialStep.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<FirstLevelTutorial> registration("FirstLevelTutorial");
}

void FirstLevelTutorial::Describe(Engine::Fields& f)
{
    // Nothing is checked here, so a missing ReviveStep is accepted; TutorialService tests for it
    // before showing it.
    f("RewardGems", RewardGems)("TryAgainDialogue", TryAgainDialogue);
    f("ContainerType", ContainerType)("ContainerQuality", ContainerQuality);
    f("NormalSteps", NormalSteps)("BossSteps", BossSteps)("ReviveStep", ReviveStep);
    f("DelayBeforeShowFirstStep", DelayBeforeShowFirstStep);
}

} // namespace Tovak
