/*
 * Runs the pop-up in which the age decides whether the two tracking choices are open. Enable
 * stores the caller's terms and then refreshes the controls, as does each later move of the age
 * slider. Confirming passes the age and both choices to the stored delegate and closes the panel,
 * while rejecting quits the game without an answer.
 */
#include "game/ui/screens/popups/ConsentUIController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/layout/AvailabilityManager.h"

#include <cmath>

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<ConsentUIController> registration("ConsentUIController");
}

void ConsentUIController::Describe(Fields& f)
{
    f("parent", transition.parent)("innerFrame", innerFrame)("ageSlider", ageSlider)("ageText", ageText);
    f("adsTrackingSlider", ads.slider)("supportTrackingSlider", support.slider);
    f("adsTrackingButton", ads.button)("supportTrackingButton", support.button);
    f("adsTrackingSliderAvailabilityManager", ads.availability);
    f("supportTrackingSliderAvailabilityManager", support.availability);
    f("confirmButton", confirmButton)("rejectButton", rejectButton)("inFeedbacks", transition.inFeedbacks);
    f("outFeebacks", transition.outFeedbacks)("onConsentSliderFeedbacks", onConsentSliderFeedbacks);
}

void ConsentUIController::OnCreated()
{
    confirmButton->AddListenerBeforeFeedbacks(this, &ConsentUIController::OnConfirm);
    rejectButton->AddListenerBeforeFeedbacks(this, &ConsentUIController::OnReject);
    ageSlider->Changed.Add(this, &ConsentUIController::OnAgeChanged);
    for (const Tracking* tracking : {&ads, &support}) {
        tracking->slider->Changed.Add(this, &ConsentUIController::OnTrackingChanged);
        // The button is a second way to flip the slider: 0 becomes 1, and any other value becomes
        // 0. The lambda keeps its own reference to the slider, as the loop variable is gone by
        // then.
        tracking->button->Clicked.Add(
            this, [slider = tracking->slider] { slider->SetValue(slider->Value() == 0 ? 1.0f : 0.0f); });
    }
}

void ConsentUIController::Enable(ConsentChangedDelegate onConsent, int ageLimit, bool forceOff, int age)
{
    OnConsent = std::move(onConsent);
    childAgeLimit = ageLimit;
    forceConsentsOff = forceOff;
    confirmButton->SetButtonInteractable(true);
    innerFrame->SetActive(true);
    transition.Open();
    if (age != -1)
        ageSlider->SetValue(static_cast<float>(age));
    // Called directly because the age may be left as it was, while the limit and the forced state
    // can still be new.
    OnAgeChanged();
}

int ConsentUIController::Age() const
{
    return static_cast<int>(std::nearbyint(ageSlider->Value()));
}

void ConsentUIController::OnAgeChanged()
{
    ageText->SetText(std::to_string(Age()));
    RefreshTracking();
}

// Each change of the age resets both choices.
void ConsentUIController::RefreshTracking()
{
    // With a limit of 16, an age of 15 turns both choices off and locks them, and 16 turns them on
    // and unlocks them. Forced off, they stay locked at any age.
    const bool mayChoose = ageSlider->Value() >= static_cast<float>(childAgeLimit) && !forceConsentsOff;
    for (const Tracking* tracking : {&ads, &support}) {
        tracking->slider->SetValue(mayChoose ? 1.0f : 0.0f);
        tracking->availability->SetAvailable(mayChoose);
        tracking->button->SetInteractable(mayChoose);
    }
}

void ConsentUIController::OnTrackingChanged()
{
    Utils::PlayInRealTime(onConsentSliderFeedbacks);
}

void ConsentUIController::OnConfirm()
{
    confirmButton->SetButtonInteractable(false);
    innerFrame->SetActive(false);
    const int age = Age();
    const bool isChild = age < childAgeLimit;
    // The delegate is emptied before it is called, so one Enable yields at most one answer. With
    // no delegate the panel still closes. A slider counts as consent only above the middle, so
    // exactly 0.5 means no.
    if (const ConsentChangedDelegate answer = std::exchange(OnConsent, {}))
        answer(true, age, isChild, ads.slider->Value() > 0.5f, support.slider->Value() > 0.5f);
    Disable();
}

void ConsentUIController::OnReject()
{
    GetWorld().Quit();
}

void ConsentUIController::Disable()
{
    transition.Close();
}

void ConsentUIController::Dispose()
{
    // Destroys the whole scene object, not only this component.
    Object().Destroy();
}

} // namespace Tovak
