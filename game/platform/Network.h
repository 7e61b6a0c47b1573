#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Platform {

// A ping on its way.
class Ping
{
public:
    virtual ~Ping() = default;
    virtual bool IsDone() const = 0;
    virtual int Milliseconds() const = 0; // at least 1 once an answer came; -1 before and when it failed
};

// A web request on its way.
class WebRequest
{
public:
    virtual ~WebRequest() = default;
    virtual bool IsDone() const = 0;
    virtual std::string Error() const = 0; // once it is done; empty when it was answered
};

// Whether the world can be reached.
class Network
{
public:
    virtual ~Network() = default;

    virtual bool IsReachable() const = 0; // some network is up; says nothing about its far end
    virtual std::unique_ptr<Ping> SendPing(const std::string& address) = 0;
    // Ends after ten seconds at the latest. A certificate that isn't valid is an error.
    virtual std::unique_ptr<WebRequest> SendRequest(const std::string& address) = 0;
    // Starts the platform's cloud services. An empty error means success. Answers on the main thread.
    virtual void InitializeCloud(const std::string& environment,
                                 std::function<void(const std::string& error)> answer) = 0;
};

} // namespace Platform
