#include "backend/OwnAddress.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <sys/socket.h>
#include <unistd.h>

namespace Backend {

namespace {

std::string HostOf(const std::string& server)
{
    const std::size_t scheme = server.find("://");
    const std::size_t begin = scheme == std::string::npos ? 0 : scheme + 3;
    return server.substr(begin, server.find_first_of(":/", begin) - begin);
}

} // namespace

std::string OwnAddress(const std::string& server)
{
    constexpr const char* somewhereElse = "198.51.100.1"; // nothing is sent there
    const std::string host = server.empty() ? somewhereElse : HostOf(server);
    addrinfo wanted = {};
    wanted.ai_family = AF_INET;
    wanted.ai_socktype = SOCK_DGRAM;
    addrinfo* found = nullptr;
    if (getaddrinfo(host.c_str(), "9", &wanted, &found) != 0)
        return {};
    std::string own = "127.0.0.1";
    const int connection = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    sockaddr_in here = {};
    socklen_t size = sizeof here;
    if (connect(connection, found->ai_addr, found->ai_addrlen) == 0 &&
        getsockname(connection, reinterpret_cast<sockaddr*>(&here), &size) == 0) {
        char text[INET_ADDRSTRLEN];
        own = inet_ntop(AF_INET, &here.sin_addr, text, sizeof text);
    }
    close(connection);
    freeaddrinfo(found);
    return own;
}

} // namespace Backend
