/*
 * Builds ladder rows, taking the ladder as an enumerator or as text; text is turned into the
 * enumerator first, so both ways end in the same constructor.
 */
#include "game/multiplayer/search/RankEntryData.h"

#include "engine/content/EnumNames.h"

#include <stdexcept>

namespace Tovak {

namespace {

// The match is exact, case included, unlike the reading of rewards in RankService.
RankName ReadRankName(const std::string& text)
{
    for (const Engine::EnumName& entry : Engine::NamesOf<RankName>())
        if (entry.name == text)
            return static_cast<RankName>(entry.value);
    throw std::invalid_argument("no ladder is called " + text);
}

} // namespace

RankEntryData::RankEntryData(std::string displayName, Tovak::RankName rankName, int value, int position,
                             bool isCurrentPlayer)
    : DisplayName(std::move(displayName)), RankName(rankName), Value(value), Position(position),
      IsCurrentPlayer(isCurrentPlayer)
{
}

RankEntryData::RankEntryData(std::string displayName, const std::string& rankName, int value, int position,
                             bool isCurrentPlayer)
    : RankEntryData(std::move(displayName), ReadRankName(rankName), value, position, isCurrentPlayer)
{
}

} // namespace Tovak
