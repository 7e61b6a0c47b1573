/*
 * Tells whether a network is up, measures how long a connection takes and asks web servers. Pings
 * and requests do their blocking work on detached threads; the game polls IsDone and then reads
 * the result. The threads share their results with these objects by counted ownership, so either
 * side may end first. A cut network and a headless run get pings that need no thread.
 */
#include "game/platform/DesktopNetwork.h"

#include "backend/WebServer.h"
#include "engine/scene/World.h"

#include <atomic>
#include <chrono>
#include <future>
#include <ifaddrs.h>
#include <net/if.h>
#include <netdb.h>
#include <poll.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace Platform {

namespace {

constexpr int LongestWait = 5000; // milliseconds; the game gives up earlier

struct Target
{
    std::string host, port;
};

Target Read(std::string address)
{
    std::string port = "443";
    if (const size_t scheme = address.find("://"); scheme != std::string::npos) {
        if (address.starts_with("http:"))
            port = "80";
        address.erase(0, scheme + 3);
    }
    // Without a slash find returns npos, at which erase would throw; the size erases nothing.
    address.erase(std::min(address.find('/'), address.size()));
    const size_t colon = address.rfind(':');
    if (colon != std::string::npos && address.find(':') == colon) { // more colons: an IPv6 address
        port = address.substr(colon + 1);
        address.erase(colon);
    }
    return {address, port};
}

// A refused connection was answered too.
bool Reaches(const addrinfo& target)
{
    // Non-blocking, so that connect returns at once and poll can limit the wait.
    const int line = socket(target.ai_family, target.ai_socktype | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (line < 0)
        return false;
    int fault = 0;
    if (connect(line, target.ai_addr, target.ai_addrlen) != 0) {
        fault = errno;
        if (fault == EINPROGRESS) {
            pollfd wait{line, POLLOUT, 0};
            socklen_t size = sizeof fault;
            // A socket becomes writable after a failed attempt as well; SO_ERROR tells which it
            // was. When poll runs out of time it returns 0, which counts as a timeout.
            if (poll(&wait, 1, LongestWait) != 1 ||
                getsockopt(line, SOL_SOCKET, SO_ERROR, &fault, &size) != 0)
                fault = ETIMEDOUT;
        }
    }
    close(line);
    return fault == 0 || fault == ECONNREFUSED;
}

// Its thread may outlast it: a name that nobody answers for can't be called back.
class ConnectionPing : public Ping
{
public:
    explicit ConnectionPing(const std::string& address)
    {
        // The thread holds copies of the shared answer and the target, not the ping itself, which
        // may be gone by then.
        std::thread([answer = answer_, target = Read(address)] {
            addrinfo wanted{}, *found = nullptr;
            wanted.ai_socktype = SOCK_STREAM;
            // An unknown name leaves the answer at -1, so the ping is never done.
            if (getaddrinfo(target.host.c_str(), target.port.c_str(), &wanted, &found) != 0)
                return;
            // The clock starts after the name lookup, so the result covers the connection alone.
            // Of the addresses found, the first is tried.
            const auto start = std::chrono::steady_clock::now();
            const bool reached = Reaches(*found);
            const auto spent = std::chrono::steady_clock::now() - start;
            freeaddrinfo(found);
            if (reached) // 0 would mean failure
                *answer = std::max(
                    1,
                    static_cast<int>(std::chrono::duration_cast<std::chrono::milliseconds>(spent).count()));
        }).detach();
    }
    bool IsDone() const override { return *answer_ > 0; }
    int Milliseconds() const override { return *answer_; }

private:
    // Written by the thread and read by the game, hence atomic. It goes from -1 to the result at
    // most once.
    std::shared_ptr<std::atomic<int>> answer_ = std::make_shared<std::atomic<int>>(-1);
};

class ThreadedRequest : public WebRequest
{
public:
    explicit ThreadedRequest(const std::string& address)
    {
        // Unlike one from std::async, the future of a packaged task doesn't wait in its
        // destructor, so a request can be dropped while its thread still runs.
        std::packaged_task<std::string()> ask(
            [address] { return Backend::AskWebServer(address, std::chrono::seconds(10)); });
        error_ = ask.get_future().share();
        std::thread(std::move(ask)).detach();
    }
    bool IsDone() const override
    {
        // A wait of zero only looks whether the result is there.
        return error_.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }
    // Blocks until the thread is finished, so ask IsDone first. A shared future can be read more
    // than once.
    std::string Error() const override { return error_.get(); }

private:
    std::shared_future<std::string> error_;
};

struct InstantPing : Ping
{
    bool IsDone() const override { return true; }
    int Milliseconds() const override { return 1; }
};

// Stays unanswered for good, so whoever waits for it needs a time limit of his own.
struct LostPing : Ping
{
    bool IsDone() const override { return false; }
    int Milliseconds() const override { return -1; }
};

} // namespace

bool DesktopNetwork::IsReachable() const
{
    ifaddrs* list = nullptr;
    if (isCut_ || getifaddrs(&list) != 0)
        return false;
    // The machine itself counts: the backend may live there.
    bool isUp = false;
    // An interface may come without an address; such a one doesn't count.
    for (const ifaddrs* one = list; one; one = one->ifa_next)
        isUp |= one->ifa_addr && (one->ifa_flags & IFF_UP);
    freeifaddrs(list);
    return isUp;
}

std::unique_ptr<Ping> DesktopNetwork::SendPing(const std::string& address)
{
    if (isCut_)
        return std::make_unique<LostPing>();
    if (headless_)
        return std::make_unique<InstantPing>();
    return std::make_unique<ConnectionPing>(address);
}

std::unique_ptr<WebRequest> DesktopNetwork::SendRequest(const std::string& address)
{
    return std::make_unique<ThreadedRequest>(isCut_ ? "" : address);
}

void DesktopNetwork::InitializeCloud(const std::string&, std::function<void(const std::string&)> answer)
{
    Engine::World::Get().Post([answer = std::move(answer)] { answer(""); }); // there is nothing to start
}

} // namespace Platform
