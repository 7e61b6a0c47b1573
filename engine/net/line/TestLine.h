#pragma once

#include "engine/net/line/LineQuality.h"
#include "engine/net/line/NetworkLine.h"
#include "engine/scene/Random.h"

#include <deque>
#include <memory>

namespace Engine {

class TestLine;

// A network within one process, whose time passes by Advance alone. It must outlive its lines.
class TestNetwork
{
public:
    // As real connections do: nothing heard for 10 s.
    static constexpr int FramesUntilTimeout = 600;

    explicit TestNetwork(uint64_t seed = 1) : random_(seed) {}
    // One frame. What has arrived can be received afterwards.
    void Advance();

private:
    friend TestLine;
    struct Parcel
    {
        int due = 0;
        LineEvent event;
    };
    struct Side
    {
        TestLine* line = nullptr;
        uint32_t end = 0;
        bool connected = false;
        bool closed = false;
        std::deque<Parcel> reliable; // on their way to this side
        std::vector<Parcel> others;
    };
    struct Connection
    {
        Side sides[2]; // client, server
        LineQuality quality;
        bool cut = false;
        int silence = 0;
    };
    void Post(Connection& connection, Side& to, LineEvent event);
    void Deliver(Connection& connection, Side& to);
    static void Close(Side& side, EndReason reason);

    std::vector<std::unique_ptr<Connection>> connections_;
    Random random_;
    int now_ = 0;
    uint32_t lastEnd_ = 0;
};

// One side in a TestNetwork. Destroyed without a word, it is a crashed program to the other side.
class TestLine : public NetworkLine
{
public:
    explicit TestLine(TestNetwork& network) : network_(network) {} // a server
    TestLine(TestNetwork& network, TestLine& server, LineQuality quality = {});
    ~TestLine() override;

    void Send(uint32_t end, std::span<const uint8_t> message, bool reliable) override;
    void Disconnect(uint32_t end, EndReason reason) override;
    bool Receive(LineEvent& event) override;
    void Flush() override;

    // For all of this side's connections. Over a cut line reliable messages wait.
    void SetQuality(LineQuality quality);
    void Cut() { SetCut(true); }
    void Mend() { SetCut(false); }

private:
    friend TestNetwork;
    void SetCut(bool cut);
    // Calls with each of its connections, its own side and the other one.
    template <class Function> void ForEach(Function function) const;

    TestNetwork& network_;
    std::deque<LineEvent> arrived_;
    std::vector<LineEvent> waiting_; // for Flush
};

} // namespace Engine
