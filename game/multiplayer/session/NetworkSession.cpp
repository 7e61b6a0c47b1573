/*
 * Keeps the players of a match in a networked list and derives count, fullness and teams from it.
 * AddPlayer sends a peer's own data by remote call to Register, which checks it, writes the list
 * and sets IsFull at the limit. OnTick on each peer notices that change, raises the events for a
 * full room and locks the session. On the server it first deals out the teams, in list order.
 */
#include "game/multiplayer/session/NetworkSession.h"

#include "engine/log/Log.h"
#include "engine/net/Runner.h"
#include "game/core/ServiceProvider.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/search/IRankService.h"
#include "game/multiplayer/search/RankData.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/multiplayer/session/NetworkEventsDispatcher.h"
#include "game/online/account/IAuthService.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkSession> registration("NetworkSession");

// Without a rank service, or without data for this ladder, the player still registers, as
// Unranked.
uint16_t OwnRank(RankName ladder)
{
    auto* ranks = ServiceProvider::FindService<IRankService>();
    const RankData* data = ranks ? ranks->GetRankData(ladder) : nullptr;
    return data ? static_cast<uint16_t>(data->CurrentPlayerEntry().Value) : NetworkPlayerData::Unranked;
}

} // namespace

void NetworkSession::OnSpawned()
{
    // The manager, its chosen game mode and the dispatcher have to exist before the session
    // spawns, since they are used unchecked. The limit is written by the server; other peers read
    // the networked value.
    MultiplayerManager& manager = *MultiplayerManager::Instance();
    gameModeConfig = manager.CurrentGameModeConfig;
    if (HasStateAuthority()) {
        MaxPlayerCount = static_cast<uint8_t>(gameModeConfig->MaxPlayers);
        Log::Info("SEssion Spawned confing " + gameModeConfig->Name() + " max players-> " +
                  std::to_string(MaxPlayerCount));
    }
    manager.SetNetworkSession(*this);
    NetworkEventsDispatcher& events = *NetworkEventsDispatcher::Instance();
    events.OnPlayerJoinedEvent.Add(this, &NetworkSession::OnPlayerJoined);
    events.OnPlayerLeftEvent.Add(this, &NetworkSession::OnPlayerLeft);
}

// Coming and going

void NetworkSession::AddPlayer()
{
    const PlayerRef self = CurrentPlayerRef();
    if (!self)
        return;
    // Without an account service the text of the player's reference serves as his name, and both
    // ids go out empty, which Register takes as not given.
    const auto* account = ServiceProvider::FindService<IAuthService>();
    RPC_AddPlayer(self, account ? account->GetUserName() : self.Text(), OwnRank(gameModeConfig->RankName),
                  account ? account->GetUserUID() : std::string(),
                  account ? account->GetEntityKey().id : std::string());
}

void NetworkSession::Register(PlayerRef newPlayerRef, std::string displayName, uint16_t rank,
                              std::string backendId, std::string titleId)
{
    Runner& runner = GetRunner();
    const PlayerRef player = runner.Sender();
    // A peer can register nobody but itself: the player named in the call has to be its sender.
    if (newPlayerRef != player)
        return;
    NetworkPlayerData data{displayName, 0, rank};
    Log::Info("Add player RPC " + data.UserName.Text() + " rank " + std::to_string(rank) + " pl " +
              player.Text());
    // The ids are compared when both are there, since AddPlayer sends an empty one without an
    // account. Newcomers are turned away once there are avatars, while a known player may register
    // again.
    const auto known = PlayerList.Find(player);
    const std::string proven = runner.PlayerId(player);
    const bool isOther = !backendId.empty() && !proven.empty() && backendId != proven;
    const bool isTooLate = !known && !MultiplayerManager::Instance()->PlayerObjects.empty();
    if (isOther || isTooLate) {
        Log::Warning(player.Text() + (isOther ? " claims to be somebody else" : " comes too late"));
        return runner.Disconnect(player);
    }

    if (!backendId.empty()) {
        backendIds.emplace(player, backendId);
        titleIds.emplace(player, titleId);
    }
    // Taken before the entry is written, so it is the newcomer's place in the list: with three
    // players there he gets GetTeam(3), as AssignTeams would give the fourth. Until the room is
    // full his team stays 0.
    const size_t number = PlayerList.Size();
    if (known)
        data.Team = known->Team;
    else if (isFullLocal)
        data.Team = gameModeConfig->GetTeam(static_cast<int>(number));
    PlayerList.Set(player, data);
    UpdateCount();
    if (PlayerCount >= MaxPlayerCount)
        IsFull = true;
    Log::Info("On player joinned RPC " + player.Text() + " total " + std::to_string(PlayerCount));
    // Registering again refreshes the entry, but is not announced as another arrival.
    if (!known)
        OnPlayerCountUpdated(PlayerCount, player, true);
}

void NetworkSession::UpdateCount()
{
    PlayerCount = static_cast<uint8_t>(std::min<size_t>(PlayerList.Size(), MaxPlayerCount));
}

// Other phones hear of the line before the new count reaches them.
void NetworkSession::OnPlayerJoined(Runner&, PlayerRef player)
{
    // On the server a connection alone does not count: Register announces the player once he has
    // added himself.
    if (HasStateAuthority())
        return Log::Info("On player joinned " + player.Text());
    // Foretells the server's count. With 3 of 4 players it tells 4, and with 4 it stays at 4.
    const int count = std::min<int>(MaxPlayerCount, PlayerCount + 1);
    OnPlayerCountUpdated(static_cast<uint8_t>(count), player, true);
}

void NetworkSession::OnPlayerLeft(Runner&, PlayerRef player)
{
    if (!HasStateAuthority()) {
        // The subtraction is done in int, so a count of 0 becomes -1 and is clamped to 0 instead
        // of wrapping to 255.
        const int count = std::clamp(PlayerCount - 1, 0, int{MaxPlayerCount});
        return OnPlayerCountUpdated(static_cast<uint8_t>(count), player, false);
    }
    PlayerList.Remove(player);
    // Counted anew from the list, so the number follows who has registered and not who is
    // connected.
    UpdateCount();
    OnPlayerCountUpdated(PlayerCount, player, false);
    backendIds.erase(player);
    titleIds.erase(player);
    Log::Info("On player left " + player.Text() + " total " + std::to_string(PlayerCount));
}

// The full room

void NetworkSession::OnTick()
{
    if (IsFull == isFullLocal)
        return;
    // Has to come before the events, so that the list handed out below already holds the teams.
    if (HasStateAuthority())
        AssignTeams();
    Log::Info("On FUll event");
    // From here on the change counts as answered, also for Register, which now gives newcomers a
    // team at once.
    isFullLocal = IsFull;
    OnPlayerListUpdated(PlayerList.Entries());
    OnSessionIsFull();
    LockSession(true);
}

void NetworkSession::AssignTeams()
{
    int number = 0;
    // The loop works on copies, so a new team reaches the table only through Set.
    for (auto [player, data] : PlayerList.Entries()) {
        data.Team = gameModeConfig->GetTeam(number++);
        PlayerList.Set(player, data);
    }
}

void NetworkSession::LockSession(bool isLock)
{
    GetRunner().SetOpen(!isLock); // without effect on a client
    GetRunner().SetVisible(!isLock);
}

// For screens

std::vector<PlayerInfo> NetworkSession::GetPlayerInfos() const
{
    std::vector<PlayerInfo> infos;
    // The networked rank is unsigned and marks a missing one with 65535; screens get -1 for it.
    for (const auto& [player, data] : PlayerList.Entries())
        infos.push_back({data.UserName,
                         data.Rank == NetworkPlayerData::Unranked ? -1 : data.Rank,
                         {},
                         data.Team,
                         player == CurrentPlayerRef()});
    return infos;
}

NetworkPlayerData NetworkSession::GetCurrentPlayerData() const
{
    return PlayerList.Find(CurrentPlayerRef()).value_or(NetworkPlayerData());
}

PlayerRef NetworkSession::CurrentPlayerRef() const
{
    return GetRunner().LocalPlayer();
}

} // namespace Tovak
