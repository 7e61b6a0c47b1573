#include "game/devtools/scripts/UDPManager.h"

#include "engine/log/Log.h"
#include "engine/scene/World.h"

#include <cerrno>
#include <future>
#include <netdb.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <system_error>
#include <thread>
#include <unistd.h>

using Engine::Log::Info;

namespace Tovak {

namespace {

using Clock = std::chrono::steady_clock;
using Datagram = std::vector<uint8_t>;

struct Result
{
    Datagram data;
    int64_t elapsed = 0; // milliseconds
    std::string error;   // empty when all went well
};

[[noreturn]] void RaiseSocketError()
{
    throw std::system_error(errno, std::generic_category());
}

Result Exchange(const std::string& url, int remotePort, int localPort, const Datagram& data,
                int64_t timeOutMs)
{
    Info("Start Ping");
    addrinfo hints{};
    hints.ai_socktype = SOCK_DGRAM;
    addrinfo* found = nullptr;
    if (const int error = getaddrinfo(url.c_str(), std::to_string(remotePort).c_str(), &hints, &found))
        throw std::runtime_error(gai_strerror(error));
    const std::unique_ptr<addrinfo, void (*)(addrinfo*)> address(found, freeaddrinfo);
    struct Socket
    {
        int number;
        ~Socket() { close(number); }
    } const udp{socket(address->ai_family, SOCK_DGRAM | SOCK_CLOEXEC, 0)};
    sockaddr_storage own{};
    own.ss_family = static_cast<sa_family_t>(address->ai_family);
    // Both families keep the port in the same place.
    reinterpret_cast<sockaddr_in&>(own).sin_port = htons(static_cast<uint16_t>(localPort));
    if (udp.number < 0 || bind(udp.number, reinterpret_cast<sockaddr*>(&own), address->ai_addrlen) != 0 ||
        connect(udp.number, address->ai_addr, address->ai_addrlen) != 0)
        RaiseSocketError();

    const auto start = Clock::now();
    const auto elapsed = [start] {
        return std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - start).count();
    };
    if (send(udp.number, data.data(), data.size(), 0) < 0)
        RaiseSocketError();
    Info("Send completed! " + std::to_string(elapsed()));
    Info("Waiting for responce! 1 ~ " + std::to_string(elapsed()));
    pollfd waiting{udp.number, POLLIN, 0};
    int ready = 0;
    do {
        const int64_t left = std::clamp<int64_t>(timeOutMs - elapsed(), 0, std::numeric_limits<int>::max());
        ready = poll(&waiting, 1, static_cast<int>(left));
    } while (ready < 0 && errno == EINTR);
    if (ready < 0)
        RaiseSocketError();
    if (ready == 0) {
        Info("Time out!");
        return {data, elapsed(), {}};
    }
    Datagram reply(65536);
    const ssize_t size = recv(udp.number, reply.data(), reply.size(), 0);
    if (size < 0)
        RaiseSocketError();
    reply.resize(static_cast<size_t>(size));
    Info("Waiting for responce! 2 ~ " + std::to_string(elapsed()));
    return {std::move(reply), elapsed(), {}};
}

struct Ping
{
    std::shared_future<Result> result;
    std::function<void(Datagram, int64_t)> OnRecieve;
    std::function<void(std::string)> OnError;
};

// Looks once a frame whether the answer is there.
void HandOver(const Ping& ping)
{
    if (ping.result.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
        return Engine::World::Get().Post([ping] { HandOver(ping); });
    const Result& result = ping.result.get();
    if (result.error.empty())
        ping.OnRecieve(result.data, result.elapsed);
    else
        ping.OnError(result.error);
}

} // namespace

void UDPManager::PingUDP(const std::string& url, int remotePort, int localPort, Datagram data,
                         std::function<void(Datagram, int64_t)> OnRecieve,
                         std::function<void(std::string)> OnError, int64_t timeOutMs)
{
    std::packaged_task<Result()> exchange([=, data = std::move(data)]() -> Result {
        try {
            return Exchange(url, remotePort, localPort, data, timeOutMs);
        } catch (const std::exception& error) {
            return {{}, 0, error.what()};
        }
    });
    const Ping ping{exchange.get_future().share(), std::move(OnRecieve), std::move(OnError)};
    std::thread(std::move(exchange)).detach(); // a name's look-up may take long
    Engine::World::Get().Post([ping] { HandOver(ping); });
}

} // namespace Tovak
