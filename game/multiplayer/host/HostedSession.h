#pragma once

#include "engine/net/Runner.h"

namespace Tovak {

// Holds a hosted match's session: opens it, and ends the match when nobody is left in it.
class HostedSession : public Engine::Component
{
public:
    static void Begin();
    void OnUpdate() override;

private:
    Engine::Routine Open();

    Engine::Ref<Engine::Runner> runner_;
    bool hadPlayers_ = false;
};

} // namespace Tovak
