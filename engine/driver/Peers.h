#pragma once

#include "engine/scene/World.h"

#include <memory>
#include <string>

namespace Engine {

// Several games in one process, played by one script: "peer anna" starts another game, or returns to it, and
// the commands that follow are hers. A frame always passes in all of them.
class Peers
{
public:
    // The world that stands becomes the peer "first". `open` starts a game in a new one, which is the one
    // that is meant during the call.
    explicit Peers(std::function<void(const std::string& name)> open);
    ~Peers();
    Peers(const Peers&) = delete;

    // In all games, or in the only one where there are no peers.
    static void Frame();

private:
    friend struct PeerWords;
    struct Peer
    {
        std::string name;
        std::unique_ptr<World> own; // none for the first
        World* world;
    };
    Peer* Find(const std::string& name);
    void SwitchTo(const std::string& name);

    std::function<void(const std::string&)> open_;
    std::vector<std::unique_ptr<Peer>> peers_;
    std::unique_ptr<World::Inside> inside_; // the game that the commands go to
};

} // namespace Engine
