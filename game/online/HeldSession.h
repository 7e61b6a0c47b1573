#pragma once

#include "backend/MatchRequests.h"
#include "engine/scene/System.h"

namespace Tovak {

// The match that this player holds for others. They find it through the backend while it is open.
class HeldSession : public Engine::System
{
public:
    void Hold(Backend::AnnounceSessionRequest session);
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
