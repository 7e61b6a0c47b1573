/*
 * Finds out which of this machine's addresses is used on the way to a server. The server's text is
 * cut down to its host, FindWay resolves that and asks the system for both ends, and the two
 * public functions return or compare them.
 */
#include "backend/OwnAddress.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <optional>
#include <sys/socket.h>
#include <unistd.h>

namespace Backend {

namespace {

// Cuts off the scheme, the port and the path: "name:80/x" gives "name". With neither port nor
// path, the rest of the text is taken.
std::string HostOf(const std::string& server)
{
    const std::size_t scheme = server.find("://");
    const std::size_t begin = scheme == std::string::npos ? 0 : scheme + 3;
    return server.substr(begin, server.find_first_of(":/", begin) - begin);
}

// The two ends of the way to a host.
struct Way
{
    std::string here, there;
};

// None when there is no such host. Nothing is sent.
std::optional<Way> FindWay(const std::string& host)
{
    addrinfo wanted = {};
    wanted.ai_family = AF_INET;
    wanted.ai_socktype = SOCK_DGRAM;
    addrinfo* found = nullptr;
    if (getaddrinfo(host.c_str(), "9", &wanted, &found) != 0)
        return std::nullopt;
    const auto written = [](const sockaddr_in& address) {
        char text[INET_ADDRSTRLEN];
        return std::string(inet_ntop(AF_INET, &address.sin_addr, text, sizeof text));
    };
    // The loopback address remains as the answer when there is no route to the host.
    Way way{"127.0.0.1", written(*reinterpret_cast<const sockaddr_in*>(found->ai_addr))};
    const int connection = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    sockaddr_in here = {};
    socklen_t size = sizeof here;
    // Connecting a UDP socket only fixes the route and the local address, which getsockname then
    // reads.
    if (connect(connection, found->ai_addr, found->ai_addrlen) == 0 &&
        getsockname(connection, reinterpret_cast<sockaddr*>(&here), &size) == 0)
        way.here = written(here);
    close(connection);
    freeaddrinfo(found);
    return way;
}

} // namespace

std::string OwnAddress(const std::string& server)
{
    constexpr const char* somewhereElse = "198.51.100.1";
    const auto way = FindWay(server.empty() ? somewhereElse : HostOf(server));
    return way ? way->here : "";
}

bool IsOnThisMachine(const std::string& server)
{
    const auto way = FindWay(HostOf(server));
    // The system picks the same address for both ends when the host is this machine. An unknown
    // host counts as elsewhere.
    return way && way->here == way->there;
}

} // namespace Backend
