#pragma once

#include "engine/net/BitStream.h"

#include <functional>

namespace Engine {

// The words in which a state differs from one that the receiver has: for each the gap to the one before
// and by how much it differs, mostly a few bits each.
class StateWriter
{
public:
    explicit StateWriter(BitWriter& bits) : bits_(bits) {}
    void Write(size_t index, uint32_t before, uint32_t now); // by rising indexes
    void End();

private:
    BitWriter& bits_;
    size_t next_ = 0;
};

// `words` holds the old state and becomes the new one. False for a message that makes no sense, which
// leaves them in disorder.
bool ReadState(BitReader& bits, std::span<uint32_t> words);

} // namespace Engine
