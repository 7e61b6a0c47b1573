#pragma once

#include "game/liveops/missions/MissionRewardType.h"

#include <memory>

namespace Engine {
class Fields;
class Sprite;
} // namespace Engine

namespace Tovak {

// What a mission of the season pass gives on one of its two tracks.
struct MissionReward
{
    Missions::RewardType RewardType = Missions::RewardType::DOLLARS;
    int RewardCount = 1;
    std::shared_ptr<Engine::Sprite> RewardFrame;

    void GrantReward() const { Missions::Grant(RewardType, RewardCount); }
    void Describe(Engine::Fields& fields);
};

} // namespace Tovak
