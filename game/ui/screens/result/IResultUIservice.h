#pragma once

#include "game/core/IService.h"

#include <memory>
#include <vector>

namespace Tovak {

class IUIScreenController;
class LevelData;
class MapInfo;
class Reward;

// The screen after a level or a match. It grants the rewards that it shows. Fill it, then show it.
class IResultUIservice : public IService
{
public:
    using Rewards = std::vector<std::shared_ptr<Reward>>;

    virtual IUIScreenController& Controller() = 0;
    // Levels are counted from 0 here.
    virtual void InitSuccessResult(int level, int lastUnlockedLevel, const Rewards& rewards,
                                   std::shared_ptr<LevelData> levelData, bool isTutorial) = 0;
    virtual void InitFailResult(int level, std::shared_ptr<MapInfo> mapInfo) = 0;
    virtual void InitMultiResult(int position, int rankBonus, const Rewards& rewards) = 0; // 1 is the winner
};

} // namespace Tovak
