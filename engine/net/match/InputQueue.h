#pragma once

#include "engine/net/NetworkInput.h"
#include "engine/net/state/BitStream.h"

#include <deque>

namespace Engine {

// A player's input for one tick, and which tick he saw of what isn't his.
struct TickInput
{
    int32_t tick = 0;
    int32_t seen = 0;
    NetworkInput input;
};

// Several inputs in a row, as they travel: each word costs a bit while it stays the same.
void WriteInputs(BitWriter& bits, std::span<const TickInput> inputs);
// False when they make no sense; then `inputs` holds none.
bool ReadInputs(BitReader& bits, int32_t lastTick, std::vector<TickInput>& inputs);

// The inputs of one player that the server has for the ticks to come.
class InputQueue
{
public:
    // Each once, though it travels several times. Ticks far ahead are refused.
    void Add(const TickInput& input, int32_t now);
    // For a tick without any, the one before goes on without its presses; after half a second, none. Presses
    // that came too late, as after a stumble of the phone, count in the next tick without others.
    TickInput Take(int32_t tick);

private:
    TickInput TakeDue(int32_t tick);

    std::deque<TickInput> waiting_, late_;
    TickInput last_;
    int32_t newest_ = 0;
};

} // namespace Engine
