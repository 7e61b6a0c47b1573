#pragma once

#include "backend/MatchRequests.h"
#include "backend/Result.h"
#include "engine/scene/System.h"

#include <functional>

namespace Tovak {

// The match that this player holds for others. They find it through the backend while it is open.
class HeldSession : public Engine::System
{
public:
    // Answers with another player's session that has a free place. If there is none, this one is held from
    // now on.
    void FindOrHold(Backend::AnnounceSessionRequest session,
                    std::function<void(const Backend::Result&, const Backend::OpenSessions&)> answer);
    void SetOpen(bool open, int players);
    void End();

    void BeginFrame() override;

private:
    void Announce();

    Backend::AnnounceSessionRequest session_;
    bool isOpen_ = false;
    double announced_ = 0;
};

} // namespace Tovak
