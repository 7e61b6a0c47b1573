#include "engine/net/state/MatchState.h"

#include <cstring>

namespace Engine {

static_assert((MatchState::Places + MatchState::Objects * MatchState::RowWords) % MatchState::Page == 0);

std::vector<PlayerRef> MatchState::Players() const
{
    std::vector<PlayerRef> players;
    for (uint32_t place = 0; place < Places && place < words.size(); ++place)
        if (Comings(place) % 2)
            players.push_back({place + 1});
    return players;
}

ObjectRow MatchState::Row(size_t number) const
{
    ObjectRow row;
    std::memcpy(static_cast<void*>(&row), &words[Places + number * RowWords], sizeof row);
    return row;
}

void MatchState::SetRow(size_t number, const ObjectRow& row)
{
    std::memcpy(&words[Places + number * RowWords], &row, sizeof row);
}

} // namespace Engine
