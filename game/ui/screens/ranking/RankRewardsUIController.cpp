#include "game/ui/screens/later/LaterUIController.h"
#include "game/ui/screens/ranking/IRankRewardsUIService.h"

namespace Tovak {

namespace {

// The rank-rewards screen. It grants nothing yet: what the player has earned stays pending.
class RankRewardsUIController : public LaterUIController, public IRankRewardsUIService
{
public:
    IUIScreenController& GetController() override { return *this; }
    void Init(RankName /*rankName*/, std::shared_ptr<const TierRewardPairs> /*rewardsData*/) override {}
};

const Engine::RegisterComponent<RankRewardsUIController> registration("RankRewardsUIController");

} // namespace

} // namespace Tovak
