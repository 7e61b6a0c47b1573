#pragma once

#include "engine/net/NetworkBehaviour.h"
#include "engine/scene/Ref.h"

#include <span>

namespace Engine {

class MatchPeer;
struct ObjectRow;

// Stands on the root of every template that a match spawns. Its NetworkBehaviours are those of the whole
// tree; one that is removed later leaves its place to nobody, so that the others stay where they are.
class NetworkObject : public Component
{
public:
    bool IsValid() const { return peer_ != nullptr; } // between spawn and despawn
    Runner& GetRunner() const;
    PlayerRef InputAuthority() const { return owner_; }
    bool HasStateAuthority() const;
    bool HasInputAuthority() const;
    bool IsProxy() const;

    // Spawned here ahead of the server, which has not confirmed it yet.
    bool IsPredictedSpawn() const { return unconfirmed_; }
    // This phone runs the object's ticks ahead of the server although it belongs to nobody: its player's
    // own grenade. Without effect on the server.
    void Predict();
    // Its ticks run here, not only their result is shown.
    bool IsSimulated() const { return HasStateAuthority() || predicted_ || unconfirmed_; }

    int32_t Tick() const;
    std::span<const uint32_t> Words() const { return {words_, wordCount_}; } // all its properties

    void OnDestroyed() override;

private:
    friend class MatchPeer;
    friend class MatchServer;
    friend class MatchClient;
    friend class NetworkBehaviour;
    friend class RemoteCallBase;

    size_t PlaceOf(const NetworkBehaviour& behaviour) const; // in the order of the words
    void Gather();                                           // its behaviours, and how many words they take
    void Bind(MatchPeer& peer, const ObjectRow& row, size_t number, uint32_t* words);
    void Spawned();
    void BeforeTicks();
    void RunTick();
    void AfterTicks();
    bool TellChanges(); // false when there was none
    void Render();
    void Confirmed();
    void Failed();
    void End();
    // False when it makes no sense, or the sender may not make it.
    bool TakeCall(size_t behaviour, size_t call, CallReader& arguments, PlayerRef sender);
    template <class Call> void ForEach(const char* what, Call call);

    // What this phone made of the last ticks, to compare the server's answer with.
    static constexpr int32_t Remembered = 64;
    void Remember(int32_t tick);
    bool Remembers(int32_t tick, const uint32_t* words) const;
    void ReturnTo(int32_t tick, const uint32_t* words);
    template <class Call> void ForRolledBack(Call call) const;

    MatchPeer* peer_ = nullptr;
    PlayerRef owner_;
    size_t number_ = 0; // of its row
    uint16_t generation_ = 0;
    uint32_t templateHash_ = 0, key_ = 0;
    bool predicted_ = false, unconfirmed_ = false;
    int32_t spawnTick_ = 0;                         // its own first tick is the next one
    std::vector<Ref<NetworkBehaviour>> behaviours_; // in the order of their words
    std::vector<size_t> ends_;                      // behind the words of each
    std::vector<Ref<NetworkBehaviour>> inTickOrder_;
    uint32_t* words_ = nullptr;
    size_t wordCount_ = 0, rolledBackSize_ = 0;
    std::vector<uint32_t> own_;  // where the words are on a client
    std::vector<uint32_t> told_; // the values that the callbacks know
    struct Moment
    {
        int32_t tick = 0;
        std::vector<uint32_t> words;
        std::vector<uint8_t> rolledBack;
    };
    std::vector<Moment> past_;
};

} // namespace Engine
