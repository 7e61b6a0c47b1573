/*
 * Joins a reward's type and amount with an icon, gives the amount as text and hands type and
 * amount to Missions::Grant.
 */
#pragma once

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/liveops/missions/MissionRewardType.h"

#include <memory>
#include <string>

namespace Tovak {

// A mission's reward with a picture of its own.
struct DailyMissionRewardData
{
    Missions::RewardType rewardType = Missions::RewardType::DOLLARS;
    int rewardAmount = 0;
    std::shared_ptr<Engine::Sprite> rewardIcon;

    // Plain digits without separators: 1500 gives "1500".
    std::string GetAmountText() const { return std::to_string(rewardAmount); }
    void GrantReward() const { Missions::Grant(rewardType, rewardAmount); }
    void Describe(Engine::Fields& f)
    {
        f("rewardType", rewardType)("rewardAmount", rewardAmount)("rewardIcon", rewardIcon);
    }
};

} // namespace Tovak
