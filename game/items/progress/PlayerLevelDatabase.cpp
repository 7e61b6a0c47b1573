/*
 * Registers the level table as a content asset and describes its rows together with the rules that
 * they must meet.
 */
#include "game/items/progress/PlayerLevelDatabase.h"

#include "game/items/rewards/Reward.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<PlayerLevelDatabase> registration("PlayerLevelDatabase");
}

void PlayerLevelDatabase::Describe(Engine::Fields& f)
{
    f("levelUpData", levelUpData);
    // Two rows make HighestLevel 1, the level at which players start.
    f.Check(levelUpData.size() >= 2, "levelUpData", "a row for each level, from level 0 on");
}

void PlayerLevelDatabase::LevelUpConfig::Describe(Engine::Fields& f)
{
    f("exp", exp)("rewards", rewards);
    f.Check(exp >= 0, "exp", "0 or more");
}

} // namespace Tovak
