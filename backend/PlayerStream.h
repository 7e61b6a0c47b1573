#pragma once

#include <array>
#include <chrono>
#include <httplib.h>

namespace Backend {

// A player's connection to the server. The library's own one gives patience anew with each byte, so that a
// few hundred clients who send one now and then would keep everybody else out. Here it is for a whole
// request, and once more for its answer.
class PlayerStream : public httplib::Stream
{
public:
    struct Patience
    {
        std::chrono::milliseconds pause;   // until a request begins
        std::chrono::milliseconds request; // from there to its end
    };

    explicit PlayerStream(socket_t connection) : connection(connection) {}

    // False when no further request begins.
    bool AwaitRequest(const Patience& patience);

    bool is_readable() const override;
    bool is_writable() const override;
    ssize_t read(char* data, std::size_t size) override;
    ssize_t write(const char* data, std::size_t size) override;
    void get_remote_ip_and_port(std::string&, int&) const override {} // nobody asks
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return connection; }

private:
    using Clock = std::chrono::steady_clock;
    bool Wait(short event, Clock::time_point until) const;

    socket_t connection;
    Clock::time_point readUntil, writeUntil;
    bool isAnswering = false;
    bool isBroken = false;         // in the middle of a request: the rest must not pass for the next one
    std::array<char, 4096> buffer; // the library reads heads byte by byte
    std::size_t begin = 0, end = 0;
};

} // namespace Backend
