#pragma once

#include "game/core/IService.h"

#include <cstdint>
#include <memory>

namespace Tovak {

class IUIScreenController;
class TierRewardPairs;
enum class RankName : int32_t;

// The screen that hands out what the player's place on a leaderboard has earned him.
class IRankRewardsUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
    virtual void Init(RankName rankName, std::shared_ptr<const TierRewardPairs> rewardsData) = 0;
};

} // namespace Tovak
