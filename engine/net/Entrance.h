#pragma once

#include "engine/net/line/NetworkLine.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace Engine {

class SceneManager;

enum class StartMode : uint8_t
{
    Server,       // dedicated: no local player
    HostOrClient, // joins an open session, or opens one of its own and plays in it
    Client,
};

struct StartArgs
{
    StartMode mode = StartMode::Client;
    std::string sessionName{}; // empty: any open one with these properties
    int playerCount = 0;       // how many the session holds; for whoever opens it
    std::map<std::string, std::string> properties{};
    std::string address{}; // instead of the one that the session's name tells
    std::string playerId{}, token{};
    std::shared_ptr<SceneManager> scenes{}; // none: nothing to wait for
};

// The way into a match: where sessions are found, and who is let in. This one leads through the given
// line and lets everybody in.
class Entrance
{
public:
    struct Way
    {
        EndReason reason = EndReason::Ok;
        std::unique_ptr<NetworkLine> line{};
        bool isServer = false;
    };
    struct Answer
    {
        EndReason reason = EndReason::Ok;
        std::string playerId{}; // who it has proved to be
    };

    Entrance() = default;
    explicit Entrance(std::unique_ptr<NetworkLine> line) : line_(std::move(line)) {}
    virtual ~Entrance() = default;

    // Opens a session or the way to one. Answers at once or later, on the main thread.
    virtual void Open(const StartArgs& args, std::function<void(Way)> answer);
    // A client's first words to the server.
    virtual std::vector<uint8_t> Introduction(const StartArgs& args);
    // The server's side of them; full and closed sessions refuse without asking.
    virtual void Admit(std::span<const uint8_t> introduction, std::function<void(Answer)> answer);
    // The session has opened, closed or hidden itself, or got more or fewer players.
    virtual void OnSessionChanged(bool /*open*/, bool /*visible*/, int /*players*/) {}

private:
    std::unique_ptr<NetworkLine> line_;
};

} // namespace Engine
