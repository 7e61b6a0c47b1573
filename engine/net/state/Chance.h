#pragma once

#include <algorithm>
#include <cstdint>

namespace Engine {

// How likely the next bit of one kind is a one, as those before it tell. Writer and reader learn alike.
class Chance
{
public:
    uint32_t PartOf(uint32_t range) const { return (range >> 16) * static_cast<uint32_t>(one_); }
    void Learn(bool bit)
    {
        constexpr int32_t Certain = 0x10000, Rare = Certain / 128; // nothing is ever impossible
        constexpr int Slowest = 3;
        one_ += ((bit ? Certain - Rare : Rare) - one_) >> slowness_;
        slowness_ = std::min(slowness_ + 1, Slowest);
    }

private:
    int32_t one_ = 0x8000;
    int slowness_ = 1;
};

} // namespace Engine
