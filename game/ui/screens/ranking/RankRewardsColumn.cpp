/*
 * Fills one column with a tier's position text and a slot for each of its original rewards.
 */
#include "game/ui/screens/ranking/RankRewardsColumn.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/ui/Label.h"
#include "game/items/rewards/Reward.h"
#include "game/multiplayer/search/RankTierRewards.h"
#include "game/ui/framework/rewards/RewardSlotUI.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<RankRewardsColumn> registration("RankRewardsColumn");
}

void RankRewardsColumn::Describe(Engine::Fields& f)
{
    f("positionText", positionText)("rewardSlotsParent", rewardSlotsParent);
    f("rewardSlotPrefab", rewardSlotPrefab);
}

void RankRewardsColumn::Init(const TierRewardPairs& tierData)
{
    positionText->SetText(tierData.PositionLocalizedString);
    // Slots are added without removing earlier ones, so a second Init on the same column would
    // append to the first.
    for (const auto& reward : tierData.GetOriginalRewards()) {
        // The template must carry a RewardSlotUI, because the result is used without a test.
        auto* slot = rewardSlotPrefab->Instantiate(rewardSlotsParent.Get()).Find<RewardSlotUI>();
        slot->Setup(reward, true, true);
        slot->Activate(true);
    }
}

} // namespace Tovak
