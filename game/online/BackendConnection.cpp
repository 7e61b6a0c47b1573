/*
 * Holds the one backend client, made on first use unless a server was opened, and polls it at the
 * start of a frame.
 */
#include "game/online/BackendConnection.h"

#include "backend/Client.h"
#include "engine/files/Files.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"

namespace Tovak {

BackendConnection::BackendConnection() = default;
BackendConnection::~BackendConnection() = default;

BackendConnection& BackendConnection::Get()
{
    return Engine::World::Get().System<BackendConnection>();
}

Backend::Client& BackendConnection::Client()
{
    auto& client = Get().client_;
    if (!client)
        client = Backend::Client::Embedded(Engine::Files::DataFolder() + "/backend.db");
    return *client;
}

void BackendConnection::OpenServer(const std::string& address)
{
    // Destroys any earlier client, so references got from Client() before this must not be used
    // afterwards.
    Get().client_ = Backend::Client::Remote(address);
    Get().serverAddress_ = address;
}

const std::string& BackendConnection::ServerAddress()
{
    return Get().serverAddress_;
}

void BackendConnection::SetRepeatable(bool repeatable)
{
    Get().repeatable_ = repeatable;
}

void BackendConnection::BeginFrame()
{
    if (!client_)
        return;
    // Waiting comes before Poll, so that the answers are handed out in this same frame.
    if (repeatable_)
        client_->Wait();
    try {
        client_->Poll();
    } catch (...) {
        // A throwing answer is logged and doesn't stop the frame.
        Engine::Log::Failure("a backend answer", std::current_exception());
    }
}

} // namespace Tovak
