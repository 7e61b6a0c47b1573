/*
 * Shows one prize and hands it out once the claim button is pressed, after an optional rewarded
 * video that doubles it. Init fills the panel and wires both buttons; doubling runs from OnDouble
 * through the ad service, which reports back to OnAdRewarded and OnAdClosed. The flag isRewarded,
 * taken from the wheel's service in Init, tells all of them whether doubling is still on offer.
 */
#include "game/ui/screens/wheel/WheelClaimPanel.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/rewards/Reward.h"
#include "game/liveops/IFortuneWheelService.h"
#include "game/online/SaveProgress.h"
#include "game/online/ads/IADsService.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/AdsButtonController.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/rewards/RewardParticles.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<WheelClaimPanel> registration("WheelClaimPanel");

} // namespace

void WheelClaimPanel::Describe(Fields& f)
{
    f("claimButton", claimButton)("x2Button", x2Button)("x2ButtonAds", x2ButtonAds)("slotIcon", slotIcon);
    f("rewardAmount", rewardAmount)("particlesLink", particlesLink)("doubledFeedbacks", doubledFeedbacks);
    transition.Describe(f);
}

void WheelClaimPanel::Init(std::shared_ptr<Reward> reward)
{
    if (!reward)
        return;
    currentReward = std::move(reward);
    // The service knows whether the prize was doubled before, so a panel opened again doesn't
    // offer the video twice.
    isRewarded = Service<IFortuneWheelService>().IsPrizeDoubled();
    slotIcon->SetSprite(currentReward->GetIcon());
    rewardAmount->SetText(std::to_string(currentReward->amount));
    transition.Open();
    x2ButtonAds->SetEnabled(!isRewarded);
    claimButton->SetButtonInteractable(true);
    // Init runs again for the next prize; listeners left from the last one would claim twice on
    // one press.
    claimButton->ClearAllListeners();
    claimButton->AddListenerBeforeFeedbacks(this, transition.Answer([this] { OnClaim(); }));
    x2Button->ClearAllListeners();
    x2Button->AddListenerBeforeFeedbacks(this, &WheelClaimPanel::OnDouble);
}

void WheelClaimPanel::OnClaim()
{
    PlayGrantRewardParticles();
    Service<IFortuneWheelService>().ClaimPrize();
    SaveProgress();
}

void WheelClaimPanel::OnDouble()
{
    if (isRewarded)
        return;
    x2ButtonAds->SetEnabled(false);
    claimButton->SetButtonInteractable(false); // the video would be watched for nothing
    const bool isShown = Service<IADsService>().ShowRewardedAD([this] { OnAdClosed(); },
                                                               [this] { OnAdRewarded(); }, ShowAdMode::FORCE);
    // With no video, the buttons that were just disabled are given back here.
    if (!isShown)
        OnAdClosed();
}

void WheelClaimPanel::OnAdRewarded()
{
    // Only the first report for a prize doubles it.
    if (std::exchange(isRewarded, true))
        return;
    x2ButtonAds->SetEnabled(false);
    Service<IFortuneWheelService>().DoublePrize();
    SaveProgress();
    rewardAmount->SetText(std::to_string(currentReward->amount));
    Utils::PlayInRealTime(doubledFeedbacks);
}

void WheelClaimPanel::OnAdClosed()
{
    // Works in either order: after a reward the offer stays off, and a reward that comes later
    // turns it off.
    x2ButtonAds->SetEnabled(!isRewarded);
    claimButton->SetButtonInteractable(true);
}

void WheelClaimPanel::PlayGrantRewardParticles()
{
    PlayRewardParticles(currentReward->GetRewardType(), slotIcon->Object(), *particlesLink);
}

} // namespace Tovak
