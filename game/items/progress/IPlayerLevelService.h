#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"

#include <memory>
#include <vector>

namespace Tovak {

class Reward;

// The player's experience and level.
class IPlayerLevelService : public IService
{
public:
    virtual int GetCurrentLevel() const = 0; // the first is 1
    virtual int GetLevelCount() const = 0;   // the highest level
    virtual int GetNextLevelRequiredExp() const = 0;
    virtual void AddExp(int exp) = 0;
    virtual void SetLevel(int level, int exp) = 0;
    // What the hub last showed.
    virtual void GetHubValues(int& currentHubXP, int& nextLevelHubXP, int& currentHubLevel) = 0;
    virtual std::vector<std::shared_ptr<Reward>> RewardsOf(int level) const = 0;
    // The lowest reached level whose rewards were not taken; 0 when there is none.
    virtual int NextLevelToReward() const = 0;
    // Until then a level's rewards are offered again after a restart.
    virtual void OnLevelRewardsTaken(int level) = 0;
    virtual Engine::Event<int>& OnPlayerLevel() = 0; // with the new level
};

} // namespace Tovak
