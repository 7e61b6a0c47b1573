#pragma once

#include "engine/net/line/AddressProof.h"
#include "engine/net/line/Allowance.h"
#include "engine/net/line/NetworkLine.h"

#include <deque>
#include <memory>
#include <optional>
#include <string>

struct _ENetEvent;
struct _ENetHost;
struct _ENetPeer;

namespace Engine {

// A line through the real network.
//
// A client first asks for a proof of its address and names it in its request for a connection: forged
// requests cost the server neither a place nor memory. Every later packet is summed up together with a
// secret number of its connection, and what doesn't add up was sent by somebody else.
class EnetLine : public NetworkLine
{
public:
    static constexpr size_t LongestQuestion = 4096;     // that a client may send
    static constexpr size_t LongestAnswer = 256 * 1024; // a whole match, for who comes in

    // None when the port is taken. Port 0 is any free one.
    static std::unique_ptr<EnetLine> Serve(uint16_t port, size_t connections);
    // Ends with a reason when nobody answers. None when there is no such address.
    static std::unique_ptr<EnetLine> Connect(const std::string& address, uint16_t port);
    ~EnetLine() override; // tells those who are still connected

    void Send(uint32_t end, std::span<const uint8_t> message, bool reliable) override;
    void Disconnect(uint32_t end, EndReason reason) override;
    bool Receive(LineEvent& event) override;
    void Flush() override;

    uint16_t Port() const;
    size_t TakenPlaces() const; // by connections, and by those that begin or end
    uint64_t Dropped() const { return dropped_; }

private:
    struct Connection
    {
        uint32_t end = 0;   // 0: nobody here listens to it
        bool spoke = false; // a message of its own, not only ENet's
        bool answered = false;
        bool tooMuch = false;
        // The game sends 30 packets a second, and whoever was cut off sends what waited.
        Allowance packets{180, 90};
        Allowance bytes{16384, 8192};
        Allowance nuisance{900, 15};
    };

    EnetLine(_ENetHost* host, bool server);
    static inline EnetLine* served_ = nullptr; // whose packets ENet is reading
    static int Intercept(_ENetHost* host, _ENetEvent* event);
    bool Admits(std::span<const uint8_t> packet);
    bool AdmitsRequest(std::span<const uint8_t> packet);
    bool IsAuthentic(const _ENetPeer& from, std::span<const uint8_t> packet, size_t headerSize) const;
    bool IsWithinLimits(Connection& from, std::span<const uint8_t> packet, size_t headerSize);
    bool IsHarmless(std::span<const uint8_t> commands) const;
    void Exchange(std::span<const uint8_t> packet);
    void Ask();
    bool Translate(_ENetEvent& from, LineEvent& event);
    void Tend();
    size_t UnfinishedFrom(uint32_t host) const;
    bool IsUnheard(size_t place) const;
    bool IsUnfinished(size_t place) const;
    // Of those who have had their place for at least so many seconds.
    std::optional<size_t> Oldest(bool (EnetLine::*kind)(size_t) const, double patience,
                                 std::optional<uint32_t> host = {}) const;
    std::optional<size_t> FirstToGo() const;
    bool IsFull() const;
    bool MakeRoomFor(uint32_t host);
    void NoteFreePlaces();
    void SendAway(size_t place, EndReason reason);
    Connection& Of(const _ENetPeer& peer);
    _ENetPeer* Find(uint32_t end);

    _ENetHost* host_;
    const bool server_;
    AddressProof proof_;
    Allowance answers_{500, 5000};        // to strangers: far more than ever ask, and yet little work
    std::vector<Connection> connections_; // one for each of ENet's peers
    std::vector<double> heard_;           // when each of them spoke last, or was free
    std::vector<double> taken_;           // since when each of them is one
    std::deque<LineEvent> own_;
    uint32_t lastEnd_ = 0;
    uint64_t read_ = 0, readBefore_ = 0, dropped_ = 0; // packets; until the last flush

    // A client before its request.
    uint32_t serverHost_ = 0;
    uint16_t serverPort_ = 0;
    bool asking_ = false;
    double askedSince_ = 0, askedAt_ = -1;
};

} // namespace Engine
