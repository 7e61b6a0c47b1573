#pragma once

#include "game/core/Singleton.h"
#include "game/multiplayer/search/BackendTicketStatus.h"

#include <deque>
#include <functional>
#include <memory>
#include <optional>

namespace Backend {
struct MatchServer;
struct MatchTicketState;
struct RegionLatencies;
struct Result;
} // namespace Backend

namespace Tovak {

class GameModeConfig;

// Finds a match: files a ticket at the backend, with how far its regions are and how well the player
// ranks, and asks about it until a server waits for him. One ticket after the other, and never too often.
class BackendMatchmakingProvider : public Singleton<BackendMatchmakingProvider>
{
public:
    enum class TicketState
    {
        PAUSED,
        PENDING,
        ACTIVE,
        CANCELING,
        CANCELED,
        MATCHED
    };

    struct TicketData
    {
        int guid = 0;
        std::string ticketId; // the backend's; empty until it has one
        std::string queueName;
        std::function<void(const std::string& sessionName)> OnMatch;
        std::function<void(int code)> OnError;
        TicketState state = TicketState::PENDING;
        int createTicketAttempts = 0; // that failed
        Engine::RoutineHandle createRoutine, pollRoutine;

        bool IsInvalid() const { return state == TicketState::CANCELING || state == TicketState::CANCELED; }
        std::string ToString() const;
    };
    using Ticket = std::shared_ptr<TicketData>;

    void Describe(Engine::Fields& fields) override;

    // Ends every earlier search. One of the two is called, once, unless the search is cancelled first. The
    // session's name is empty when the server has no port for players.
    void EnterMatchMaking(const GameModeConfig& gameModeConfig,
                          std::function<void(const std::string& sessionName)> OnMatch,
                          std::function<void(int code)> OnError);
    void CancelAllTickets();
    void CancelTicket(const Ticket& ticket, std::function<void()> OnSuccess,
                      std::function<void(int code)> OnError);

    // With each answer about a search that goes on.
    Engine::Event<BackendTicketStatus> OnPollingTicketStatus;
    int PlayersSearching = 0, PlayersNeeded = 0; // as that answer said

private:
    static constexpr int None = -1;

    Engine::Routine ProcessTicketQueue();
    Engine::Routine CreateTicketRoutine(Ticket ticket);
    Engine::Routine PollTicket(Ticket ticket);

    void StartCreating(const Ticket& ticket);
    void StartPolling(const Ticket& ticket);
    void OnLatencies(const Ticket& ticket, const Backend::Result& result,
                     const Backend::RegionLatencies& answer);
    void CreateTicket(const Ticket& ticket, const Backend::RegionLatencies& latencies);
    void OnTicketCreated(const Ticket& ticket, const std::string& ticketId);
    void OnCreateTicketError(const Ticket& ticket, const Backend::Result& error);
    void OnTicketState(const Ticket& ticket, const Backend::MatchTicketState& state);
    void GetMatch(const Ticket& ticket, const std::string& matchId);
    void OnMatchServer(const Ticket& ticket, const std::string& matchId, const Backend::MatchServer& server);
    void Fail(const Ticket& ticket, int code);

    void CancelAllTickets(int exceptTicketGuid);
    void Withdraw(const TicketData& ticket);

    int SecondsSinceLastRequest() const;
    void NoteRequest();

    int GiveUpSeconds = 120; // then the backend ends the search
    int pollTicketDelay = 2; // seconds between two requests
    int minPollTicketDelay = 1;
    int createTicketDelay = 6;
    int createTicketAttemptsMax = 3;

    std::optional<double> lastCreateOrPollTimeStamp; // real seconds of this run
    std::deque<Ticket> ticketsQueue;
    int ticketGuid = 0;
    Engine::RoutineHandle ticketProcessRoutine;
};

} // namespace Tovak
