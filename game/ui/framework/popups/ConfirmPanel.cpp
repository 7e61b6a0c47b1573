#include "game/ui/framework/popups/ConfirmPanel.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<ConfirmPanel> registration("ConfirmPanel");

const LocalizedText& Or(const LocalizedText& text, const LocalizedText& otherwise)
{
    return text.IsEmpty() ? otherwise : text;
}

} // namespace

void ConfirmPanel::Describe(Fields& fields)
{
    fields("mainText", mainText)("labelText", labelText);
    fields("yesButton", yesButton)("noButton", noButton)("closeButton", closeButton);
    fields("yesButtonDefaultText", yesButtonDefaultText)("noButtonDefaultText", noButtonDefaultText);
    fields("defaultMainTextLocalized", defaultMainTextLocalized);
    fields("defaultLabelTextLocalized", defaultLabelTextLocalized);
    fields("inFeedbacks", inFeedbacks)("outFeedbacks", outFeedbacks)("canvasGroup", canvasGroup);
}

void ConfirmPanel::Init(std::function<void()> OnYesButton, std::function<void()> OnNoButton,
                        const LocalizedText& mainText, const LocalizedText& yesButtonText,
                        const LocalizedText& noButtonText, const LocalizedText& labelText)
{
    SetTexts(mainText, yesButtonText, noButtonText, labelText);
    ++question;
    isAnswered = false;

    // Buttons can be tapped while the panel leaves, and a yes may cost something: one answer counts.
    const auto answer = [this, asked = question](const std::function<void()>& action) {
        return [this, asked, action] {
            if (!TakeAnswer(asked))
                return;
            if (action)
                action();
            if (asked == question) // unless the action asked the next question
                OnButtonClose();
        };
    };
    for (const Ref<ButtonWithFeedbacks>& button : {yesButton, noButton, closeButton})
        button->ClearAllListeners();
    yesButton->AddListenerBeforeFeedbacks(this, answer(OnYesButton));
    noButton->AddListenerBeforeFeedbacks(this, answer(OnNoButton));
    closeButton->AddListenerBeforeFeedbacks(this, [this, asked = question, OnNoButton] {
        if (!TakeAnswer(asked))
            return;
        OnButtonClose();
        if (OnNoButton)
            OnNoButton();
    });

    Object().SetActive(true);
    canvasGroup->SetInteractable(false);
    transition.Stop(); // it may still be leaving
    if (outFeedbacks)
        outFeedbacks->Stop();
    transition = StartRoutine(
        Utils::TransitionRoutine(inFeedbacks, [group = canvasGroup] { group->SetInteractable(true); }));
}

void ConfirmPanel::Disable()
{
    canvasGroup->SetInteractable(false);
    Object().SetActive(false);
}

void ConfirmPanel::SetTexts(const LocalizedText& main, const LocalizedText& yes, const LocalizedText& no,
                            const LocalizedText& label)
{
    mainText->SetText(Or(main, defaultMainTextLocalized));
    yesButton->Text()->SetText(Or(yes, yesButtonDefaultText));
    noButton->Text()->SetText(Or(no, noButtonDefaultText));
    labelText->SetText(Or(label, defaultLabelTextLocalized));
}

bool ConfirmPanel::TakeAnswer(int question)
{
    return question == this->question && !std::exchange(isAnswered, true);
}

void ConfirmPanel::OnButtonClose()
{
    if (!Object().IsActive()) {
        Object().SetActive(false);
        return;
    }
    transition.Stop();
    transition = StartRoutine(Utils::TransitionRoutine(outFeedbacks, [this] { Object().SetActive(false); }));
}

} // namespace Tovak
