#include "game/multiplayer/host/HostedSession.h"

#include "engine/content/EnumNames.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/multiplayer/host/HostedMatch.h"
#include "game/multiplayer/host/MatchFlow.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/online/MatchEntrance.h"

using namespace Engine;

namespace Tovak {

namespace {
constexpr float LongestWait = 20; // seconds, for those who don't come
}

void HostedSession::Begin(std::shared_ptr<GameModeConfig> mode)
{
    HostedMatch& match = *HostedMatch::Current();
    const auto players = static_cast<int>(match.PlayerIds().size());
    mode->OverrideMinMaxPlayerValues(0, players); // a group may be smaller than the mode allows
    const auto entrance = [ids = match.PlayerIds()]() -> std::shared_ptr<Entrance> {
        auto made = std::make_shared<MatchEntrance>();
        made->ExpectOnly(ids);
        return made;
    };
    const auto started = [&match](EndReason result) {
        if (result != EndReason::Ok)
            return Log::Error("The session can't be opened: " + std::string(NameOf(result)));
        Log::Info("Open as " + match.SessionName());
        match.SetOpen();
    };
    auto& session = World::Get().AddObject("Session").AddComponent<HostedSession>();
    session.Object().Persist();
    session.flow_ = MatchFlow::Begin(std::move(mode),
                                     {.mode = StartMode::Server,
                                      .sessionName = match.SessionName(),
                                      .playerCount = players,
                                      .noAuth = true},
                                     LongestWait, entrance, started);
}

void HostedSession::OnUpdate()
{
    HostedMatch& match = *HostedMatch::Current();
    const Runner* runner = MultiplayerManager::Instance()->GetRunner();
    const auto here = runner ? runner->Players() : std::vector<PlayerRef>();
    seen_.insert(here.begin(), here.end());
    const bool isWaiting =
        flow_->State() == MultiplayerStateType::IN_ROOM_WAITING && seen_.size() < match.PlayerIds().size();
    if (flow_->IsOver() || (here.empty() && !isWaiting))
        match.End();
}

} // namespace Tovak
