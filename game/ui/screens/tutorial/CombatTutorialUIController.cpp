/*
 * Shows and hides the combat tutorial's texts and pictures, and offers itself as the service for
 * doing so from its start until it is destroyed. The middle text can come and go through feedbacks
 * that do the switching themselves, whereas the top right text is always switched directly and
 * feedbacks are just added to its entry.
 */
#include "game/ui/screens/tutorial/CombatTutorialUIController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/Utils.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<CombatTutorialUIController> registration("CombatTutorialUIController");
}

void CombatTutorialUIController::Describe(Fields& fields)
{
    fields("parentUI", parentUI)("holdPhoneIconImage", holdPhoneIconImage);
    fields("middleTextParent", middleTextParent)("topRightTextParent", topRightTextParent);
    fields("topRightText", topRightText)("middleTextEnableFeedbacks", middleTextEnableFeedbacks);
    fields("middleTextDisableFeedbacks", middleTextDisableFeedbacks);
    fields("topRightTextFeedbacks", topRightTextFeedbacks);
}

void CombatTutorialUIController::OnStart()
{
    // Replacing means that when another such component starts later, it takes over the service.
    ServiceProvider::AddOrReplaceService<ICombatTutorialUIService>(this);
}

void CombatTutorialUIController::OnDestroyed()
{
    ServiceProvider::RemoveService<ICombatTutorialUIService>();
}

void CombatTutorialUIController::EnableUI(bool state)
{
    parentUI->SetActive(state);
}

void CombatTutorialUIController::ShowHowToHoldIcon(bool state)
{
    holdPhoneIconImage->SetActive(state);
}

void CombatTutorialUIController::ShowMiddleText(bool state, bool playFeedbacks)
{
    // With feedbacks the parent is not touched here, since switching it off at once would cut the
    // leaving sequence short. Without them the text changes immediately.
    if (playFeedbacks)
        Utils::PlayInRealTime(state ? middleTextEnableFeedbacks : middleTextDisableFeedbacks);
    else
        middleTextParent->SetActive(state);
}

void CombatTutorialUIController::ShowTopRightText(bool state, const std::string& message, bool playFeedbacks)
{
    // Set before the parent is activated, so that an earlier message does not appear first. Hiding
    // sets it too, so the caller passes a message either way.
    topRightText->SetText(message);
    topRightTextParent->SetActive(state);
    // Hiding has no sequence, so the flag has no effect when state is false.
    if (state && playFeedbacks)
        Utils::PlayInRealTime(topRightTextFeedbacks);
}

float CombatTutorialUIController::GetMiddleTextDisableDuration() const
{
    // Read from the sequence whether or not it is playing, so a caller can ask before or after
    // starting to hide the text and wait that long.
    return middleTextDisableFeedbacks->TotalDuration();
}

} // namespace Tovak
