#pragma once

#include "engine/net/match/CallBatch.h"
#include "engine/net/match/InputQueue.h"
#include "engine/net/match/MatchPeer.h"
#include "engine/net/match/TickPace.h"
#include "engine/net/state/ReceivedStates.h"

#include <array>

namespace Engine {

// A player's phone. It lives at two times: its own objects run ahead of the server, so that they obey at
// once, and are corrected where the server came to another result. All others are shown a little in the
// past, where what happened is known: each of their ticks runs once and in order.
class MatchClient : public MatchPeer
{
public:
    MatchClient(Runner& runner, std::unique_ptr<NetworkLine> line, std::vector<uint8_t> introduction);

    bool IsServer() const override { return false; }
    bool IsWelcome() const override { return localPlayer_ && received_.Newest(); }
    void BeginFrame() override;
    void EndAll(EndReason reason) override;
    int32_t TickOf(const NetworkObject& object) const override;
    std::vector<PlayerRef> Players() const override { return players_; }
    NetworkInput InputOf(PlayerRef player) const override;
    int32_t SeenBy(PlayerRef) const override { return InputAt(tick_).seen; }
    int32_t ShownTick() const override { return shown_; }
    NetworkObject* Spawn(const Template& what, Place place, PlayerRef owner, uint32_t key,
                         const Prepare& prepare) override;
    void Despawn(NetworkObject& object) override;
    void Forget(NetworkObject& object) override;
    bool FindShown(const NetworkObject& object, ShownWords& shown) const override;
    bool CanReach(PlayerRef player) const override { return !player; }
    void Send(PlayerRef player, const std::vector<uint8_t>& call) override;
    RunnerFigures Figures() const override { return figures_; }

private:
    void Receive();
    void Take(const LineEvent& event);
    void TakeCalls(std::span<const uint8_t> message);
    void TakeState(std::span<const uint8_t> message);

    // The others' time
    void Watch();
    void RunCallsUntil(int32_t tick);
    void Show(const MatchState& state);
    void TellWhoLeft(const MatchState& state);
    void TellWhoCame(const MatchState& state);

    // The own time
    void Follow(const MatchState& state);
    void RaiseOwn(const MatchState& state);
    void Correct(const MatchState& state);
    void FailUnconfirmed(const MatchState& state);
    void RunTick(const std::vector<NetworkObject*>& objects);
    void RunOwnTicks(int ticks);
    void SendInputs();
    const TickInput& InputAt(int32_t tick) const
    {
        return inputs_[static_cast<size_t>(tick) % inputs_.size()];
    }
    bool IsOwn(const ObjectRow& row) const;
    std::vector<NetworkObject*> Predicted() const;
    std::vector<NetworkObject*> Standing() const override; // with those that wait to be confirmed

    NetworkObject* Raise(size_t number, const ObjectRow& row, const MatchState& state);
    NetworkObject* Adopt(size_t number, const ObjectRow& row, const MatchState& state);
    void Lower(size_t number);

    // What this phone knows of a row. An object that has gone here isn't raised again.
    struct Slot
    {
        uint16_t generation = 0; // 0: free
        int32_t since = 0;       // older states say nothing about it
        uint16_t page = 0;       // its words stay there, whatever later rows claim
    };
    static bool Fits(const NetworkObject& object, const ObjectRow& row);
    const uint32_t* WordsOf(const NetworkObject& object, const MatchState& state) const;

    ReceivedStates received_;
    std::vector<uint8_t> introduction_;
    uint32_t server_ = 0; // the line's end
    std::vector<Slot> slots_ = std::vector<Slot>(MatchState::Objects);
    std::vector<NetworkObject*> unconfirmed_;
    std::vector<std::vector<uint8_t>> calls_; // not due yet
    CallBatch unsent_;
    std::vector<PlayerRef> players_;
    std::vector<uint32_t> comings_ = std::vector<uint32_t>(MatchState::Places);

    int32_t shown_ = 0;     // the others' tick
    int32_t seen_ = 0;      // and that of the last frame, which the player reacts to
    int32_t lastShown_ = 0; // the newest state among what is shown
    int32_t followed_ = 0;  // the newest state that the own objects were compared with
    WatchPace watchPace_;
    InputPace inputPace_;
    std::array<TickInput, NetworkObject::Remembered> inputs_;
    uint32_t frames_ = 0;
    RunnerFigures figures_;
};

} // namespace Engine
