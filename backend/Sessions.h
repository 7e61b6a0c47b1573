#pragma once

#include "backend/Requests.h"

namespace Backend {

class Database;

// Who is signed in, and who may join a match. Only hashes of the tickets and tokens are stored.
class Sessions
{
public:
    explicit Sessions(Database& database) : database(database) {}

    std::string Open(const std::string& playerId, Time now);

    // The player whose ticket it is. Refuses with NotAuthenticated.
    std::string PlayerOf(const std::string& ticket, Time now);

    // Refuses an update that was overtaken by a later one, after its client had given it up.
    void PassUpdate(const std::string& ticket, std::int64_t sequence);

    std::string CreateNetworkingToken(const std::string& playerId, const std::string& application, Time now);
    void CheckNetworkingToken(const CheckNetworkingTokenRequest& request, Time now);

private:
    Database& database;
};

} // namespace Backend
