#pragma once

#include "engine/net/line/NetworkLine.h"

namespace Engine {

// The calls that one peer made to another in a frame. They travel together, and so they run in one frame
// there too: no lost packet tears apart what belongs together.
class CallBatch
{
public:
    void Add(const std::vector<uint8_t>& call);
    void SendOver(NetworkLine& line, uint32_t end);

private:
    std::vector<std::vector<uint8_t>> messages_; // mostly one
};

} // namespace Engine
