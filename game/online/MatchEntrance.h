#pragma once

#include "engine/net/GuardedEntrance.h"
#include "engine/scene/Trackable.h"

namespace Engine {
class EnetLine;
}

namespace Backend {
struct OpenSession;
}

namespace Tovak {

// The way into online matches: to a match server, whose session is named "s_<address>_<port>", or, without
// a name, to any session that another player holds. Who may come in, the backend tells.
class MatchEntrance : public Engine::GuardedEntrance, public Engine::Trackable
{
public:
    MatchEntrance();
    ~MatchEntrance() override;

    // What a session at this place is called.
    static std::string SessionAt(const std::string& address, int port);

    void Open(const Engine::StartArgs& args, std::function<void(Way)> answer) override;
    void OnSessionChanged(bool open, bool visible, int players) override;

private:
    Way OpenNamed(const Engine::StartArgs& args);
    void FindOrHold(const Engine::StartArgs& args, std::function<void(Way)> answer);
    Way Join(const Backend::OpenSession& session);

    std::unique_ptr<Engine::EnetLine> ownLine_; // until it is known whether others need it
    bool holds_ = false;
};

} // namespace Tovak
