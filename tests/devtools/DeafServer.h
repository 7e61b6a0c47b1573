/*
 * Plays a mail server on the loopback address and records what its visitor sends. The constructor
 * opens the port and starts a thread, which accepts one connection and answers until the visitor
 * leaves or the destructor sets isOver_. The destructor joins the thread before it closes the
 * listening socket, as the thread may still be polling it.
 */
#pragma once

#include <atomic>
#include <mutex>
#include <netinet/in.h>
#include <poll.h>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace Tovak::Test {

// A mail server for one visitor. It greets him and says no to everything else.
class DeafServer
{
public:
    DeafServer()
    {
        // The port is left at zero, so the system picks a free one; getsockname then tells which.
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof place;
        bind(listener_, reinterpret_cast<sockaddr*>(&place), size);
        listen(listener_, 1);
        getsockname(listener_, reinterpret_cast<sockaddr*>(&place), &size);
        port_ = ntohs(place.sin_port);
        thread_ = std::thread([this] { Serve(); });
    }
    ~DeafServer()
    {
        isOver_ = true;
        thread_.join();
        close(listener_);
    }
    int Port() const { return port_; }
    std::string Received() const
    {
        const std::lock_guard lock(mutex_);
        return received_;
    }

private:
    bool Await(int socket) const
    {
        pollfd waiting{socket, POLLIN, 0};
        // Wakes every 20 milliseconds to look at isOver_; a blocking accept or recv could keep the
        // destructor waiting in join.
        while (!isOver_)
            if (poll(&waiting, 1, 20) > 0)
                return true;
        return false;
    }
    static void Say(int visitor, const std::string& text)
    {
        // Without MSG_NOSIGNAL, a visitor who has hung up could end the test program with SIGPIPE.
        send(visitor, text.data(), text.size(), MSG_NOSIGNAL);
    }

    void Serve()
    {
        if (!Await(listener_))
            return;
        const int visitor = accept(listener_, nullptr, nullptr);
        Say(visitor, "220 welcome\r\n");
        char buffer[1024];
        while (Await(visitor)) {
            const ssize_t size = recv(visitor, buffer, sizeof buffer, 0);
            // Zero means the visitor closed the connection, a negative size that reading failed.
            if (size <= 0)
                break;
            const std::string text(buffer, static_cast<size_t>(size));
            {
                const std::lock_guard lock(mutex_);
                received_ += text;
            }
            // Offers a login but no STARTTLS, so a client that insists on encryption has to give
            // up here.
            Say(visitor, text.starts_with("EHLO") ? "250-here\r\n250 AUTH PLAIN LOGIN\r\n" : "502 no\r\n");
        }
        close(visitor);
    }

    const int listener_ = socket(AF_INET, SOCK_STREAM, 0);
    int port_ = 0;
    std::atomic<bool> isOver_ = false;
    mutable std::mutex mutex_;
    std::string received_;
    std::thread thread_;
};

} // namespace Tovak::Test
