#pragma once

#include <array>
#include <cstdint>

namespace Engine {

// Numbers that show that whoever names one is reached under his address. Nothing is remembered for
// them: they follow from the address, the minute and a secret.
class AddressProof
{
public:
    AddressProof();
    uint32_t For(uint32_t host, uint16_t port, double now) const; // seconds
    // Good for the rest of its minute and the next one.
    bool IsGood(uint32_t proof, uint32_t host, uint16_t port, double now) const;

private:
    uint32_t Of(uint32_t host, uint16_t port, uint32_t minute) const;

    std::array<uint8_t, 16> secret_;
};

} // namespace Engine
