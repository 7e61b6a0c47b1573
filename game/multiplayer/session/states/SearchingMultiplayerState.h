/*
 * Declares the state that checks whether the player may play online and then joins or starts a
 * match. Its flags collect answers that may come in any order, and searchNumber with isActive
 * decides which answers still count.
 */
#pragma once

#include "game/multiplayer/search/BackendTicketStatus.h"
#include "game/multiplayer/session/states/MultiplayerState.h"

#include <optional>

namespace Tovak {

struct BanData;
struct RemoteGameConfig;

// Asks whether the player may play online, and then looks for a match.
class SearchingMultiplayerState : public MultiplayerState
{
public:
    SearchingMultiplayerState(MultiplayerManager& manager, MultiplayerStateMachine& stateMachine);

    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;

private:
    // An answer that only counts for the search that asked.
    template <class Callback> auto OfThisSearch(Callback callback)
    {
        // The number is copied when the question is asked and compared when the answer comes, so
        // leaving or searching again makes older callbacks do nothing. The state itself is held by
        // plain pointer and must outlive them.
        return [this, search = searchNumber, callback = std::move(callback)](const auto&... args) {
            if (isActive && search == searchNumber)
                callback(args...);
        };
    }

    void AskWhetherAllowed();
    void OnRankUpdated();
    void OnGameConfigUpdated(int code, const RemoteGameConfig& config);
    void OnBanDataUpdated(int code, const std::optional<BanData>& data);
    void OnRealtimeAuthValue(const std::optional<AuthenticationValues>& value, int code);
    void OnTickedPollingStatus(BackendTicketStatus status);
    void OnMatchFound(const std::string& sessionName);
    void OnMatchError(const std::string& error);
    void StartGame(Engine::StartMode mode, const std::string& sessionName);
    void OnStartGameCompleted(bool success, Engine::EndReason reason);
    void OnManualShutDownInitiatedHandler();
    void OnManualShutDownFinishedHandler();
    void GiveUp(IMatchScreens::Failure failure);

    const bool useBackendMatchmaking;
    std::shared_ptr<GameModeConfig> gameModeConfig;
    // Null until the token has come, which also holds back the start.
    std::shared_ptr<const AuthenticationValues> authValues;
    int searchNumber = 0;
    bool isActive = false, isShuttingDown = false;
    // Each is cleared on entry, and all must be true before the match is started.
    bool rankUpdated = false, banDataUpdated = false, gameConfigUpdated = false;
    bool startSequenceFinished = false, waitingServer = false;
};

} // namespace Tovak
