/*
 * Draws one mission on a card and lets the player claim its reward. Setup binds the card to a
 * mission and draws it once; after that the mission's OnProgress and OnClaimed events keep it
 * current, until Unfollow unbinds it on disabling or on the next Setup. The claim button only asks
 * the mission to pay and then saves; the card changes its look when OnClaimed arrives.
 */
#include "game/ui/screens/missions/MissionInfoUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/liveops/missions/MissionData.h"
#include "game/online/SaveProgress.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/rewards/RewardParticles.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<MissionInfoUI> registration("MissionInfoUI");
}

void MissionInfoUI::Describe(Fields& f)
{
    f("missionIcon", missionIcon)("missionNameText", missionNameText)("descriptionText", descriptionText);
    f("rewardAmountText", rewardAmountText)("progressSliderText", progressSliderText);
    f("progressSlider", progressSlider)("sliderFillImage", sliderFillImage)("claimButton", claimButton);
    f("completedText", completedText)("moneyImage", moneyImage)("moneyClaimObject", moneyClaimObject);
    f("frame", frame)("dollarSprite", dollarSprite)("gemSprite", gemSprite);
    f("dollarColor", dollarColor)("gemColor", gemColor);
}

void MissionInfoUI::OnDisabled()
{
    Unfollow();
}

void MissionInfoUI::Unfollow()
{
    if (!mission)
        return;
    mission->OnClaimed.Remove(this, &MissionInfoUI::OnClaimed);
    mission->OnProgress.Remove(this, &MissionInfoUI::OnProgress);
    mission.reset();
}

void MissionInfoUI::Setup(std::shared_ptr<MissionData> mission)
{
    // Must come first, while the field still holds the old mission. The parameter keeps its own
    // share, so the same mission can be set up again.
    Unfollow();
    this->mission = std::move(mission);
    // Read through the field, as the parameter is empty after the move; a null mission isn't
    // allowed.
    MissionData& shown = *this->mission;
    shown.OnClaimed.Add(this, &MissionInfoUI::OnClaimed);
    shown.OnProgress.Add(this, &MissionInfoUI::OnProgress);
    sliderFillImage->SetSprite(shown.ProgressBarFillImage);
    frame->SetSprite(shown.MissionFrame);
    missionIcon->SetSprite(shown.MissionIcon);
    missionNameText->SetText(shown.LocalizedMissionName);
    descriptionText->SetText(shown.GetDescription());
    const bool isDollars = shown.RewardType == Missions::RewardType::DOLLARS;
    rewardAmountText->SetText(std::to_string(shown.CurrentVariant().Reward));
    rewardAmountText->SetColor((isDollars ? dollarColor : gemColor).Get());
    moneyImage->SetSprite(isDollars ? dollarSprite : gemSprite);
    // Setup runs again on the same button, and a second listener would claim twice for one tap.
    claimButton->ClearAllListeners();
    claimButton->AddListenerBeforeFeedbacks(this, &MissionInfoUI::OnClaimButton);
    OnProgress(shown, shown.Progress(), shown.MaxProgress());
}

void MissionInfoUI::SetClaimAvailablility()
{
    // Three states: in progress shows the slider, done shows the claim button, and claimed shows
    // completedText in place of the money.
    const bool isClaimed = mission->RewardWasClaimed(), isDone = mission->IsCompleted();
    claimButton->Object().SetActive(isDone && !isClaimed);
    claimButton->SetButtonInteractable(isDone && !isClaimed);
    completedText->SetActive(isClaimed);
    moneyClaimObject->SetActive(!isClaimed);
    progressSlider->Object().SetActive(!isDone);
}

void MissionInfoUI::OnProgress(MissionData&, uint32_t progress, uint32_t total)
{
    progressSlider->SetMax(static_cast<float>(total));
    progressSlider->SetValue(static_cast<float>(progress));
    progressSliderText->SetText(std::to_string(progress) + "/" + std::to_string(total));
    SetClaimAvailablility();
}

void MissionInfoUI::OnClaimed()
{
    // Comes before SetClaimAvailablility, which switches off the claim button that the particles
    // are given.
    PlayRewardParticles(mission->RewardType, claimButton->Object(), Object());
    SetClaimAvailablility();
}

void MissionInfoUI::OnClaimButton()
{
    mission->ClaimReward();
    // Saved after claiming, so that the saved state can include the claim.
    SaveProgress();
}

} // namespace Tovak
