#pragma once

#include <array>
#include <bit>
#include <cstdint>
#include <cstring>
#include <type_traits>

namespace Engine {

// What one player does in one tick: 20 bytes, or nothing at all. A game's own structure for it starts
// with two sticks, four floats between -1 and 1, and ends with a word of presses: when an input is lost
// the server goes on with the sticks of the one before, and without its presses.
class NetworkInput
{
public:
    using Words = std::array<uint32_t, 5>;

    template <class T> void Set(T value)
    {
        static_assert(std::is_trivially_copyable_v<T> && sizeof(T) == sizeof(Words));
        __builtin_clear_padding(&value);
        std::memcpy(words_.data(), &value, sizeof words_);
        given_ = true;
    }
    template <class T> T Get() const
    {
        static_assert(std::is_trivially_copyable_v<T> && sizeof(T) == sizeof(Words));
        T value;
        std::memcpy(static_cast<void*>(&value), words_.data(), sizeof words_);
        return value;
    }
    bool IsGiven() const { return given_; }
    // Whether the sticks are where sticks can be.
    bool IsSound() const;
    NetworkInput WithoutPresses() const;

    const Words& Raw() const { return words_; }
    static NetworkInput FromRaw(const Words& words, bool given);
    bool operator==(const NetworkInput&) const = default;

private:
    Words words_{};
    bool given_ = false;
};

} // namespace Engine
