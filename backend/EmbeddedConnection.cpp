#include "backend/EmbeddedConnection.h"

#include "backend/Service.h"

namespace Backend {

EmbeddedConnection::EmbeddedConnection(std::filesystem::path databaseFile)
    : databaseFile(std::move(databaseFile))
{
}

EmbeddedConnection::~EmbeddedConnection() = default;

Result EmbeddedConnection::Send(const Call& call, Reply& reply)
{
    try {
        if (!service) {
            auto opened = std::make_unique<Service>(databaseFile);
            opened->RequireSoundData();
            service = std::move(opened);
        }
    } catch (const DatabaseError& error) {
        return {error.code, error.what(), {}};
    } catch (const std::exception& error) {
        return {ServiceUnavailable, error.what(), {}};
    }
    return service->Answer(call, reply);
}

} // namespace Backend
