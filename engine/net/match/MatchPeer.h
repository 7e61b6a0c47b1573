#pragma once

#include "engine/net/CallStream.h"
#include "engine/net/Runner.h"
#include "engine/net/state/MatchState.h"
#include "engine/scene/Pause.h"

#include <unordered_map>

namespace Engine {

enum class MessageKind : uint8_t
{
    Introduction, // a client's first words
    Welcome,      // which player it is
    State,
    Inputs,
    Calls, // made in one frame
};

// One side of a running match: the objects that stand there and the steps that they take.
class MatchPeer
{
public:
    MatchPeer(Runner& runner, std::unique_ptr<NetworkLine> line);
    virtual ~MatchPeer() = default;
    MatchPeer(const MatchPeer&) = delete;

    Runner& GetRunner() const { return runner_; }
    PlayerRef LocalPlayer() const { return localPlayer_; }
    virtual bool IsServer() const = 0;
    virtual bool IsWelcome() const { return true; } // the session has taken this peer in

    virtual void BeginFrame() = 0;
    void Render();
    virtual void EndAll(EndReason reason); // despawns what there is, and hangs up

    int32_t Tick() const { return tick_; }
    virtual int32_t TickOf(const NetworkObject& object) const = 0;
    bool IsResimulation() const { return again_; }
    virtual std::vector<PlayerRef> Players() const = 0;
    virtual std::string PlayerId(PlayerRef) const { return {}; }
    virtual void Disconnect(PlayerRef, EndReason) {}
    virtual void OnSessionChanged() {}
    Entrance& GetEntrance() const { return *runner_.entrance_; }

    virtual RunnerFigures Figures() const { return {}; }

    virtual NetworkInput InputOf(PlayerRef player) const = 0;
    virtual int32_t SeenBy(PlayerRef player) const = 0;
    virtual int32_t ShownTick() const { return tick_; }

    struct Place
    {
        Vec3 position{0};
        Quat rotation = NoRotation;
    };
    using Prepare = std::function<void(SceneObject&)>;
    virtual NetworkObject* Spawn(const Template& what, Place place, PlayerRef owner, uint32_t key,
                                 const Prepare& prepare) = 0;
    virtual void Despawn(NetworkObject& object) = 0;
    virtual void Forget(NetworkObject& object) = 0; // it was destroyed without being despawned

    // Received words on both sides of what is shown; none where the object is simulated.
    virtual bool FindShown(const NetworkObject&, ShownWords&) const { return false; }

    // Calls. Player 0 is the server.
    // False for one that makes no sense, or that the sender may not make.
    bool TakeCall(std::span<const uint8_t> call, PlayerRef sender);
    virtual bool CanReach(PlayerRef player) const = 0;
    virtual void Send(PlayerRef player, const std::vector<uint8_t>& call) = 0;
    virtual int32_t TickForCalls() const { return tick_; } // of the state that holds what is known now
    std::vector<uint8_t> BeginCall(uint32_t runnerCall) const;
    std::vector<uint8_t> BeginCall(const NetworkObject& object, size_t behaviour, uint8_t which) const;

protected:
    bool RunCall(std::span<const uint8_t> call, PlayerRef sender);
    // Makes the object, without a life in the match yet.
    NetworkObject* Make(const Template& what, const Place& place, const Prepare& prepare);
    std::shared_ptr<const Template> FindTemplate(uint32_t hash);
    static uint32_t HashOf(const Template& what);

    void SetObject(size_t row, NetworkObject* object);                // or none
    std::vector<NetworkObject*> Objects() const { return standing_; } // may come and go meanwhile
    virtual std::vector<NetworkObject*> Standing() const { return Objects(); }
    void EndTicks();
    void TellChanges();
    NetworkInput AskForInput();
    template <class Call> void ForBehaviours(const char* what, Call call);

    Runner& runner_;
    const NoPause running_;
    std::unique_ptr<NetworkLine> line_;
    PlayerRef localPlayer_;
    int32_t tick_ = 0;
    bool again_ = false;
    std::vector<NetworkObject*> objects_;  // by row; none where there is none
    std::vector<NetworkObject*> standing_; // those that have a row, in its order
    std::unordered_map<uint32_t, std::weak_ptr<const Template>> templates_;
};

void LogBehaviourFailure(const Component& component, const char* what);

// What a behaviour throws is logged with its origin, and the tick goes on.
template <class Call> void RunGuarded(const Component& component, const char* what, Call call)
{
    try {
        call();
    } catch (...) {
        LogBehaviourFailure(component, what);
    }
}

template <class Call> void MatchPeer::ForBehaviours(const char* what, Call call)
{
    const auto behaviours = runner_.behaviours_; // one of them may add or remove others
    for (const auto& behaviour : behaviours)
        if (behaviour && behaviour->IsActiveAndEnabled() && runner_.IsRunning())
            RunGuarded(*behaviour, what, [&] { std::invoke(call, *behaviour); });
}

} // namespace Engine
