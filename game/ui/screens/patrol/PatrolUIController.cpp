/*
 * Puts the patrol service's figures on a screen: the time, and dollars and experience with their
 * rates. On entering, BeforeFeedbacks pulls the present values and feeds them to OnPatrolUpdated,
 * the handler that later service events also use, so these labels are written in one place. The
 * two buttons set up in OnStart claim the earnings or open the quick earnings popup.
 */
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/text/LocalizedNumber.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/liveops/IPatrolService.h"
#include "game/online/SaveProgress.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/navigator/ServiceScreen.h"
#include "game/ui/framework/rewards/IParticlesUIService.h"
#include "game/ui/screens/patrol/IPatrolUIService.h"
#include "game/ui/screens/patrol/PatrolQuickEarningsUIController.h"

namespace Tovak {

using namespace Engine;

namespace {

// Shows what the patrol has earned so far, and hands it over.
class PatrolUIController : public ServiceScreen<IPatrolUIService>
{
public:
    void Describe(Fields& fields) override;
    void OnStart() override;
    void BeforeFeedbacks(bool isIn) override;

private:
    void OnPatrolUpdated(int dollars, float dollarsRate, int xp, float xpRate, int durationHours);
    void OnClaimButton();

    Ref<Label> timeText, dollarEarnedText, dollarRateText, expEarnedText, expRateText, maxTimeText;
    LocalizedText timeTextLocalized, dollarEarnedTextLocalized, dollarRateTextLocalized,
        xpEarnedTextLocalized, expRateTextLocalized, maxTimeLocalized;
    Ref<PatrolQuickEarningsUIController> quickEarningsPopup;
    Ref<ButtonWithFeedbacks> quickEarningsButton, claimButton;
    Ref<FeedbackSequence> claimFeedbacks;
};

const RegisterComponent<PatrolUIController> registration("PatrolUIController");

} // namespace

void PatrolUIController::Describe(Fields& f)
{
    ServiceScreen::Describe(f);
    f("timeText", timeText)("timeTextLocalized", timeTextLocalized)("dollarEarnedText", dollarEarnedText);
    f("dollarEarnedTextLocalized", dollarEarnedTextLocalized)("dollarRateText", dollarRateText);
    f("dollarRateTextLocalized", dollarRateTextLocalized)("expEarnedText", expEarnedText);
    f("xpEarnedTextLocalized", xpEarnedTextLocalized)("expRateText", expRateText);
    f("expRateTextLocalized", expRateTextLocalized)("maxTimeText", maxTimeText);
    f("maxTimeLocalized", maxTimeLocalized)("quickEarningsPopup", quickEarningsPopup);
    f("quickEarningsButton", quickEarningsButton)("claimButton", claimButton);
    f("claimFeedbacks", claimFeedbacks);
}

void PatrolUIController::OnStart()
{
    ServiceScreen::OnStart();
    quickEarningsButton->AddListenerBeforeFeedbacks(this, [this] { quickEarningsPopup->Enable(true); });
    claimButton->AddListenerBeforeFeedbacks(this, &PatrolUIController::OnClaimButton);
}

void PatrolUIController::BeforeFeedbacks(bool isIn)
{
    // Runs on entering and on leaving, so a popup left open is not there at the next visit and its
    // listeners are gone.
    quickEarningsPopup->Hide();
    // Taken off before the early return, so leaving ends the updates and entering again does not
    // double them.
    Service<IPatrolService>().OnPatrolUpdated().RemoveAllOf(this);
    if (!isIn)
        return;
    maxTimeText->SetText(maxTimeLocalized, {"24"});
    Service<IPatrolService>().OnPatrolUpdated().Add(this, &PatrolUIController::OnPatrolUpdated);
    int dollars = 0, experience = 0;
    float dollarsRate = 0, experienceRate = 0;
    // Without this first pull the labels would keep their old text until the next OnPatrolUpdated
    // event.
    Service<IPatrolService>().GetRewards(dollars, dollarsRate, experience, experienceRate);
    OnPatrolUpdated(dollars, dollarsRate, experience, experienceRate,
                    Service<IPatrolService>().GetDurationHours());
}

void PatrolUIController::OnPatrolUpdated(int dollars, float dollarsRate, int xp, float xpRate,
                                         int durationHours)
{
    timeText->SetText(timeTextLocalized, {durationHours});
    dollarEarnedText->SetText(dollarEarnedTextLocalized, {dollars});
    // The rates are fractional and go through LocalizedNumber with a format; the earned totals are
    // whole numbers and are passed without one.
    dollarRateText->SetText(dollarRateTextLocalized, {LocalizedNumber(dollarsRate, "#.#")});
    expEarnedText->SetText(xpEarnedTextLocalized, {std::to_string(xp)});
    expRateText->SetText(expRateTextLocalized, {LocalizedNumber(xpRate, "#.#")});
    // Asked on each update, so the button becomes usable as soon as an update finds something to
    // claim.
    claimButton->SetButtonInteractable(Service<IPatrolService>().HasRewards());
}

void PatrolUIController::OnClaimButton()
{
    if (!Service<IPatrolService>().HasRewards())
        return; // a second tap
    Service<IParticlesUIService>().TryPlayParticles(PaymentType::DOLLARS, dollarEarnedText->Object(),
                                                    *parent);
    Utils::PlayInRealTime(claimFeedbacks);
    // The labels are not touched in this method; they wait for OnPatrolUpdated, which also sets
    // the button's state again.
    Service<IPatrolService>().ClaimRewards();
    // Comes after the claim, so the saved progress can include what was handed over.
    SaveProgress();
}

} // namespace Tovak
