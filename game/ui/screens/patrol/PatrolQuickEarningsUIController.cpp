/*
 * Runs the popup that grants quick patrol earnings for gems or for a rewarded video. Enable(true)
 * opens it, fills it through UpdateUI and listens to the patrol service; closing or hiding stops
 * the listening. Both ways of paying end in ClaimRewards and differ there only in the flag that
 * says whether gems are spent. The patrol service holds the attempts, the timer and the amounts,
 * and the popup keeps no copy beyond its labels.
 */
#include "game/ui/screens/patrol/PatrolQuickEarningsUIController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/liveops/IPatrolService.h"
#include "game/online/SaveProgress.h"
#include "game/online/ads/IADsService.h"
#include "game/ui/framework/buttons/AdsButtonController.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/formatting/TimeParts.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/framework/rewards/IParticlesUIService.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<PatrolQuickEarningsUIController> registration("PatrolQuickEarningsUIController");

IPatrolService& Patrol()
{
    return Service<IPatrolService>();
}

} // namespace

void PatrolQuickEarningsUIController::Describe(Fields& f)
{
    f("dollarEarnedText", dollarEarnedText)("xpEarnedText", xpEarnedText)("gemText", gemText);
    f("attemptsText", attemptsText)("timerText", timerText)("adsButtonController", adsButtonController);
    f("adsButton", adsButton)("gemsButton", gemsButton)("closeButton", closeButton);
    f("backgroundButton", backgroundButton)("localizedPatrolTimeText", localizedPatrolTimeText);
    f("question", question);
    transition.Describe(f);
}

void PatrolQuickEarningsUIController::OnStart()
{
    // Written at the start only, whereas the question and the gem check ask the service for the
    // price each time.
    gemText->SetText(std::to_string(Patrol().QuickEarningsGemCost()));
    closeButton->AddListenerBeforeFeedbacks(this, [this] { Enable(false); });
    backgroundButton->Clicked.Add(this, [this] { Enable(false); });
    adsButton->AddListenerBeforeFeedbacks(this, &PatrolQuickEarningsUIController::OnAdsButton);
    gemsButton->AddListenerBeforeFeedbacks(this, &PatrolQuickEarningsUIController::OnGemsButton);
}

void PatrolQuickEarningsUIController::Enable(bool enable)
{
    // Done in both cases: closing needs it, and opening twice would otherwise add the listeners a
    // second time.
    Unsubscribe();
    if (!enable)
        return transition.Close();
    transition.Open();
    UpdateUI();
    Patrol().OnQuickEarningsAvailableChanged().Add(this, &PatrolQuickEarningsUIController::SetAvailable);
    Patrol().OnQuickEarningsResetTimerUpdated().Add(this,
                                                    &PatrolQuickEarningsUIController::OnResetTimeUpdated);
}

void PatrolQuickEarningsUIController::Hide()
{
    Unsubscribe();
    transition.Hide();
}

void PatrolQuickEarningsUIController::Unsubscribe()
{
    Patrol().OnQuickEarningsAvailableChanged().RemoveAllOf(this);
    Patrol().OnQuickEarningsResetTimerUpdated().RemoveAllOf(this);
}

void PatrolQuickEarningsUIController::UpdateUI()
{
    int dollars = 0, experience = 0;
    Patrol().GetQuickRewards(dollars, experience);
    dollarEarnedText->SetText(std::to_string(dollars));
    xpEarnedText->SetText(std::to_string(experience));
    // Sets the timer text; SetAvailable then has the last word on whether the timer is visible.
    OnResetTimeUpdated(Patrol().QuickEarningResetTimeRemaining());
    SetAvailable(Patrol().CanUseQuickEarnings());
}

void PatrolQuickEarningsUIController::OnResetTimeUpdated(TimeSpan timeSpan)
{
    timerText->Object().SetActive(!Patrol().CanUseQuickEarnings());
    const TimeParts time(timeSpan);
    // The text is given hours and minutes only, so a span of a day or more is shown as 24 and 0.
    if (time.days > 0)
        timerText->SetText(localizedPatrolTimeText, {24, 0});
    else
        timerText->SetText(localizedPatrolTimeText, {time.hours, time.minutes});
}

void PatrolQuickEarningsUIController::SetAvailable(bool available)
{
    // Attempts and timer take turns: one shows while quick earnings can be used, the other while
    // they cannot.
    attemptsText->Object().SetActive(available);
    attemptsText->SetText(std::to_string(Patrol().QuickEarningAttempts()) + "\\" +
                          std::to_string(Patrol().QuickEarningMaxAttempts()));
    timerText->Object().SetActive(!available);
    // Needs both an available claim and enough gems; the video button below depends on no gem
    // check here.
    gemsButton->SetButtonInteractable(
        available && Service<IResourcesService>().HasEnoughGems(Patrol().QuickEarningsGemCost()));
    adsButtonController->SetEnabled(available);
    if (available)
        adsButtonController->UpdateState();
    else
        adsButtonController->Init();
}

void PatrolQuickEarningsUIController::OnGemsButton()
{
    // Nothing is claimed until the question's callback runs.
    Service<IConfirmUIPanelService>().Ask(question, {Patrol().QuickEarningsGemCost()},
                                          [this] { ClaimRewards(true); });
}

void PatrolQuickEarningsUIController::OnAdsButton()
{
    // The claim sits in the callback, so asking for the video does not by itself grant anything
    // here.
    Service<IADsService>().ShowRewardedAD(
        {}, [this] { ClaimRewards(false); }, ShowAdMode::FORCE);
}

void PatrolQuickEarningsUIController::ClaimRewards(bool payGems)
{
    // A refused claim plays no particles and saves nothing, but UpdateUI still runs, so the popup
    // shows the service's present attempts and timer.
    if (Patrol().ClaimQuickEarnings(payGems)) {
        Service<IParticlesUIService>().TryPlayParticles(PaymentType::DOLLARS, dollarEarnedText->Object(),
                                                        dollarEarnedText->Object());
        SaveProgress();
    }
    UpdateUI();
}

} // namespace Tovak
