#pragma once

#include "engine/net/state/BitStream.h"

#include <algorithm>
#include <array>

namespace Engine {

// The last words that took many bits. Both sides keep the same ones, so that a word that comes again, as
// where all shots of a volley start, only says which one it is.
class LongWords
{
public:
    static constexpr int IndexBits = 4, LongFrom = 12; // bits

    uint32_t operator[](uint32_t index) const { return words_[index]; }
    uint32_t IndexOf(uint32_t word) const // as many as there are when it isn't there
    {
        return static_cast<uint32_t>(std::find(words_.begin(), words_.end(), word) - words_.begin());
    }
    static constexpr uint32_t Count = 1 << IndexBits;
    void Add(uint32_t word) { words_[next_++ % Count] = word; }

private:
    std::array<uint32_t, Count> words_{};
    uint32_t next_ = 0;
};

// The words in which a state differs from one that the receiver has: for each the gap to the one before
// and by how much it differs, mostly a few bits each.
class StateWriter
{
public:
    explicit StateWriter(BitWriter& bits) : bits_(bits) {}
    void Write(size_t index, uint32_t before, uint32_t now); // by rising indexes
    void End();

private:
    void WriteGap(uint32_t gap);

    BitWriter& bits_;
    LongWords long_;
    size_t next_ = 0;
};

// `words` holds the old state and becomes the new one. False for a message that makes no sense, which
// leaves them in disorder.
bool ReadState(BitReader& bits, std::span<uint32_t> words);

} // namespace Engine
