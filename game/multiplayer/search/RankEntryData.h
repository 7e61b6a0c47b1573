#pragma once

#include "game/multiplayer/search/RankName.h"

#include <string>

namespace Tovak {

// A row of a ladder.
struct RankEntryData
{
    std::string DisplayName;
    Tovak::RankName RankName = {};
    int Value = 0;    // the rank points; -1 for a player who has none yet
    int Position = 0; // the first is 0; -1 for a player who isn't on the ladder
    bool IsCurrentPlayer = false;

    RankEntryData() = default;
    RankEntryData(std::string displayName, Tovak::RankName rankName, int value, int position,
                  bool isCurrentPlayer);
    // Raises when no ladder has this name.
    RankEntryData(std::string displayName, const std::string& rankName, int value, int position,
                  bool isCurrentPlayer);
    bool operator==(const RankEntryData&) const = default;
};

} // namespace Tovak
