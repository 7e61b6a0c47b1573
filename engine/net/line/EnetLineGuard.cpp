#include "engine/net/line/EnetLine.h"
#include "engine/net/line/EnetPacket.h"

#include <algorithm>
#include <array>
#include <map>

// Packets, before ENet sees them.
namespace Engine {

using namespace Enet;

namespace {

constexpr size_t UnfinishedPerAddress = 4;
constexpr double TimeForAWord = 1; // seconds; neighbours who come together must not push each other out

} // namespace

int EnetLine::Intercept(ENetHost* host, ENetEvent*)
{
    ++served_->read_;
    const bool admitted = served_->Admits({host->receivedData, host->receivedDataLength});
    return admitted ? 0 : 1; // 1: done with it
}

bool EnetLine::Admits(std::span<const uint8_t> packet)
{
    if (packet.size() < sizeof(ENetProtocolHeader) + sizeof(enet_uint32))
        return ++dropped_, false;
    const enet_uint16 head = ENET_NET_TO_HOST_16(Read<enet_uint16>(packet, 0));
    if (head & ENET_PROTOCOL_HEADER_FLAG_COMPRESSED)
        return Exchange(packet), false;
    const size_t headerSize =
        head & ENET_PROTOCOL_HEADER_FLAG_SENT_TIME ? sizeof(ENetProtocolHeader) : sizeof(enet_uint16);
    const size_t number = head & ENET_PROTOCOL_MAXIMUM_PEER_ID;
    bool admitted = false;
    if (number == ENET_PROTOCOL_MAXIMUM_PEER_ID)
        admitted = server_ && AdmitsRequest(packet.subspan(headerSize));
    else if (number < host_->peerCount) {
        const ENetPeer& peer = host_->peers[number];
        if (IsAuthentic(peer, packet, headerSize)) {
            heard_[number] = Now();
            admitted = IsWithinLimits(Of(peer), packet, headerSize);
        }
    }
    dropped_ += !admitted;
    return admitted;
}

bool EnetLine::AdmitsRequest(std::span<const uint8_t> packet)
{
    if (packet.size() != sizeof(enet_uint32) + sizeof(ENetProtocolConnect))
        return false;
    const auto request = Read<ENetProtocolConnect>(packet, sizeof(enet_uint32));
    const ENetAddress& from = host_->receivedAddress;
    if ((request.header.command & ENET_PROTOCOL_COMMAND_MASK) != ENET_PROTOCOL_COMMAND_CONNECT ||
        !proof_.IsGood(ENET_NET_TO_HOST_32(request.data), from.host, from.port, Now()))
        return false;
    for (const ENetPeer& peer : std::span(host_->peers, host_->peerCount))
        if (peer.state != ENET_PEER_STATE_DISCONNECTED && peer.address.host == from.host &&
            peer.address.port == from.port && peer.connectID == request.connectID)
            return true; // repeated, as the answer was lost
    return MakeRoomFor(from.host);
}

// Whoever says nothing, or nothing that is answered, can't keep others out.
bool EnetLine::MakeRoomFor(uint32_t host)
{
    const bool hasMany = UnfinishedFrom(host) >= UnfinishedPerAddress;
    if (hasMany || IsFull()) {
        const std::optional<size_t> leaver =
            hasMany ? Oldest(&EnetLine::IsUnheard, TimeForAWord, host) : FirstToGo();
        if (!leaver)
            return false;
        SendAway(*leaver, EndReason::Timeout);
    }
    NoteFreePlaces();
    return true;
}

// When all places are taken: a silent one, or else one who was never answered. At the address that holds most
// of such places nobody gets time for a word, unless he is alone there.
std::optional<size_t> EnetLine::FirstToGo() const
{
    std::map<uint32_t, size_t> held;
    std::pair<uint32_t, size_t> most;
    for (size_t i = 0; i < connections_.size(); ++i)
        if (const uint32_t host = host_->peers[i].address.host; IsUnfinished(i) && ++held[host] > most.second)
            most = {host, held[host]};
    for (const auto kind : {&EnetLine::IsUnheard, &EnetLine::IsUnfinished}) {
        if (const auto ofMany = most.second > 1 ? Oldest(kind, 0, most.first) : std::nullopt)
            return ofMany;
        if (const auto late = Oldest(kind, TimeForAWord))
            return late;
    }
    return {};
}

// Who hasn't said a word, or isn't listened to any more.
bool EnetLine::IsUnheard(size_t place) const
{
    const auto state = host_->peers[place].state;
    return state != ENET_PEER_STATE_DISCONNECTED &&
           (state != ENET_PEER_STATE_CONNECTED || !connections_[place].spoke);
}

// Who hasn't got an answer yet, or whose end isn't confirmed.
bool EnetLine::IsUnfinished(size_t place) const
{
    const auto state = host_->peers[place].state;
    return state != ENET_PEER_STATE_DISCONNECTED &&
           (state != ENET_PEER_STATE_CONNECTED || !connections_[place].answered);
}

std::optional<size_t> EnetLine::Oldest(bool (EnetLine::*kind)(size_t) const, double patience,
                                       std::optional<uint32_t> host) const
{
    std::optional<size_t> oldest;
    for (size_t i = 0; i < connections_.size(); ++i)
        if ((this->*kind)(i) && Now() - taken_[i] >= patience &&
            host_->peers[i].address.host == host.value_or(host_->peers[i].address.host) &&
            (!oldest || taken_[i] < taken_[*oldest]))
            oldest = i;
    return oldest;
}

size_t EnetLine::UnfinishedFrom(uint32_t host) const
{
    size_t unfinished = 0;
    for (size_t i = 0; i < connections_.size(); ++i)
        unfinished += IsUnfinished(i) && host_->peers[i].address.host == host;
    return unfinished;
}

// ENet checks the sum again; but here a stranger's packet must not count against the player.
bool EnetLine::IsAuthentic(const ENetPeer& from, std::span<const uint8_t> packet, size_t headerSize) const
{
    const ENetAddress& address = host_->receivedAddress;
    if (from.state == ENET_PEER_STATE_DISCONNECTED || from.address.host != address.host ||
        from.address.port != address.port)
        return false;
    std::array<uint8_t, ENET_PROTOCOL_MAXIMUM_MTU> copy;
    std::ranges::copy(packet, copy.begin());
    std::memcpy(copy.data() + headerSize, &from.connectID, sizeof from.connectID);
    const ENetBuffer buffer{copy.data(), packet.size()};
    return enet_crc32(&buffer, 1) == Read<enet_uint32>(packet, headerSize);
}

bool EnetLine::IsWithinLimits(Connection& from, std::span<const uint8_t> packet, size_t headerSize)
{
    const double now = Now();
    const bool fits =
        !server_ || (from.packets.Take(1, now) && from.bytes.Take(static_cast<double>(packet.size()), now));
    if (fits && IsHarmless(packet.subspan(headerSize + sizeof(enet_uint32))))
        return true;
    if (!from.nuisance.Take(1, now))
        from.tooMuch = true;
    return false;
}

// ENet takes memory for as many fragments as a message claims to have, and never counts empty messages.
bool EnetLine::IsHarmless(std::span<const uint8_t> commands) const
{
    constexpr std::array<size_t, ENET_PROTOCOL_COMMAND_COUNT> sizes{
        0,
        sizeof(ENetProtocolAcknowledge),
        sizeof(ENetProtocolConnect),
        sizeof(ENetProtocolVerifyConnect),
        sizeof(ENetProtocolDisconnect),
        sizeof(ENetProtocolPing),
        sizeof(ENetProtocolSendReliable),
        sizeof(ENetProtocolSendUnreliable),
        sizeof(ENetProtocolSendFragment),
        sizeof(ENetProtocolSendUnsequenced),
        sizeof(ENetProtocolBandwidthLimit),
        sizeof(ENetProtocolThrottleConfigure),
        sizeof(ENetProtocolSendFragment),
    };
    while (!commands.empty()) {
        const int kind = commands[0] & ENET_PROTOCOL_COMMAND_MASK;
        if (kind == 0 || kind >= ENET_PROTOCOL_COMMAND_COUNT || commands.size() < sizes[kind])
            return false;
        size_t size = sizes[kind];
        size_t content = 1;
        if (kind == ENET_PROTOCOL_COMMAND_SEND_RELIABLE)
            size += content = ENET_NET_TO_HOST_16(Read<ENetProtocolSendReliable>(commands, 0).dataLength);
        else if (kind == ENET_PROTOCOL_COMMAND_SEND_UNRELIABLE)
            size += content = ENET_NET_TO_HOST_16(Read<ENetProtocolSendUnreliable>(commands, 0).dataLength);
        else if (kind == ENET_PROTOCOL_COMMAND_SEND_UNSEQUENCED)
            return false; // the game sends none
        else if (kind == ENET_PROTOCOL_COMMAND_SEND_FRAGMENT ||
                 kind == ENET_PROTOCOL_COMMAND_SEND_UNRELIABLE_FRAGMENT) {
            const auto fragment = Read<ENetProtocolSendFragment>(commands, 0);
            size += content = ENET_NET_TO_HOST_16(fragment.dataLength);
            if (ENET_NET_TO_HOST_32(fragment.fragmentCount) >
                1 + host_->maximumPacketSize / (ENET_PROTOCOL_MINIMUM_MTU / 2))
                return false;
        }
        if (content == 0 || commands.size() < size)
            return false;
        commands = commands.subspan(size);
    }
    return true;
}

} // namespace Engine
