#pragma once

#include "engine/net/EndReason.h"

#include <span>
#include <vector>

namespace Engine {

struct LineEvent
{
    enum class Kind : uint8_t
    {
        Connected,
        Message,
        Ended,
    };
    Kind kind = Kind::Message;
    uint32_t end = 0; // which connection; never 0, and never used again
    bool reliable = false;
    std::vector<uint8_t> message{};
    EndReason reason = EndReason::Ok;
};

// One side's way to the other side: a server has many connections, a client one. Real ones go
// through the network, those of tests through a simulated line that delays and loses.
class NetworkLine
{
public:
    virtual ~NetworkLine() = default;
    // Reliable messages arrive in their order or end the connection; the others arrive, or don't.
    virtual void Send(uint32_t end, std::span<const uint8_t> message, bool reliable) = 0;
    // The other side still gets what was sent before, then its end with this reason. Nothing more
    // is heard of the connection here.
    virtual void Disconnect(uint32_t end, EndReason reason) = 0;
    // The next thing that happened; false when there is none.
    virtual bool Receive(LineEvent& event) = 0;
    // Sends what waits. Once a frame, after all of its messages.
    virtual void Flush() = 0;
};

} // namespace Engine
