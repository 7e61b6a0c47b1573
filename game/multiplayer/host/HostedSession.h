#pragma once

#include "engine/net/PlayerRef.h"
#include "engine/scene/Component.h"

#include <memory>
#include <set>

namespace Tovak {

class GameModeConfig;
class MatchFlow;

// A hosted match: plays a mode with the players who were sent here, and ends with them.
class HostedSession : public Engine::Component
{
public:
    static void Begin(std::shared_ptr<GameModeConfig> mode);
    void OnUpdate() override;

private:
    Engine::Ref<MatchFlow> flow_;
    std::set<Engine::PlayerRef> seen_; // who has come, though he may have left
};

} // namespace Tovak
