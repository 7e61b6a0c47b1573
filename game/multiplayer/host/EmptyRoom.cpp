#include "engine/content/EnumNames.h"
#include "engine/log/Log.h"
#include "engine/net/Runner.h"
#include "engine/scene/World.h"
#include "game/multiplayer/host/HostedMatch.h"
#include "game/online/MatchEntrance.h"

#include <set>

namespace Tovak {

using namespace Engine;

namespace {

constexpr double LongestEmptiness = 60; // seconds until the last player comes, while nobody is there

// A session in which nothing is played, to try out a match server.
class EmptyRoom : public Component
{
public:
    void OnStart() override { StartRoutine(Open()); }
    void OnUpdate() override;

private:
    Routine Open();

    Ref<Runner> runner_;
    std::set<std::string> came_; // players' ids
};

const RegisterHostedMode emptyRoom("EmptyRoom", [](HostedMatch&) {
    World::Get().AddObject("Session").AddComponent<EmptyRoom>();
});

Routine EmptyRoom::Open()
{
    HostedMatch& match = *HostedMatch::Current();
    StartArgs args;
    args.mode = StartMode::Server;
    args.sessionName = match.SessionName();
    args.playerCount = static_cast<int>(match.PlayerIds().size());
    SceneObject& object = GetWorld().AddObject("Runner");
    runner_ = object.AddComponent<Runner>();
    runner_->PlayerJoined.Add(this, [this](PlayerRef player) { came_.insert(runner_->PlayerId(player)); });
    const auto entrance = std::make_shared<MatchEntrance>();
    entrance->ExpectOnly(match.PlayerIds());
    const EndReason result = co_await runner_->Start(args, entrance);
    if (result == EndReason::Ok) {
        Log::Info("Open as " + match.SessionName());
        match.SetOpen();
        co_return;
    }
    Log::Error("The session can't be opened: " + std::string(NameOf(result)));
    match.End();
}

void EmptyRoom::OnUpdate()
{
    if (runner_ && runner_->PlayerCount() > 0)
        return;
    const bool isTooLate = GetWorld().GetTime().Real() > LongestEmptiness;
    if (isTooLate || came_.size() == HostedMatch::Current()->PlayerIds().size())
        HostedMatch::Current()->End();
}

} // namespace

} // namespace Tovak
