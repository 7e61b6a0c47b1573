#pragma once

#include "engine/net/Entrance.h"
#include "engine/net/NetworkInput.h"
#include "engine/net/NetworkObject.h"
#include "engine/net/SimulationBehaviour.h"
#include "engine/net/SpawnKey.h"
#include "engine/scene/Event.h"
#include "engine/scene/Routine.h"

namespace Engine {

class MatchPeer;
class Template;

// How a phone's match goes.
struct RunnerFigures
{
    uint32_t states = 0; // received
    uint64_t stateBytes = 0;
    uint32_t corrections = 0; // how often the server came to another result
    uint32_t ticksAgain = 0;  // that ran again for it
};

// One peer's part in one match: a component of an object made for it and gone with it.
//   const EndReason result = co_await runner.Start(args, entrance);
class Runner : public Component
{
public:
    Runner();
    ~Runner() override;

    // Ends with Ok when the session has taken this peer in, or with the reason why not.
    RoutineOf<EndReason> Start(StartArgs args, std::shared_ptr<Entrance> entrance);
    // Tells ShutDown, despawns everything and destroys the runner's object. A runner whose server has
    // gone does so by itself.
    Routine Shutdown(EndReason reason = EndReason::Ok);
    void End(EndReason reason); // the same, at once

    bool IsRunning() const { return peer_ && !ended_; }
    bool IsServer() const;         // also while it ends
    PlayerRef LocalPlayer() const; // none on a dedicated server

    // The session. The next two are the server's.
    bool IsOpen() const { return open_; }
    bool IsVisible() const { return visible_; }
    void SetOpen(bool open);
    void SetVisible(bool visible);
    void Disconnect(PlayerRef player, EndReason reason = EndReason::Kicked);
    std::vector<PlayerRef> Players() const; // the local one included
    int PlayerCount() const { return static_cast<int>(Players().size()); }
    // On the server: who the player has proved to be when he joined.
    std::string PlayerId(PlayerRef player) const;

    // On the main thread, oldest subscriber first; a handler may unsubscribe.
    Event<NetworkInput&> InputWanted; // once a tick; leave it as it is to give none
    Event<> Connected;
    Event<PlayerRef> PlayerJoined, PlayerLeft;
    Event<EndReason> ShutDown;

    // The tick that runs, or ran last; 0 before the start.
    int32_t Tick() const;
    static constexpr int TickRate = TicksPerSecond;
    static constexpr float TickSeconds = SecondsPerTick;
    bool IsForward() const { return !IsResimulation(); }
    bool IsResimulation() const;                    // the tick ran before, and turned out otherwise
    bool IsRendering() const { return rendering_; } // OnRender runs
    static constexpr float RenderAlpha = 0;         // how far a frame stands behind its tick: they coincide

    // Ticked from now on, until it is destroyed.
    void AddBehaviour(SimulationBehaviour& behaviour);

    // On the server: returns when OnSpawned has run. On a phone: only with a key, and only in a tick that
    // is new; otherwise none. `prepare` sees the object before any of its hooks.
    NetworkObject* Spawn(const Template& what, Vec3 position = Vec3(0), Quat rotation = NoRotation,
                         PlayerRef inputAuthority = {}, SpawnKey key = {},
                         const std::function<void(SceneObject&)>& prepare = {});
    // On the server, or for a predicted object; elsewhere without effect.
    void Despawn(NetworkObject* object);

    // Within a remote call: who made it.
    PlayerRef Sender() const { return sender_; }
    // Which tick a player saw of the objects that aren't his own when he gave the input of this tick.
    int32_t SeenBy(PlayerRef player) const;
    int32_t ShownTick() const; // which one is shown of them here
    RunnerFigures Figures() const;

    void OnDestroyed() override;

private:
    friend class MatchClient;
    friend class MatchPeer;
    friend class MatchServer;
    friend class Network;
    friend class RemoteCallBase;
    friend class RunnerCallBase;

    void Begin(const StartArgs& args, Entrance::Way way);
    bool IsReady() const; // the session has taken it in, and its scenes are there
    void BeginFrame();
    void Render();
    void RunAs(PlayerRef sender, const std::function<void()>& call); // a remote call

    std::shared_ptr<Entrance> entrance_;
    std::shared_ptr<SceneManager> scenes_;
    std::unique_ptr<MatchPeer> peer_;
    std::shared_ptr<EndReason> outcome_ = std::make_shared<EndReason>(EndReason::Ok); // of the start
    std::vector<Ref<SimulationBehaviour>> behaviours_;
    PlayerRef sender_;
    bool open_ = true, visible_ = true, ended_ = false, rendering_ = false;
};

} // namespace Engine
