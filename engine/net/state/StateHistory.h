#pragma once

#include "engine/net/state/MatchState.h"
#include "engine/net/state/StateCodec.h"

#include <array>

namespace Engine {

// The server's last states, about a second of them, and in which tick each page last changed.
class StateHistory
{
public:
    StateHistory();
    // After each tick; `keep` for those that are sent. `pages`: how many are in use.
    void Record(const MatchState& now, size_t pages, bool keep);
    int32_t Last() const { return last_.tick; }
    bool Has(int32_t tick) const { return Find(tick) != nullptr; }
    // The last recorded state as its differences from an older one, or from nothing (tick 0).
    void Write(BitWriter& bits, int32_t since) const;

    static constexpr size_t Kept = 32;

private:
    const MatchState* Find(int32_t tick) const;

    MatchState last_;
    size_t pages_ = 0;
    std::vector<int32_t> changedAt_;
    std::array<MatchState, Kept> kept_;
    size_t next_ = 0;
};

} // namespace Engine
