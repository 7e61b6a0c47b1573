#pragma once

#include <string>

namespace Platform {

// The machine that the game runs on.
class Device
{
public:
    virtual ~Device() = default;

    // Stays the same for this player on this device.
    virtual std::string Identifier() const = 0;
    // Opens a web address in the browser. Anything but http and https is refused: false.
    virtual bool OpenAddress(const std::string& address) = 0;
};

} // namespace Platform
