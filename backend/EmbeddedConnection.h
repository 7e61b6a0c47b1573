#pragma once

#include "backend/Call.h"

#include <filesystem>
#include <memory>

namespace Backend {

class Service;

// Carries the service inside the game. The file is opened by the first call, and tried again by each call
// after a failure, so neither a slow disk nor a locked file holds up the start.
class EmbeddedConnection : public Connection
{
public:
    explicit EmbeddedConnection(std::filesystem::path databaseFile);
    ~EmbeddedConnection() override;

    Result Send(const Call& call, Reply& reply) override;

private:
    std::filesystem::path databaseFile;
    std::unique_ptr<Service> service;
};

} // namespace Backend
