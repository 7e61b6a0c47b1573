#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace Engine {

// Numbers in as many bits as they need, at the end of a message. Up to 32 bits at once.
class BitWriter
{
public:
    explicit BitWriter(std::vector<uint8_t>& bytes) : bytes_(bytes) {}
    ~BitWriter()
    {
        if (count_)
            bytes_.push_back(static_cast<uint8_t>(held_));
    }
    BitWriter(const BitWriter&) = delete;

    void Write(uint32_t value, int bits)
    {
        held_ |= uint64_t{value} << count_;
        for (count_ += bits; count_ >= 8; count_ -= 8) {
            bytes_.push_back(static_cast<uint8_t>(held_));
            held_ >>= 8;
        }
    }

private:
    std::vector<uint8_t>& bytes_;
    uint64_t held_ = 0;
    int count_ = 0;
};

// Reads zeros behind the end, and knows that it did.
class BitReader
{
public:
    explicit BitReader(std::span<const uint8_t> bytes) : bytes_(bytes) {}

    uint32_t Read(int bits)
    {
        for (; count_ < bits; count_ += 8, ++at_)
            held_ |= uint64_t{at_ < bytes_.size() ? bytes_[at_] : uint8_t{0}} << count_;
        const auto value = static_cast<uint32_t>(held_ & ((uint64_t{1} << bits) - 1));
        held_ >>= bits;
        count_ -= bits;
        return value;
    }
    bool IsPastEnd() const { return at_ > bytes_.size(); }

private:
    std::span<const uint8_t> bytes_;
    size_t at_ = 0;
    uint64_t held_ = 0;
    int count_ = 0;
};

} // namespace Engine
