/*
 * Simulates a network inside one process, frame by frame. Send and Disconnect put events into
 * waiting_, Flush hands them to Post, which gives them a due frame, and Advance moves what is due
 * into arrived_ of the receiving line, where Receive takes it. Without Flush nothing leaves, and
 * without Advance nothing arrives. The network owns the connections; a line finds its own by
 * comparing the line pointers of their two sides.
 */
#include "engine/net/line/TestLine.h"

#include <algorithm>

namespace Engine {

void TestNetwork::Advance()
{
    ++now_;
    for (const auto& connection : connections_) {
        auto& [client, server] = connection->sides;
        // A side whose line is gone counts as silence just like a cut, so a destroyed peer is
        // noticed after the same 600 frames. One unbroken frame sets the count back to 0.
        const bool broken = connection->cut || !client.line || !server.line;
        connection->silence = broken ? connection->silence + 1 : 0;
        // Moving the due frame along with now_ keeps the time that a reliable parcel still has to
        // travel, say 4 frames, until the line is mended. Unreliable ones already on their way are
        // not held up.
        if (connection->cut)
            for (Side& side : connection->sides)
                for (Parcel& parcel : side.reliable)
                    ++parcel.due;
        for (Side& side : connection->sides) {
            Deliver(*connection, side);
            if (connection->silence >= FramesUntilTimeout)
                Close(side, EndReason::Timeout);
        }
    }
    std::erase_if(connections_, [](const auto& connection) {
        return connection->sides[0].closed && connection->sides[1].closed;
    });
}

void TestNetwork::Post(Connection& connection, Side& to, LineEvent event)
{
    const LineQuality& quality = connection.quality;
    int due = now_ + quality.delay + random_.Int(0, quality.uneven + 1);
    if (!event.reliable) {
        if (!connection.cut && random_.Float(0, 1) >= quality.loss)
            to.others.push_back({due, std::move(event)});
        return;
    }
    // Lost ones are noticed by a missing answer and sent again.
    for (int tries = 0; tries < 10 && random_.Float(0, 1) < quality.loss; ++tries)
        due += 2 * quality.delay + quality.uneven + 3;
    // Reliable events keep their order: one computed for frame 44 behind one due in 50 waits until
    // 50 too. Deliver relies on this, as it looks at the front alone.
    if (!to.reliable.empty())
        due = std::max(due, to.reliable.back().due);
    to.reliable.push_back({due, std::move(event)});
}

void TestNetwork::Deliver(Connection& connection, Side& to)
{
    while (!to.reliable.empty() && to.reliable.front().due <= now_) {
        LineEvent event = std::move(to.reliable.front().event);
        to.reliable.pop_front();
        if (to.closed)
            continue;
        if (event.kind == LineEvent::Kind::Ended) {
            Close(to, event.reason);
            continue;
        }
        if (event.kind == LineEvent::Kind::Connected) {
            to.connected = true;
            if (&to == &connection.sides[0]) // whose answer tells the server
                Post(connection, connection.sides[1],
                     {.kind = LineEvent::Kind::Connected, .end = connection.sides[1].end, .reliable = true});
        }
        if (to.line)
            to.line->arrived_.push_back(std::move(event));
    }
    std::erase_if(to.others, [&](Parcel& parcel) {
        if (parcel.due > now_)
            return false;
        if (to.connected && !to.closed && to.line)
            to.line->arrived_.push_back(std::move(parcel.event));
        return true;
    });
}

void TestNetwork::Close(Side& side, EndReason reason)
{
    if (!side.closed && side.line)
        side.line->arrived_.push_back({.kind = LineEvent::Kind::Ended, .end = side.end, .reason = reason});
    side.closed = true;
}

TestLine::TestLine(TestNetwork& network, TestLine& server, LineQuality quality) : network_(network)
{
    auto connection = std::make_unique<TestNetwork::Connection>();
    connection->quality = quality;
    connection->sides[0].line = this;
    connection->sides[1].line = &server;
    for (TestNetwork::Side& side : connection->sides)
        side.end = ++network_.lastEnd_;
    TestNetwork::Side& client = connection->sides[0];
    network_.Post(*connection, client,
                  {.kind = LineEvent::Kind::Connected, .end = client.end, .reliable = true});
    client.reliable.back().due += quality.delay; // the question had to get there first
    network_.connections_.push_back(std::move(connection));
}

template <class Function> void TestLine::ForEach(Function function) const
{
    for (const auto& connection : network_.connections_)
        for (int i = 0; i < 2; ++i)
            if (connection->sides[i].line == this)
                function(*connection, connection->sides[i], connection->sides[1 - i]);
}

TestLine::~TestLine()
{
    ForEach([](auto&, TestNetwork::Side& own, auto&) {
        // The connection stays in the network, so the pointer has to go before the line does. The
        // other side gets no event and finds out by the timeout.
        own.line = nullptr;
        own.closed = true;
    });
}

void TestLine::Send(uint32_t end, std::span<const uint8_t> message, bool reliable)
{
    waiting_.push_back({.end = end, .reliable = reliable, .message = {message.begin(), message.end()}});
}

void TestLine::Disconnect(uint32_t end, EndReason reason)
{
    // Queued behind earlier sends, the end doesn't overtake the reliable ones among them. The own
    // side closes at once and gets no Ended event itself.
    waiting_.push_back({.kind = LineEvent::Kind::Ended, .end = end, .reliable = true, .reason = reason});
    std::erase_if(arrived_, [&](const LineEvent& event) { return event.end == end; });
    ForEach([&](auto&, TestNetwork::Side& own, auto&) { own.closed |= own.end == end; });
}

bool TestLine::Receive(LineEvent& event)
{
    if (arrived_.empty())
        return false;
    event = std::move(arrived_.front());
    arrived_.pop_front();
    return true;
}

void TestLine::Flush()
{
    for (const LineEvent& event : waiting_)
        ForEach([&](TestNetwork::Connection& connection, TestNetwork::Side& own, TestNetwork::Side& other) {
            if (own.end != event.end)
                return;
            LineEvent copy = event;
            // The two sides know the connection by different numbers: what a client sends to its
            // end 1 must arrive with the server's end 2.
            copy.end = other.end;
            network_.Post(connection, other, std::move(copy));
        });
    waiting_.clear();
}

void TestLine::SetQuality(LineQuality quality)
{
    ForEach([&](TestNetwork::Connection& connection, auto&, auto&) { connection.quality = quality; });
}

void TestLine::SetCut(bool cut)
{
    ForEach([&](TestNetwork::Connection& connection, auto&, auto&) { connection.cut = cut; });
}

} // namespace Engine
