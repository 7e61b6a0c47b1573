#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/items/rewards/Reward.h"
#include "game/multiplayer/search/IRankService.h"
#include "game/multiplayer/search/RankData.h"
#include "game/multiplayer/search/RankTierRewards.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/framework/rewards/RewardSlotUI.h"
#include "game/ui/screens/ranking/IRankRewardsUIService.h"

namespace Tovak {

namespace {

using namespace Engine;

// Hands out what the player's place on a ladder has earned him.
class RankRewardsUIController : public UIScreenController, public IRankRewardsUIService
{
public:
    void Describe(Fields& fields) override;
    void OnStart() override;
    IUIScreenController& GetController() override { return *this; }
    void Init(RankName rankName, std::shared_ptr<const TierRewardPairs> rewardsData) override;

private:
    void OnOkButton();

    std::vector<Ref<RewardSlotUI>> rewardSlots;
    Ref<ButtonWithFeedbacks> okButton;
    Ref<Label> positionText;
    std::vector<std::shared_ptr<Reward>> rewards;
    RankName currentRank = {};
};

const RegisterComponent<RankRewardsUIController> registration("RankRewardsUIController");

void RankRewardsUIController::Describe(Fields& f)
{
    UIScreenController::Describe(f);
    f("rewardSlots", rewardSlots)("okButton", okButton)("positionText", positionText);
}

void RankRewardsUIController::OnStart()
{
    okButton->AddListenerBeforeFeedbacks(this, &RankRewardsUIController::OnOkButton);
}

void RankRewardsUIController::Init(RankName rankName, std::shared_ptr<const TierRewardPairs> rewardsData)
{
    positionText->SetText(rewardsData->PositionLocalizedString);
    rewards = rewardsData->GetRewards();
    currentRank = rankName;
    for (size_t i = 0; i < rewardSlots.size(); ++i) {
        rewardSlots[i]->Activate(false);
        if (i >= rewards.size())
            continue;
        rewardSlots[i]->Setup(rewards[i], true, true);
        rewardSlots[i]->Activate(true);
    }
}

// A second tap finds nothing left. The claim is noted before anything is given, since an opened box saves.
void RankRewardsUIController::OnOkButton()
{
    const auto granted = std::exchange(rewards, {});
    if (granted.empty())
        return;
    MoveBackward();
    auto& ranks = Service<IRankService>();
    if (RankData* data = ranks.GetRankData(currentRank))
        data->ClaimReward();
    for (const auto& slot : rewardSlots)
        slot->PlayGrantRewardParticles();
    for (const auto& reward : granted)
        reward->GrantReward();
    ranks.OnGrantedRewards(currentRank);
}

} // namespace

} // namespace Tovak
