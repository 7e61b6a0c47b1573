#pragma once

#include "engine/net/line/LineConditions.h"
#include "engine/net/line/TestLine.h"

namespace Engine {

// A client's line that delays and loses what passes through it.
class SlowLine : public NetworkLine
{
public:
    SlowLine(std::unique_ptr<NetworkLine> real, const LineConditions& conditions);

    void Send(uint32_t end, std::span<const uint8_t> message, bool reliable) override;
    void Disconnect(uint32_t end, EndReason reason) override;
    bool Receive(LineEvent& event) override;
    void Flush() override;

private:
    void TakeIn();
    void LetOut();

    std::unique_ptr<NetworkLine> real_;
    const LineConditions& conditions_;
    // What passes goes over a simulated line between the two.
    TestNetwork network_;
    TestLine far_{network_};
    std::unique_ptr<TestLine> near_; // once the real one is connected
    std::deque<LineEvent> refusals_; // before that
    uint32_t realEnd_ = 0, farEnd_ = 0;
};

} // namespace Engine
