#pragma once

#include "engine/net/NetworkedArray.h"
#include "engine/scene/Event.h"
#include "game/multiplayer/rules/KillData.h"

#include <map>

namespace Tovak {

// The match's ledger of kills. The server writes it; every peer replays it once, in the order of the kills.
class KillsManager : public Engine::NetworkBehaviour
{
public:
    static KillsManager* Instance(); // the one spawned last

    Engine::Event<const KillData&> OnKillFUN;    // where a kill is reported
    Engine::Event<const KillData&> OnKillRender; // on every peer, between ticks

    // No killer: the arena did it.
    void ReportKill(Engine::PlayerRef killer, Engine::PlayerRef target, WeaponSubType weaponSubType);
    int GetPlayerKillCount(Engine::PlayerRef killer) const; // only the server counts

    void OnSpawned() override;
    void OnRender() override;

private:
    static constexpr uint16_t Kept = 15;

    void Replay(const KillData& kill);

    Engine::NetworkedArray<KillData, Kept> killsBuffer{this, "killsBuffer"};
    Engine::Networked<uint16_t> lastIndex{this, "lastIndex"}; // the number of kills
    uint16_t localIndex = 0;                                  // of those replayed here
    std::map<Engine::PlayerRef, int> killCounts;
};

} // namespace Tovak
