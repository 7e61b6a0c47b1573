#pragma once

#include "game/core/time/IRemoteTimeFetcher.h"

#include <optional>
#include <string>

namespace Tovak {

// Asks one time server over SNTP.
class NTPTimeFetcher : public IRemoteTimeFetcher
{
public:
    std::string ntpServerName;
    int port = 123;
    int socketTimeOut = 3000; // milliseconds

    void GetDateTime(std::function<void(bool valid, DateTime time)> callback) override;
    void Describe(Engine::Fields& fields) override;

    // Waits for the name's look-up and for the answer. None, and a line in the log, when either fails.
    static std::optional<DateTime> GetNetworkTime(const std::string& server, int port, int timeOut);
};

} // namespace Tovak
