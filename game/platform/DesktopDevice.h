#pragma once

#include "game/platform/Device.h"

#include <filesystem>

namespace Platform {

// A desktop's identifier is drawn once for each data folder; it tells nothing about the machine.
class DesktopDevice : public Device
{
public:
    DesktopDevice(std::filesystem::path identifierFile, bool headless)
        : file_(std::move(identifierFile)), headless_(headless)
    {
    }
    std::string Identifier() const override;
    bool OpenAddress(const std::string& address) override;

private:
    std::filesystem::path file_;
    bool headless_;
    mutable std::string identifier_;
};

} // namespace Platform
