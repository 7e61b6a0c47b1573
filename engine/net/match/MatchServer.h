#pragma once

#include "engine/net/match/MatchPeer.h"
#include "engine/net/match/Roster.h"
#include "engine/net/state/StateHistory.h"

namespace Engine {

// The side that decides: runs every tick once, and tells all players what came of it.
class MatchServer : public MatchPeer
{
public:
    // `hosts`: a player of its own takes part.
    MatchServer(Runner& runner, std::unique_ptr<NetworkLine> line, int playerCount, bool hosts);

    bool IsServer() const override { return true; }
    void BeginFrame() override;
    void EndAll(EndReason reason) override;
    int32_t TickOf(const NetworkObject&) const override { return tick_; }
    std::vector<PlayerRef> Players() const override { return state_.Players(); }
    std::string PlayerId(PlayerRef player) const override;
    void Disconnect(PlayerRef player, EndReason reason) override;
    NetworkInput InputOf(PlayerRef player) const override;
    int32_t SeenBy(PlayerRef player) const override;
    NetworkObject* Spawn(const Template& what, Place place, PlayerRef owner, uint32_t key,
                         const Prepare& prepare) override;
    void OnSessionChanged() override { roster_.TellSession(); }
    void Despawn(NetworkObject& object) override;
    void Forget(NetworkObject& object) override;
    int32_t TickForCalls() const override { return settled_ + 1; }
    bool CanReach(PlayerRef player) const override;
    void Send(PlayerRef player, const std::vector<uint8_t>& call) override;

private:
    void RunTick();
    void SendStates();
    bool Allot(const NetworkObject& object, ObjectRow& row, size_t& number);
    void Free(const NetworkObject& object);

    MatchState state_;
    int32_t settled_ = 0; // the last tick whose state doesn't change any more
    StateHistory history_;
    Roster roster_;
    size_t usedPages_ = MatchState::FirstPage;
    std::vector<int32_t> rowFreedAt_;
    std::vector<bool> pageTaken_;
    NetworkInput ownInput_;
};

} // namespace Engine
