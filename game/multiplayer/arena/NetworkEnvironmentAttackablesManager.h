#pragma once

#include "engine/net/SimulationBehaviour.h"
#include "game/core/IResetable.h"
#include "game/items/WeaponSubType.h"
#include "game/multiplayer/session/INetworkRunnerDependant.h"

#include <cstdint>
#include <map>

namespace Tovak {

class EnvironmentAttackable;

// The props of an arena that can break, by their numbers: what broke on the server breaks everywhere.
class NetworkEnvironmentAttackablesManager : public Engine::SimulationBehaviour,
                                             public INetworkRunnerDependant,
                                             public IResetable
{
public:
    static NetworkEnvironmentAttackablesManager* Instance(); // the last one created

    bool IsServer() const;
    bool IsSeen() const; // by somebody here
    void Register(EnvironmentAttackable& prop);
    // On the server; `killer` is a player's reference, 0 is nobody.
    void KillEnvironmentAttackable(uint16_t guid, int killer, WeaponSubType weaponSubType, float dirX,
                                   float dirZ);

    void SetNetworkRunner(Engine::Runner& runner) override;
    void _Reset() override { attackables.clear(); }
    void OnCreated() override;

private:
    friend struct PropKills;
    void Break(uint16_t guid, Engine::Vec3 direction);

    Engine::Ref<Engine::Runner> runner;
    std::map<uint16_t, Engine::Ref<EnvironmentAttackable>> attackables;
};

} // namespace Tovak
