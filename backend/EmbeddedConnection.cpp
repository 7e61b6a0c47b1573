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
        if (!service)
            service = std::make_unique<Service>(databaseFile);
    } catch (const DamagedData& error) {
        return {DataDamaged, error.what(), {}};
    } catch (const std::exception& error) {
        return {ServiceUnavailable, error.what(), {}};
    }
    return service->Answer(call, reply);
}

} // namespace Backend
