#include "engine/net/NetworkInput.h"

#include <algorithm>
#include <cmath>

namespace Engine {

bool NetworkInput::IsSound() const
{
    return std::all_of(words_.begin(), words_.begin() + 4, [](uint32_t word) {
        return std::abs(std::bit_cast<float>(word)) <= 1.001f; // false for what isn't a number
    });
}

NetworkInput NetworkInput::WithoutPresses() const
{
    NetworkInput kept = *this;
    kept.words_.back() = 0;
    return kept;
}

NetworkInput NetworkInput::FromRaw(const Words& words, bool given)
{
    NetworkInput input;
    input.words_ = words;
    input.given_ = given;
    return input;
}

} // namespace Engine
