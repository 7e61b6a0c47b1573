#pragma once

#include "engine/net/state/Chance.h"

#include <algorithm>
#include <array>
#include <bit>

namespace Engine {

// How the words in which two states differ are told: for each the gap to the one before, and by how much it
// differs. `Bits` is a PackedWriter, or a PackedReader that finds out what is given here: both take the same
// steps and keep the same memory of what came before.
class StateCodes
{
public:
    static constexpr uint32_t End = 1u << 30; // in place of a gap

    template <class Bits> uint32_t Gap(Bits& bits, uint32_t gap)
    {
        constexpr uint32_t Longest = 16; // bits
        const uint32_t length = Number(bits, gapLengths_, static_cast<uint32_t>(std::bit_width(gap)));
        if (length > Longest)
            return End;
        return length ? AllBits(bits, gap, length) : 0;
    }

    template <class Bits> uint32_t Word(Bits& bits, uint32_t before, uint32_t now)
    {
        const uint32_t difference = now - before;
        uint32_t folded = difference << 1 ^ (difference >> 31 ? ~0u : 0u); // small ones of both signs
        auto length = static_cast<uint32_t>(std::bit_width(folded));
        uint32_t age = length < LongFrom ? LongWords : 0;
        while (age < LongWords && LongWord(age) != now)
            ++age;
        const bool repeats = bits.Code(age < LongWords, repeats_);
        if (repeats)
            now = LongWord(Number(bits, ages_, age));
        else {
            length = Number(bits, lengths_, length - 1) + 1;
            folded = AllBits(bits, folded, length);
            now = before + (folded >> 1 ^ (folded & 1 ? ~0u : 0u));
        }
        if (repeats || length >= LongFrom)
            long_[longCount_++ % LongWords] = now;
        return now;
    }

private:
    // By the way to a number: the chance of each bit depends on those above it.
    template <int Length> using Chances = std::array<Chance, 1 << Length>;

    template <class Bits, size_t Count>
    static uint32_t Number(Bits& bits, std::array<Chance, Count>& chances, uint32_t value)
    {
        uint32_t path = 1;
        for (int i = std::countr_zero(Count) - 1; i >= 0; --i)
            path = path << 1 | bits.Code(value >> i & 1, chances[path]);
        return path - Count;
    }
    // The first one is always set.
    template <class Bits> static uint32_t AllBits(Bits& bits, uint32_t value, uint32_t length)
    {
        return 1u << (length - 1) | bits.CodeEvenly(value, static_cast<int>(length - 1));
    }

    // Words that took many bits often come again, as where all shots of a volley start: then only how many
    // such words ago is told.
    static constexpr uint32_t LongFrom = 8, AgeBits = 4, LongWords = 1 << AgeBits;
    uint32_t LongWord(uint32_t age) const { return long_[(longCount_ - 1 - age) % LongWords]; }

    Chances<5> gapLengths_, lengths_;
    Chances<AgeBits> ages_;
    Chance repeats_;
    std::array<uint32_t, LongWords> long_{};
    uint32_t longCount_ = 0;
};

} // namespace Engine
