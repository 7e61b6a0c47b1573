#pragma once

#include "engine/content/Asset.h"
#include "engine/content/Fields.h"

#include <vector>

namespace Tovak {

class Reward;

// The experience and the rewards of each player level.
class PlayerLevelDatabase : public Engine::Asset
{
public:
    struct LevelUpConfig
    {
        int exp = 0; // from the level below
        std::vector<Engine::Inline<Reward>> rewards;
        void Describe(Engine::Fields& fields);
    };
    // By level. Players start at level 1, so that the first two rows are never reached.
    std::vector<LevelUpConfig> levelUpData;

    int HighestLevel() const { return static_cast<int>(levelUpData.size()) - 1; }
    int ExpFor(int level) const { return levelUpData.at(static_cast<size_t>(level)).exp; }
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
