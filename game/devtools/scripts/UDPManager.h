#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace Tovak {

// One datagram there, one back: tells how far away a server is.
class UDPManager
{
public:
    // Ends with exactly one of the two calls, on the main thread. Without an answer in time, OnRecieve gets
    // back what was sent.
    static void PingUDP(const std::string& url, int remotePort, int localPort, std::vector<uint8_t> data,
                        std::function<void(std::vector<uint8_t>, int64_t elapsed)> OnRecieve,
                        std::function<void(std::string)> OnError, int64_t timeOutMs);
};

} // namespace Tovak
