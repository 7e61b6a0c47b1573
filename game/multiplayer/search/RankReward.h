#pragma once

#include "game/multiplayer/search/RankName.h"

namespace Tovak {

// What a player's place on a ladder has earned him, told by its tier.
struct RankReward
{
    int Tier = 0; // from 1; 0 is none
    Tovak::RankName RankName = {};
    bool operator==(const RankReward&) const = default;

    template <class Fields> void Describe(Fields& f) { f("Tier", Tier)("RankName", RankName); }
};

} // namespace Tovak
