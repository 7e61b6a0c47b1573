/*
 * Draws one reward of a mission, for the free or the golden track, and lets the player claim it.
 * Init binds the mission and the track, Enable(true) starts listening to the mission's events, and
 * each event leads to RefreshMissionStatus, which works out a status that SetMissionStatus turns
 * into icon, lock, tick and button. Dispose must run before the object is destroyed, because the
 * service and the mission hold listeners for it.
 */
#include "game/ui/screens/pass/TumbraPassRewardUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/visual/Material.h"
#include "game/core/ServiceProvider.h"
#include "game/liveops/ITumbraPassService.h"
#include "game/liveops/pass/TumbraPassMissionData.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/rewards/RewardParticles.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<TumbraPassRewardUI> registration("TumbraPassRewardUI");

} // namespace

void TumbraPassRewardUI::Describe(Fields& f)
{
    f("iconImage", iconImage)("lockImage", lockImage)("tickImage", tickImage);
    f("rewardAmountText", rewardAmountText)("claimButton", claimButton)("disabledMaterial", disabledMaterial);
}

void TumbraPassRewardUI::Init(std::shared_ptr<TumbraPassMissionData> missionData,
                              TumbraPassType tumbraPassType)
{
    this->missionData = std::move(missionData);
    this->tumbraPassType = tumbraPassType;
    iconImage->SetSprite(Reward().RewardFrame);
    rewardAmountText->SetText("x" + std::to_string(Reward().RewardCount));
    claimButton->AddListenerAfterFeedbacks(this, &TumbraPassRewardUI::OnClaimButtonClicked);
    // Added here and not in Enable, so a reward hears of the activation even while its screen is
    // out; Dispose takes it off.
    Service<ITumbraPassService>().OnTumbraPassGoldenActivated().Add(
        this, &TumbraPassRewardUI::RefreshMissionStatus);
}

void TumbraPassRewardUI::Dispose()
{
    // Has to come before the reset: Enable returns at once without a mission, and the listeners on
    // its events would stay.
    Enable(false);
    Service<ITumbraPassService>().OnTumbraPassGoldenActivated().RemoveAllOf(this);
    missionData.reset();
}

void TumbraPassRewardUI::Enable(bool isEnabled)
{
    if (!missionData)
        return;
    for (Event<>* event : {&missionData->OnMissionUnlocked, &missionData->OnCompleted,
                           &missionData->OnMissionFreeClaimed, &missionData->OnMissionGoldenClaimed}) {
        // Removing first keeps one listener per event when Enable(true) is called repeatedly, as
        // on each opening of the screen.
        event->RemoveAllOf(this);
        if (isEnabled)
            event->Add(this, &TumbraPassRewardUI::RefreshMissionStatus);
    }
    if (isEnabled)
        RefreshMissionStatus();
}

const MissionReward& TumbraPassRewardUI::Reward() const
{
    return tumbraPassType == TumbraPassType::GOLDEN ? missionData->GoldenReward : missionData->FreeReward;
}

bool TumbraPassRewardUI::IsClaimed() const
{
    return tumbraPassType == TumbraPassType::GOLDEN ? missionData->IsGoldenRewardClaimed()
                                                    : missionData->IsFreeRewardClaimed();
}

void TumbraPassRewardUI::RefreshMissionStatus()
{
    // The order decides: locked wins over claimed, and claimed over completed. On a completed
    // mission with only the free reward taken, the free track gives FREE_CLAIMED while the golden
    // one still gives CLAIMABLE.
    if (!missionData->IsUnlocked())
        SetMissionStatus(TumbraPassMissionStatus::LOCKED);
    else if (IsClaimed())
        SetMissionStatus(tumbraPassType == TumbraPassType::GOLDEN ? TumbraPassMissionStatus::GOLDEN_CLAIMED
                                                                  : TumbraPassMissionStatus::FREE_CLAIMED);
    else
        SetMissionStatus(missionData->IsCompleted() ? TumbraPassMissionStatus::CLAIMABLE
                                                    : TumbraPassMissionStatus::UNLOCKED);
}

void TumbraPassRewardUI::SetMissionStatus(TumbraPassMissionStatus missionStatus)
{
    const bool isGolden = tumbraPassType == TumbraPassType::GOLDEN;
    if (missionStatus ==
        (isGolden ? TumbraPassMissionStatus::FREE_CLAIMED : TumbraPassMissionStatus::GOLDEN_CLAIMED))
        return; // the other track's
    // A golden reward needs the pass too. Without it a completed mission gives CLAIMABLE but
    // isClaimable is false, so the lock stays up and the button hidden, while the icon keeps its
    // normal look, as only LOCKED gets the disabled material.
    const bool isClaimable = missionStatus == TumbraPassMissionStatus::CLAIMABLE &&
                             (!isGolden || Service<ITumbraPassService>().HasUnlockedGoldenPass());
    const bool isTicked = missionStatus == TumbraPassMissionStatus::FREE_CLAIMED ||
                          missionStatus == TumbraPassMissionStatus::GOLDEN_CLAIMED;
    iconImage->SetMaterial(missionStatus == TumbraPassMissionStatus::LOCKED ? disabledMaterial : nullptr);
    lockImage->SetActive(!isClaimable && !isTicked);
    tickImage->SetActive(isTicked);
    claimButton->Object().SetActive(isClaimable);
    claimButton->SetButtonInteractable(isClaimable);
}

void TumbraPassRewardUI::OnClaimButtonClicked()
{
    const bool isGolden = tumbraPassType == TumbraPassType::GOLDEN;
    // The listener runs after the button's feedbacks, so the state is tested anew instead of
    // relying on what was drawn at the tap.
    if (!missionData || !missionData->IsUnlocked() || !missionData->IsCompleted() || IsClaimed() ||
        (isGolden && !Service<ITumbraPassService>().HasUnlockedGoldenPass()))
        return;
    PlayRewardParticles(Reward().RewardType, claimButton->Object(), Object());
    if (isGolden)
        missionData->ClaimGoldenReward();
    else
        missionData->ClaimFreeReward();
}

} // namespace Tovak
