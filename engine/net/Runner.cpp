#include "engine/net/Runner.h"

#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/net/Network.h"
#include "engine/net/SceneManager.h"
#include "engine/net/line/SlowLine.h"
#include "engine/net/match/MatchClient.h"
#include "engine/net/match/MatchServer.h"
#include "engine/scene/World.h"

#include <algorithm>

namespace Engine {

namespace {

constexpr double LongestStart = 15; // seconds

const RegisterComponent<Runner> runner("Runner");
const RegisterComponent<NetworkObject> object("NetworkObject");

} // namespace

Runner::Runner() = default;
Runner::~Runner() = default;

RoutineOf<EndReason> Runner::Start(StartArgs args, std::shared_ptr<Entrance> entrance)
{
    if (peer_ || ended_)
        throw std::logic_error("a runner was started for a second time");
    const Ref<Runner> self(*this); // it may be shut down meanwhile
    const std::shared_ptr<EndReason> outcome = outcome_;
    entrance_ = std::move(entrance);

    const auto way = std::make_shared<std::optional<Entrance::Way>>();
    entrance_->Open(args, [way](Entrance::Way found) { *way = std::move(found); });
    const std::function<bool()> isOpen = [self, way] { return !self || way->has_value(); };
    if (!isOpen())
        co_await Until(isOpen);
    if (!self)
        co_return *outcome;
    if ((*way)->reason != EndReason::Ok)
        co_return (*way)->reason;
    Begin(args, std::move(**way));

    const double latest = GetWorld().GetTime().Real() + LongestStart;
    const std::function<bool()> isOver = [self, latest] {
        return !self || self->IsReady() || self->GetWorld().GetTime().Real() > latest;
    };
    if (!isOver())
        co_await Until(isOver);
    if (self && !IsReady())
        End(EndReason::Timeout);
    co_return *outcome;
}

bool Runner::IsReady() const
{
    return peer_->IsWelcome() && (!scenes_ || scenes_->IsReady(*this));
}

void Runner::Begin(const StartArgs& args, Entrance::Way way)
{
    scenes_ = args.scenes;
    if (scenes_)
        scenes_->Initialize(*this);
    GetWorld().System<Network>().Add(*this);
    if (!way.isServer) {
        if (const auto& conditions = GetWorld().System<LineConditions>(); conditions.isSimulated)
            way.line = std::make_unique<SlowLine>(std::move(way.line), conditions);
        peer_ = std::make_unique<MatchClient>(*this, std::move(way.line), entrance_->Introduction(args));
        return;
    }
    const bool hosts = args.mode != StartMode::Server;
    peer_ = std::make_unique<MatchServer>(*this, std::move(way.line), args.playerCount, hosts);
    peer_->OnSessionChanged();
    if (hosts)
        PlayerJoined(LocalPlayer());
}

Routine Runner::Shutdown(EndReason reason)
{
    End(reason);
    co_await NextFrame();
}

void Runner::End(EndReason reason)
{
    if (std::exchange(ended_, true))
        return;
    *outcome_ = reason == EndReason::Ok ? EndReason::Cancelled : reason;
    ShutDown(reason);
    if (peer_)
        peer_->EndAll(reason);
    if (scenes_)
        scenes_->Shutdown(*this);
    Object().Destroy();
}

void Runner::OnDestroyed()
{
    End(EndReason::Ok);
}

// The session

bool Runner::IsServer() const
{
    return peer_ && peer_->IsServer();
}

PlayerRef Runner::LocalPlayer() const
{
    return peer_ ? peer_->LocalPlayer() : PlayerRef();
}

std::vector<PlayerRef> Runner::Players() const
{
    return IsRunning() ? peer_->Players() : std::vector<PlayerRef>();
}

std::string Runner::PlayerId(PlayerRef player) const
{
    return IsRunning() ? peer_->PlayerId(player) : std::string();
}

void Runner::SetOpen(bool open)
{
    if (IsRunning() && IsServer() && std::exchange(open_, open) != open)
        peer_->OnSessionChanged();
}

void Runner::SetVisible(bool visible)
{
    if (IsRunning() && IsServer() && std::exchange(visible_, visible) != visible)
        peer_->OnSessionChanged();
}

void Runner::Disconnect(PlayerRef player, EndReason reason)
{
    if (IsRunning())
        peer_->Disconnect(player, reason);
}

// Ticks

int32_t Runner::Tick() const
{
    return peer_ ? peer_->Tick() : 0;
}

bool Runner::IsResimulation() const
{
    return peer_ && peer_->IsResimulation();
}

int32_t Runner::SeenBy(PlayerRef player) const
{
    return peer_ ? peer_->SeenBy(player) : 0;
}

int32_t Runner::ShownTick() const
{
    return peer_ ? peer_->ShownTick() : 0;
}

RunnerFigures Runner::Figures() const
{
    return peer_ ? peer_->Figures() : RunnerFigures();
}

void Runner::AddBehaviour(SimulationBehaviour& behaviour)
{
    std::erase_if(behaviours_, [&behaviour](const auto& known) { return !known || known == &behaviour; });
    behaviours_.push_back(behaviour);
}

void Runner::BeginFrame()
{
    if (IsRunning())
        peer_->BeginFrame();
}

void Runner::Render()
{
    if (!IsRunning())
        return;
    rendering_ = true;
    peer_->Render();
    rendering_ = false;
}

void Runner::RunAs(PlayerRef sender, const std::function<void()>& call)
{
    const PlayerRef before = std::exchange(sender_, sender);
    try {
        call();
    } catch (...) {
        Log::Failure("a remote call", std::current_exception());
    }
    sender_ = before;
}

// Objects

NetworkObject* Runner::Spawn(const Template& what, Vec3 position, Quat rotation, PlayerRef inputAuthority,
                             SpawnKey key, const std::function<void(SceneObject&)>& prepare)
{
    return IsRunning() ? peer_->Spawn(what, {position, rotation}, inputAuthority, key.value, prepare)
                       : nullptr;
}

void Runner::Despawn(NetworkObject* object)
{
    if (object && IsRunning())
        peer_->Despawn(*object);
}

} // namespace Engine
