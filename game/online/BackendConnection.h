#pragma once

#include "engine/scene/System.h"
#include "engine/scene/WhileAlive.h"

#include <memory>
#include <string>

namespace Backend {
class Client;
}

namespace Tovak {

// The game's line to its backend. Answers come at the start of a frame.
class BackendConnection : public Engine::System
{
public:
    BackendConnection();
    ~BackendConnection() override;

    // Unless a server was opened, a backend inside the game with its data in the data folder.
    static Backend::Client& Client();
    static void OpenServer(const std::string& address);
    static const std::string& ServerAddress(); // empty while the backend is inside the game
    // Each frame waits for what was sent before it, so that runs without a display repeat exactly.
    static void SetRepeatable(bool repeatable);

    void BeginFrame() override;

private:
    static BackendConnection& Get();

    std::unique_ptr<Backend::Client> client_;
    std::string serverAddress_;
    bool repeatable_ = false;
};

} // namespace Tovak
