#pragma once

#include "engine/net/state/Chance.h"

#include <cstddef>
#include <span>

namespace Engine {

// Takes the same steps as the PackedWriter did. Its operations look the same, so that both can run through
// one description of a message; the values that they are given here don't matter.
class PackedReader
{
public:
    explicit PackedReader(std::span<const uint8_t> bytes) : bytes_(bytes)
    {
        for (size_t i = 0; i < sizeof number_; ++i)
            Take();
    }

    bool Code(bool, Chance& chance)
    {
        const uint32_t part = chance.PartOf(range_);
        const bool bit = number_ < part;
        chance.Learn(bit);
        bit ? Narrow(0, part) : Narrow(part, range_ - part);
        return bit;
    }
    uint32_t CodeEvenly(uint32_t, int bits)
    {
        uint32_t value = 0;
        for (int left = bits; left > 0; left -= 8) {
            const int now = std::min(left, 8);
            const uint32_t part = range_ >> now, next = std::min(number_ / part, (1u << now) - 1);
            Narrow(next * part, part);
            value = value << now | next;
        }
        return value;
    }
    bool IsAtEnd() const { return at_ == bytes_.size() + LooksAhead; }
    bool IsPastEnd() const { return at_ > bytes_.size() + LooksAhead; }

private:
    static constexpr size_t LooksAhead = 3; // bytes

    void Narrow(uint32_t from, uint32_t range)
    {
        number_ -= from;
        for (range_ = range; range_ < 1 << 24; range_ <<= 8)
            Take();
    }
    void Take()
    {
        number_ = number_ << 8 | (at_ < bytes_.size() ? bytes_[at_] : 0u);
        ++at_;
    }

    std::span<const uint8_t> bytes_;
    size_t at_ = 0;
    uint32_t number_ = 0, range_ = ~0u; // as far as it is known, counted from the range's start
};

} // namespace Engine
