#pragma once

#include "game/platform/Network.h"

namespace Platform {

// Reaches hosts by opening a connection: sending real pings is a right that players don't have.
class DesktopNetwork : public Network
{
public:
    // Without a display, frames pass faster than any answer comes: then pings answer at once.
    explicit DesktopNetwork(bool headless) : headless_(headless) {}
    bool IsReachable() const override;
    // "host", "host:port" or a web address.
    std::unique_ptr<Ping> SendPing(const std::string& address) override;
    std::unique_ptr<WebRequest> SendRequest(const std::string& address) override;
    void InitializeCloud(const std::string& environment,
                         std::function<void(const std::string& error)> answer) override;

    void SetCut(bool cut) { isCut_ = cut; } // as if the cable were out, to try out how the game copes

private:
    bool headless_;
    bool isCut_ = false;
};

} // namespace Platform
