#pragma once

#include "engine/net/state/MatchState.h"

#include <array>
#include <span>

namespace Engine {

// The last states that a client has from the server, about a second of them.
class ReceivedStates
{
public:
    // Reads a state from its differences to one that came before; false when it makes no sense, when it
    // builds on one that never came, or came already.
    bool Take(int32_t tick, int32_t since, std::span<const uint8_t> differences);

    const MatchState* Newest() const { return newest_; } // none at first
    const MatchState* Find(int32_t tick) const;
    const MatchState* LastUntil(int32_t tick) const; // the newest that isn't newer; none when all are
    const MatchState* FirstAfter(int32_t tick) const;
    uint32_t BeforeNewest() const; // a bit for each of the 32 ticks before the newest

private:
    std::array<MatchState, 32> states_;
    const MatchState* newest_ = nullptr;
};

} // namespace Engine
