#pragma once

#include "engine/net/PlayerRef.h"
#include "game/campaign/markers/Tracked.h"
#include "game/multiplayer/session/NetworkSession.h"

namespace Engine {
class Template;
}

namespace Tovak {

class PlayerSpawnPoint;

// Gives the players of a match their avatars, and everybody who appears his place.
class NetworkPlayerSpawner : public TrackedWhileEnabled<NetworkPlayerSpawner>
{
public:
    using PlayerObjects = std::map<Engine::PlayerRef, Engine::Ref<Engine::NetworkObject>>;

    PlayerObjects SpawnAllPlayers(Engine::Runner& runner, const NetworkSession::PlayerEntries& players,
                                  int teamCount) const;
    // The first one that is free, of this team unless everybody fights for himself (team count 0). When all
    // are taken somebody has to share. None only where there is none at all.
    PlayerSpawnPoint* GetAvailableSpawnPoint(int team, int teamCount) const;

    const std::vector<Engine::Ref<PlayerSpawnPoint>>& SpawnPoints() const { return spawnPoints; }
    Engine::Vec3 GetWorldPosition() const override { return Engine::Vec3(0); }

    void OnEnabled() override;
    void Describe(Engine::Fields& fields) override;

private:
    PlayerSpawnPoint* Share(int team, int teamCount) const;

    std::shared_ptr<Engine::Template> avatar;
    std::vector<Engine::Ref<PlayerSpawnPoint>> spawnPoints; // in the order in which they are taken
};

} // namespace Tovak
