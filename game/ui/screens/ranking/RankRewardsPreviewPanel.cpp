#include "game/ui/screens/ranking/RankRewardsPreviewPanel.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "game/core/utils/StringUtils.h"
#include "game/multiplayer/search/RankTierRewards.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/screens/ranking/RankRewardsColumn.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<RankRewardsPreviewPanel> registration("RankRewardsPreviewPanel");
}

void RankRewardsPreviewPanel::Describe(Engine::Fields& f)
{
    f("parent", parent)("contentParent", contentParent)("rewardsTierColumnPrefab", rewardsTierColumnPrefab);
    f("emptyLadderParent", emptyLadderParent);
    f("closeButton", closeButton)("backgroundCloseButton", backgroundCloseButton);
}

void RankRewardsPreviewPanel::Init(const RankTierRewards* rankTierRewards)
{
    const bool isMissing = rankTierRewards == nullptr;
    Engine::Log::Info("INIT REWARD PREVIEW PANEL " + std::string(StringUtils::Written(isMissing)));
    closeButton->AddListenerBeforeFeedbacks(this, &RankRewardsPreviewPanel::Close);
    backgroundCloseButton->Clicked.Add(this, &RankRewardsPreviewPanel::Close);
    if (isMissing)
        return;
    for (const auto& place : {contentParent, emptyLadderParent})
        for (const TierRewardPairs& tier : rankTierRewards->rewardPairs)
            if (place)
                rewardsTierColumnPrefab->Instantiate(place.Get()).Find<RankRewardsColumn>()->Init(tier);
}

} // namespace Tovak
