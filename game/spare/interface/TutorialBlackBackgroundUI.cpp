/*
 * Drives a tutorial's dark background, its dialogue and its OK button by playing one of two
 * feedback sequences for each, to show or to hide. The dialogue and button calls return how long
 * their sequence runs, so that a caller can time its next step.
 */
#include "game/spare/interface/TutorialBlackBackgroundUI.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<TutorialBlackBackgroundUI> registration("TutorialBlackBackgroundUI");

// Marks the pop-up that stands on the dark background.
class TutotialBlackBgPopUp : public Component
{
};
const RegisterComponent<TutotialBlackBgPopUp> popUp("TutotialBlackBgPopUp");

} // namespace

void TutorialBlackBackgroundUI::Describe(Fields& f)
{
    f("parentUI", parentUI)("okButton", okButton)("dialogueText", dialogueText);
    f("activeFeedbacks", activeFeedbacks)("inactiveFeedbacks", inactiveFeedbacks);
    f("dialogueActiveFeedbacks", dialogueActiveFeedbacks);
    f("dialogueInactiveFeedbacks", dialogueInactiveFeedbacks);
    f("okButtonActiveFeedbacks", okButtonActiveFeedbacks);
    f("okButtonInactiveFeedbacks", okButtonInactiveFeedbacks);
}

void TutorialBlackBackgroundUI::Enable(bool state)
{
    Utils::PlayInRealTime(state ? activeFeedbacks : inactiveFeedbacks);
    // Showing, or hiding while this object is active, is left to the sequence. If the object is
    // inactive, the hidden state is set directly: alpha 0 and the parent switched off.
    if (state || Object().IsActive())
        return;
    parentUI->Find<CanvasGroup>()->SetAlpha(0);
    parentUI->SetActive(false);
}

float TutorialBlackBackgroundUI::EnableDialogue(bool state, const std::string& message)
{
    // Set when hiding too, so the message passed then is what the closing dialogue shows.
    dialogueText->SetText(message);
    return Utils::PlayInRealTime(state ? dialogueActiveFeedbacks : dialogueInactiveFeedbacks);
}

float TutorialBlackBackgroundUI::EnableOkButton(bool state, std::function<void()> onClick)
{
    if (state)
        okButton->AddListenerAfterFeedbacks(this, std::move(onClick));
    else
        okButton->ClearAllListeners();
    // Hiding has dropped all listeners by now and ignores onClick.
    return Utils::PlayInRealTime(state ? okButtonActiveFeedbacks : okButtonInactiveFeedbacks);
}

} // namespace Tovak
