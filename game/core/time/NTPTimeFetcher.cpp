/*
 * Asks a time server with one UDP datagram and turns the reply into a DateTime. GetDateTime runs
 * the blocking part, Ask and then ReadTime, on a detached thread; HandOver looks for the result on
 * the main thread and posts itself again until it is there. Failures travel as exceptions up to
 * GetNetworkTime, which logs them and returns none.
 */
#include "game/core/time/NTPTimeFetcher.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"

#include <array>
#include <cerrno>
#include <future>
#include <netdb.h>
#include <sys/socket.h>
#include <system_error>
#include <thread>
#include <unistd.h>

namespace Tovak {

namespace {

const Engine::RegisterAsset<NTPTimeFetcher> registration("NTPTimeFetcher");

using Datagram = std::array<uint8_t, 48>;
using Answer = std::shared_future<std::optional<DateTime>>;

[[noreturn]] void RaiseSocketError(const char* what)
{
    // errno is read at once, before closing the socket on the way out can change it.
    throw std::system_error(errno, std::generic_category(), what);
}

// Sends a request to the first address of the name and takes one datagram.
Datagram Ask(const std::string& server, int port, int timeOut)
{
    addrinfo hints{};
    hints.ai_socktype = SOCK_DGRAM;
    addrinfo* found = nullptr;
    // This call returns its own error codes, which need gai_strerror and not errno.
    if (const int error = getaddrinfo(server.c_str(), std::to_string(port).c_str(), &hints, &found))
        throw std::runtime_error(server + ": " + gai_strerror(error));
    const std::unique_ptr<addrinfo, void (*)(addrinfo*)> address(found, freeaddrinfo);

    // Closes the socket on each way out, exceptions included.
    struct Socket
    {
        int number;
        ~Socket() { close(number); }
    } const udp{socket(address->ai_family, SOCK_DGRAM | SOCK_CLOEXEC, 0)};
    // 3500 milliseconds become 3 seconds and 500000 microseconds.
    const timeval wait{timeOut / 1000, timeOut % 1000 * 1000};
    // Stops at the first failure, so errno belongs to that call. Connecting a UDP socket sends
    // nothing; it fixes the peer, so recv takes datagrams from that address only.
    if (udp.number < 0 || connect(udp.number, address->ai_addr, address->ai_addrlen) != 0 ||
        setsockopt(udp.number, SOL_SOCKET, SO_RCVTIMEO, &wait, sizeof(wait)) != 0)
        RaiseSocketError("no socket to the time server");

    // 0x1B is 3 * 8 + 3: the version sits above the three bits of the mode. The other 47 bytes are
    // 0.
    Datagram data{0x1B}; // version 3, client
    if (send(udp.number, data.data(), data.size(), 0) < 0)
        RaiseSocketError("cannot ask the time server");
    const ssize_t size = recv(udp.number, data.data(), data.size(), 0);
    if (size < 0)
        RaiseSocketError("no answer from the time server");
    if (static_cast<size_t>(size) < data.size())
        throw std::runtime_error("the time server's answer is too short");
    return data;
}

// Takes the transmit timestamp: 32 bits of seconds since 1900, then 32 bits for the fraction of a
// second, both big-endian.
DateTime ReadTime(const Datagram& data)
{
    const auto number = [&data](size_t at) {
        // Widened before the shift, as a byte of 128 or more moved up by 24 bits does not fit an
        // int.
        return uint64_t{data[at]} << 24 | uint64_t{data[at + 1]} << 16 | uint64_t{data[at + 2]} << 8 |
               data[at + 3];
    };
    const bool isFromServer = (data[0] & 7) == 4;
    // Stratum 0 marks a reply that carries no usable time.
    const bool isSynchronised = data[1] != 0;
    const uint64_t seconds = number(40), fraction = number(44);
    if (!isFromServer || !isSynchronised || seconds == 0)
        throw std::runtime_error("the time server's answer holds no time");
    // A fraction of 0x80000000 gives 500, half a second.
    const uint64_t milliseconds = seconds * 1000 + (fraction * 1000 >> 32);
    return DateTime(1900, 1, 1) + std::chrono::milliseconds(milliseconds);
}

// Looks once a frame whether the answer is there.
void HandOver(const Answer& answer, const std::function<void(bool, DateTime)>& callback)
{
    // A wait of 0 only looks, so the main thread is not held up.
    if (answer.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
        Engine::World::Get().Post([answer, callback] { HandOver(answer, callback); });
    else if (callback)
        callback(answer.get().has_value(), answer.get().value_or(DateTime()));
}

} // namespace

void NTPTimeFetcher::GetDateTime(std::function<void(bool, DateTime)> callback)
{
    // On a thread that nobody waits for: a name's look-up may take a minute, also when the game quits.
    std::packaged_task<std::optional<DateTime>()> query(
        [server = ntpServerName, port = port, timeOut = socketTimeOut] {
            // Works on copies, as the fetcher may be gone before the query ends.
            return GetNetworkTime(server, port, timeOut);
        });
    // Shared, because the posted closures copy it and a plain future can only be moved.
    const Answer answer = query.get_future().share();
    std::thread(std::move(query)).detach();
    Engine::World::Get().Post([answer, callback = std::move(callback)] { HandOver(answer, callback); });
}

std::optional<DateTime> NTPTimeFetcher::GetNetworkTime(const std::string& server, int port, int timeOut)
{
    try {
        // system_error is caught first: it is a std::exception too, and the general handler would
        // not log its code.
        return ReadTime(Ask(server, port, timeOut));
    } catch (const std::system_error& error) {
        Engine::Log::Warning("time server " + server + ": " + error.what() + ", socket error " +
                             std::to_string(error.code().value()));
    } catch (const std::exception& error) {
        Engine::Log::Warning("time server " + server + ": " + error.what());
    }
    return std::nullopt;
}

void NTPTimeFetcher::Describe(Engine::Fields& f)
{
    f("ntpServerName", ntpServerName)("port", port)("socketTimeOut", socketTimeOut);
    f.Check(socketTimeOut > 0, "socketTimeOut", "milliseconds above 0"); // 0 would wait for ever
}

} // namespace Tovak
