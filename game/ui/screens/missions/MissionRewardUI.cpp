/*
 * Shows the common reward of a mission set, with progress, time left and a claim button. Init
 * binds the panel to a set and draws it by calling the same handlers that the set's events call
 * later; Unfollow unbinds it on disabling or before the next Init. A change of progress or a claim
 * ends in SetClaimButtonAvailable, which decides the button's state and text. Paying out is left
 * to MissionAllData, and progress is saved straight after.
 */
#include "game/ui/screens/missions/MissionRewardUI.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/ITimeService.h"
#include "game/items/rewards/Reward.h"
#include "game/liveops/missions/MissionAllData.h"
#include "game/online/SaveProgress.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/formatting/TimeParts.h"
#include "game/ui/framework/rewards/RewardSlotUI.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<MissionRewardUI> registration("MissionRewardUI");
}

void MissionRewardUI::Describe(Fields& f)
{
    f("backgroundImage", backgroundImage)("descriptionText", descriptionText)("rewardSlotsUI", rewardSlotsUI);
    f("timerText", timerText)("claimButton", claimButton)("claimButtonText", claimButtonText);
    f("localizedTimerText", localizedTimerText)("claimLocalizedString", claimLocalizedString);
    f("claimedLocalizedString", claimedLocalizedString)("progressSlider", progressSlider);
    f("progressSliderText", progressSliderText)("claimFeedbacks", claimFeedbacks);
}

void MissionRewardUI::OnDisabled()
{
    Unfollow();
}

void MissionRewardUI::Unfollow()
{
    if (!missionAllData)
        return;
    // Each handler added in Init must be removed here with the same method, or the old set would
    // go on calling a panel that shows another.
    missionAllData->OnClaimed.Remove(this, &MissionRewardUI::SetClaimButtonAvailable);
    missionAllData->OnProgress.Remove(this, &MissionRewardUI::OnProgress);
    missionAllData->OnTimeUpdated.Remove(this, &MissionRewardUI::OnTimeUpdated);
    missionAllData.reset();
}

void MissionRewardUI::Init(std::shared_ptr<MissionAllData> missionAllData)
{
    // Works on the old set, so it has to run before the field is overwritten. The new set must not
    // be null.
    Unfollow();
    this->missionAllData = std::move(missionAllData);
    MissionAllData& shown = *this->missionAllData;
    shown.OnClaimed.Add(this, &MissionRewardUI::SetClaimButtonAvailable);
    shown.OnProgress.Add(this, &MissionRewardUI::OnProgress);
    shown.OnTimeUpdated.Add(this, &MissionRewardUI::OnTimeUpdated);
    claimButton->ClearAllListeners();
    claimButton->AddListenerBeforeFeedbacks(this, &MissionRewardUI::OnClaimButton);
    backgroundImage->SetSprite(shown.RewardsFrameSprite);
    descriptionText->SetText(shown.RewardsDescriptionLocalizedString);
    // The total is the number of missions in the set: a progress of 2 with 3 missions puts the
    // slider at 2 of 3 and shows 2/3.
    OnProgress(shown.CurrentProgress(), static_cast<int>(shown.CurrentMissions().size()));
    OnTimeUpdated(shown.ExpirationDate() - Service<ITimeService>().GetCurrentTime());

    const auto rewards = shown.GetCurrentReward();
    // Runs over the slots, so spare ones are switched off and rewards beyond the last slot aren't
    // shown: 2 rewards in 4 slots leave slots 2 and 3 off.
    for (size_t i = 0; i < rewardSlotsUI.size(); ++i) {
        if (i < rewards.size())
            rewardSlotsUI[i]->Setup(rewards[i], true, true);
        rewardSlotsUI[i]->Activate(i < rewards.size());
    }
}

void MissionRewardUI::SetClaimButtonAvailable()
{
    const bool isClaimed = missionAllData && missionAllData->IsClaimed();
    // Usable only for a completed set that isn't claimed yet; without a set the button is off and
    // keeps the claim text.
    claimButton->SetButtonInteractable(missionAllData && !isClaimed && missionAllData->IsCompleted());
    claimButtonText->SetText(isClaimed ? claimedLocalizedString : claimLocalizedString);
}

void MissionRewardUI::OnProgress(int progress, int total)
{
    progressSlider->SetMax(static_cast<float>(total));
    progressSlider->SetValue(static_cast<float>(progress));
    progressSliderText->SetText(std::to_string(progress) + "/" + std::to_string(total));
    SetClaimButtonAvailable();
}

void MissionRewardUI::OnTimeUpdated(TimeSpan timeLeft)
{
    const TimeParts time(timeLeft);
    timerText->SetText(localizedTimerText, {time.days, time.hours, time.minutes});
}

void MissionRewardUI::OnClaimButton()
{
    if (missionAllData->IsClaimed() || !missionAllData->IsCompleted())
        return; // a second tap
    for (const auto& slot : rewardSlotsUI)
        slot->PlayGrantRewardParticles();
    Utils::PlayInRealTime(claimFeedbacks);
    // Claim before saving, so that the claim can be part of what is saved.
    missionAllData->ClaimRewards();
    SaveProgress();
}

} // namespace Tovak
