#pragma once

#include "engine/net/NetworkedTable.h"
#include "engine/net/RemoteCall.h"
#include "engine/scene/Event.h"
#include "game/multiplayer/session/NetworkPlayerData.h"

#include <map>

namespace Engine {
class Runner;
}

namespace Tovak {

class GameModeConfig;

// The room of a match: who is in it, in which team, and whether it is full. The server opens it; everybody
// adds himself.
class NetworkSession : public Engine::NetworkBehaviour
{
public:
    using PlayerEntries = std::vector<std::pair<Engine::PlayerRef, NetworkPlayerData>>;

    Engine::Networked<uint8_t> PlayerCount{this, "PlayerCount"}; // of those who have added themselves
    Engine::NetworkedTable<Engine::PlayerRef, NetworkPlayerData, 17> PlayerList{
        this, "PlayerList", &NetworkSession::OnListChanged}; // in the order in which they came
    Engine::Networked<bool> IsFull{this, "IsFull"};          // or declared full
    Engine::Networked<uint8_t> MaxPlayerCount{this, "MaxPlayerCount"};

    Engine::Event<const PlayerEntries&> OnPlayerListUpdated;
    Engine::Event<> OnSessionIsFull;
    Engine::Event<uint8_t, Engine::PlayerRef, bool> OnPlayerCountUpdated; // count, who, whether he joined

    void OnSpawned() override;
    void OnTick() override;

    void AddPlayer(); // the local one; a dedicated server has none
    void SetGameFakeFull() { IsFull = true; }
    void LockSession(bool isLock);

    std::vector<PlayerInfo> GetPlayerInfos() const;
    NetworkPlayerData GetCurrentPlayerData() const; // all zero before he was added
    Engine::PlayerRef CurrentPlayerRef() const;
    // Only on the server, by whom the backend knows them.
    const std::map<Engine::PlayerRef, std::string>& ConnectedPlayerBackendIds() const { return backendIds; }
    const std::map<Engine::PlayerRef, std::string>& ConnectedPlayerTitleIds() const { return titleIds; }

private:
    void Register(Engine::PlayerRef newPlayerRef, std::string displayName, uint16_t rank,
                  std::string backendId, std::string titleId);
    Engine::RemoteCall<Engine::PlayerRef, std::string, uint16_t, std::string, std::string> RPC_AddPlayer{
        this, Engine::Caller::Anyone, &NetworkSession::Register};
    void OnListChanged() { OnPlayerListUpdated(PlayerList.Entries()); }
    void OnPlayerJoined(Engine::Runner& runner, Engine::PlayerRef player);
    void OnPlayerLeft(Engine::Runner& runner, Engine::PlayerRef player);
    void UpdateCount();
    void AssignTeams();

    std::shared_ptr<GameModeConfig> gameModeConfig;
    bool isFullLocal = false; // what this peer has answered to
    std::map<Engine::PlayerRef, std::string> backendIds, titleIds;
};

} // namespace Tovak
