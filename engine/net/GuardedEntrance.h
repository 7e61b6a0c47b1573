#pragma once

#include "engine/net/Entrance.h"

namespace Engine {

// Lets in who proves who he is, is expected in this session and plays the same version.
class GuardedEntrance : public Entrance
{
public:
    // Answers at once or later: Ok when the token is the player's, InvalidAuthentication when it isn't, and
    // something else when that can't be told.
    using Authenticate = std::function<void(const std::string& playerId, const std::string& token,
                                            std::function<void(EndReason)> answer)>;

    GuardedEntrance(Authenticate authenticate, std::unique_ptr<NetworkLine> line = nullptr)
        : Entrance(std::move(line)), authenticate_(std::move(authenticate))
    {
    }

    // Nobody else. Without it, everybody may come.
    void ExpectOnly(std::vector<std::string> playerIds) { expected_ = std::move(playerIds); }

    void Open(const StartArgs& args, std::function<void(Way)> answer) override;
    std::vector<uint8_t> Introduction(const StartArgs& args) override;
    void Admit(std::span<const uint8_t> introduction, std::function<void(Answer)> answer) override;

protected:
    // The session that was found or opened, when the start didn't name one.
    void SetSession(std::string name) { session_ = std::move(name); }
    const std::string& Session() const { return session_; }

private:
    Authenticate authenticate_;
    std::vector<std::string> expected_;
    std::string session_;
};

} // namespace Engine
