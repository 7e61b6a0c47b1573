#pragma once

#include "engine/net/state/Chance.h"

#include <vector>

namespace Engine {

// Bits at the end of a message, which take the less space the likelier they were: an arithmetic coder. Each
// of them leaves a part of a range of numbers, and any number that is left at the end tells them all.
class PackedWriter
{
public:
    explicit PackedWriter(std::vector<uint8_t>& bytes) : bytes_(bytes) {}

    // PackedReader has the same operations, and returns what was written.
    bool Code(bool bit, Chance& chance)
    {
        const uint32_t part = chance.PartOf(range_);
        chance.Learn(bit);
        bit ? Narrow(0, part) : Narrow(part, range_ - part);
        return bit;
    }
    uint32_t CodeEvenly(uint32_t value, int bits) // of which nothing is known
    {
        for (int left = bits; left > 0; left -= 8) {
            const int now = std::min(left, 8);
            const uint32_t part = range_ >> now, next = value >> (left - now) & ((1u << now) - 1);
            Narrow(next * part, part);
        }
        return value;
    }
    void End() { Narrow(0xFFFFFF, 1 << 16); } // one more byte: the reader takes zeros for those behind it

private:
    void Narrow(uint32_t from, uint32_t range)
    {
        first_ += from;
        if (first_ < from) // carried over
            for (auto byte = bytes_.rbegin(); ++*byte == 0;)
                ++byte;
        for (range_ = range; range_ < 1 << 24; range_ <<= 8, first_ <<= 8)
            bytes_.push_back(static_cast<uint8_t>(first_ >> 24));
    }

    std::vector<uint8_t>& bytes_;
    uint32_t first_ = 0, range_ = ~0u; // the numbers that are left
};

} // namespace Engine
