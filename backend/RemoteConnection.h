#pragma once

#include "backend/Call.h"

#include <chrono>
#include <memory>

namespace httplib {
class Client;
}

namespace Backend {

// Sends the calls to a tovak-backend over HTTP.
class RemoteConnection : public Connection
{
public:
    explicit RemoteConnection(const std::string& address);
    ~RemoteConnection() override;

    Result Send(const Call& call, Reply& reply) override;

private:
    std::unique_ptr<httplib::Client> http;
    std::chrono::steady_clock::time_point lastUse;
};

} // namespace Backend
