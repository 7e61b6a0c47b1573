/*
 * Runs a player's search for a match as a chain of backend requests: probe the region latencies,
 * create a ticket, poll it, then fetch the match's server. One routine works off ticketsQueue from
 * the front, and each answer starts the next step or ends the search. A ticket can be cancelled
 * while a request is under way, so the answer handlers look at IsInvalid before they go on. The
 * front ticket holds back those behind it until it is CANCELED. Creating and polling share one
 * timestamp that spaces their requests.
 */
#include "game/multiplayer/search/BackendMatchmakingProvider.h"

#include "backend/Client.h"
#include "engine/content/EnumNames.h"
#include "engine/content/Fields.h"
#include "game/core/ServiceProvider.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/search/IRankService.h"
#include "game/multiplayer/search/MatchMakingQueueNames.h"
#include "game/multiplayer/search/RankData.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/multiplayer/session/ServerUtils.h"
#include "game/online/BackendConnection.h"
#include "game/online/account/IAuthService.h"
#include "game/online/account/OnlineErrorCode.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<BackendMatchmakingProvider> registration("BackendMatchmakingProvider");

const std::string SERVICE_TITLE = "Backend Matchmaking";
constexpr int ShortestCreateDelay = 2; // seconds

const Backend::EntityKey& Player()
{
    return Service<IAuthService>().GetEntityKey();
}

// Gives -1 when there is no current mode or no data for its ladder. CreateTicket asks anew for
// each request, so a retry sends the rank known by then.
int CurrentRank()
{
    const auto& mode = MultiplayerManager::Instance()->CurrentGameModeConfig;
    const RankData* data = mode ? Service<IRankService>().GetRankData(mode->RankName) : nullptr;
    return data ? data->CurrentPlayerEntry().Value : -1;
}

void Say(const std::string& text)
{
    Log::Info(SERVICE_TITLE + " " + text);
}

} // namespace

std::string BackendMatchmakingProvider::TicketData::ToString() const
{
    return "Ticket : " + std::to_string(guid) + " ~ Queue : " + queueName + " ~ ID : " + ticketId +
           " ~ State : " + std::string(NameOf(state));
}

void BackendMatchmakingProvider::Describe(Fields& f)
{
    f("GiveUpSeconds", GiveUpSeconds)("pollTicketDelay", pollTicketDelay);
    f("minPollTicketDelay", minPollTicketDelay)("createTicketDelay", createTicketDelay);
    f("createTicketAttemptsMax", createTicketAttemptsMax);
    f.Check(GiveUpSeconds > 0, "GiveUpSeconds", "more than 0");
}

// Both callbacks must be set, as they are called without a check. Guids count up from 1, so none
// of them equals None. The new ticket is queued first and spared by its guid, while earlier ones
// are cancelled without a call to their callbacks.
void BackendMatchmakingProvider::EnterMatchMaking(const GameModeConfig& gameModeConfig,
                                                  std::function<void(const std::string&)> OnMatch,
                                                  std::function<void(int)> OnError)
{
    const auto ticket = std::make_shared<TicketData>();
    ticket->guid = ++ticketGuid;
    ticket->queueName = gameModeConfig.GetQueueName();
    ticket->OnMatch = std::move(OnMatch);
    ticket->OnError = std::move(OnError);
    ticketsQueue.push_back(ticket);
    CancelAllTickets(ticket->guid);
    Say("Enter MM create ticket " + ticket->ToString() + " queue count " +
        std::to_string(ticketsQueue.size()));
    // A running routine finds the new ticket by itself, since it looks at the queue anew each
    // frame. It ends once the queue is empty, and then the next search has to start it again.
    if (ticketProcessRoutine.IsRunning())
        return;
    Say("Enter MM starting processing queue");
    ticketProcessRoutine = StartRoutine(ProcessTicketQueue());
}

Routine BackendMatchmakingProvider::ProcessTicketQueue()
{
    // A search cancelled during these frames is no longer PENDING, so nothing is created for it.
    for (int frame = 0; frame < 3; ++frame)
        co_await NextFrame();
    while (!ticketsQueue.empty()) {
        // A copy, so the ticket outlives pop_front. ACTIVE and CANCELING tickets stay in front and
        // are looked at again next frame. A ticket in CANCELING thus delays the next one until the
        // answer comes, which matters because the request to cancel all names only player and
        // queue, not a ticket.
        const Ticket ticket = ticketsQueue.front();
        if (ticket->state == TicketState::PENDING)
            StartCreating(ticket);
        else if (ticket->state == TicketState::CANCELED)
            ticketsQueue.pop_front();
        co_await NextFrame();
    }
}

// Pacing. The phone's clock can be set back, so it counts the seconds of this run.

int BackendMatchmakingProvider::SecondsSinceLastRequest() const
{
    // Before the first request this counts as 1e9 seconds, which fits an int and makes any normal
    // delay long over. The cast drops fractions: 3.9 seconds count as 3, so callers wait slightly
    // too long rather than too short.
    constexpr double Long = 1e9;
    const double now = GetWorld().GetTime().Real();
    return static_cast<int>(lastCreateOrPollTimeStamp ? now - *lastCreateOrPollTimeStamp : Long);
}

void BackendMatchmakingProvider::NoteRequest()
{
    lastCreateOrPollTimeStamp = GetWorld().GetTime().Real();
}

// Creating a ticket

void BackendMatchmakingProvider::StartCreating(const Ticket& ticket)
{
    // ACTIVE keeps ProcessTicketQueue from starting the same ticket again in the next frame.
    ticket->state = TicketState::ACTIVE;
    ticket->createRoutine = StartRoutine(CreateTicketRoutine(ticket));
}

// Takes the ticket by value, so that the suspended routine shares ownership; a reference could
// dangle before the wait is over.
Routine BackendMatchmakingProvider::CreateTicketRoutine(Ticket ticket)
{
    // With a createTicketDelay of 6 and the last request 1 second ago, the wait is 5 seconds.
    // After 10 seconds rest is -4 and ShortestCreateDelay applies.
    const int rest = createTicketDelay - SecondsSinceLastRequest();
    co_await Seconds(std::max(ShortestCreateDelay, rest));
    // The create request that follows the probe leaves the timestamp alone, so the first poll
    // counts its delay from here.
    NoteRequest();
    Say("Create ticket " + ticket->ToString());
    const auto answer = [this, ticket](const Backend::Result& result, const Backend::RegionLatencies& found) {
        OnLatencies(ticket, result, found);
    };
    BackendConnection::Client().ProbeLatencies({}, WhileAlive(*this, answer));
}

void BackendMatchmakingProvider::OnLatencies(const Ticket& ticket, const Backend::Result& result,
                                             const Backend::RegionLatencies& answer)
{
    Say("QoS Result  " + ticket->ToString() + " result = " + std::to_string(result.code));
    // Cancelling stops the routines, but a probe already sent can still answer, and that must not
    // create a ticket.
    if (ticket->IsInvalid())
        return;
    for (const Backend::RegionLatency& latency : answer.latencies)
        Log::Info(SERVICE_TITLE + "QOS result ping => " + latency.region + " " +
                  std::to_string(latency.latency));
    if (result.Succeeded())
        return CreateTicket(ticket, answer);

    Say("Failed to fetch latencies! " + NameOfCode(result.code) + " ~ " + ticket->ToString());
    // Failed probes and failed creations share this counter. With a maximum of 3, the first two
    // failures start over from the probe and the third ends the search.
    if (++ticket->createTicketAttempts < createTicketAttemptsMax) {
        Say("Failed to fetch latencies! retrying");
        return StartCreating(ticket);
    }
    Say("Failed to fetch latencies! Exiting ");
    Fail(ticket, QoSFailedToFetchLatencies);
}

void BackendMatchmakingProvider::CreateTicket(const Ticket& ticket, const Backend::RegionLatencies& latencies)
{
    const auto answer = [this, ticket](const Backend::Result& result, const Backend::MatchTicket& created) {
        if (result.Succeeded())
            OnTicketCreated(ticket, created.ticketId);
        else
            OnCreateTicketError(ticket, result);
    };
    BackendConnection::Client().Send(Backend::CreateMatchTicketRequest{ticket->queueName, GiveUpSeconds,
                                                                       Player(), latencies.latencies,
                                                                       CurrentRank()},
                                     WhileAlive(*this, answer));
}

void BackendMatchmakingProvider::OnTicketCreated(const Ticket& ticket, const std::string& ticketId)
{
    Say("On ticket created Success " + ticket->ToString());
    // Kept before the check: without an id Withdraw sends nothing, and a ticket cancelled while it
    // was being created would stay at the backend.
    ticket->ticketId = ticketId;
    if (ticket->IsInvalid())
        return Withdraw(*ticket);
    StartPolling(ticket);
}

void BackendMatchmakingProvider::OnCreateTicketError(const Ticket& ticket, const Backend::Result& error)
{
    Say("On Create ticket Error! " + NameOfCode(error.code) + " ~ " + ticket->ToString());
    if (ticket->IsInvalid())
        return;
    // Perhaps only the answer was lost: others must not be matched with a ticket that nobody holds.
    BackendConnection::Client().Send(Backend::CancelAllMatchTicketsRequest{Player(), ticket->queueName});
    if (++ticket->createTicketAttempts < createTicketAttemptsMax) {
        Say("On Create ticket Error! Retrying");
        return StartCreating(ticket);
    }
    Say("On Create ticket Error! Exiting ");
    Log::Error(Written(error));
    // No id has arrived, so Fail sends no cancel request of its own; the one above has covered the
    // queue.
    Fail(ticket, error.code);
}

// Waiting for others

void BackendMatchmakingProvider::StartPolling(const Ticket& ticket)
{
    ticket->pollRoutine = StartRoutine(PollTicket(ticket));
}

Routine BackendMatchmakingProvider::PollTicket(Ticket ticket)
{
    Say("polling ticket " + ticket->ToString());
    if (ticket->IsInvalid())
        co_return;
    // With a pollTicketDelay of 2, the wait is 2 seconds right after a request. Five seconds after
    // it rest is -3, and minPollTicketDelay applies.
    const int rest = pollTicketDelay - SecondsSinceLastRequest();
    co_await Seconds(std::max(minPollTicketDelay, rest));
    NoteRequest();
    const auto answer = [this, ticket](const Backend::Result& result,
                                       const Backend::MatchTicketState& state) {
        if (result.Succeeded())
            return OnTicketState(ticket, state);
        Say("ON POLL TICKET ERROR -> " + NameOfCode(result.code) + " ~ " + ticket->ToString());
        // Polls are not retried, unlike creation: one failed request ends the search.
        Fail(ticket, result.code);
    };
    BackendConnection::Client().Send(Backend::GetMatchTicketRequest{ticket->ticketId, ticket->queueName},
                                     WhileAlive(*this, answer));
}

void BackendMatchmakingProvider::OnTicketState(const Ticket& ticket, const Backend::MatchTicketState& state)
{
    Say("poll ticket result -> " + state.status + " ~ " + ticket->ToString());
    if (ticket->IsInvalid())
        return;
    const BackendTicketStatus read = ReadTicketStatus(state.status);
    // Both numbers are set before the event, so that its listeners read those of this answer.
    PlayersSearching = state.searching;
    PlayersNeeded = state.needed;
    OnPollingTicketStatus(read);
    if (ticket->IsInvalid()) // whoever heard it has given up
        return;
    // A new poll starts only after the last one was answered, so a ticket has one poll under way
    // at a time. A status text that ReadTicketStatus doesn't know arrives here as CANCELED and
    // ends the search.
    if (read == BackendTicketStatus::MATCHED)
        GetMatch(ticket, state.matchId);
    else if (read == BackendTicketStatus::CANCELED)
        Fail(ticket, Backend::MatchmakingTicketNotFound);
    else
        StartPolling(ticket);
}

void BackendMatchmakingProvider::GetMatch(const Ticket& ticket, const std::string& matchId)
{
    Say("GET MATCH -> " + matchId + " ~ " + ticket->ToString());
    const auto answer = [this, ticket, matchId](const Backend::Result& result,
                                                const Backend::MatchServer& server) {
        if (result.Succeeded())
            return OnMatchServer(ticket, matchId, server);
        Say("GET MATCH FAILED -> " + NameOfCode(result.code) + " ~ " + ticket->ToString());
        Fail(ticket, result.code);
    };
    BackendConnection::Client().Send(Backend::GetMatchRequest{ticket->queueName, matchId},
                                     WhileAlive(*this, answer));
}

void BackendMatchmakingProvider::OnMatchServer(const Ticket& ticket, const std::string& matchId,
                                               const Backend::MatchServer& server)
{
    Say("GET MATCH SUCCESS -> " + matchId + " ~ " + ticket->ToString());
    if (ticket->IsInvalid())
        return;
    std::string sessionName;
    for (const Backend::ServerPort& port : server.ports) {
        Log::Info("PORT " + port.name + " ~ " + std::to_string(port.number));
        if (port.name != MultiplayerManager::Instance()->ServerPortName())
            continue;
        sessionName = ServerUtils::GetServerRealtimeName(server.ipv4Address, std::to_string(port.number));
        break;
    }
    Say("GET MATCH IP " + server.ipv4Address + " fqdm -> " + server.fqdn + " server name  " + sessionName);
    // None spares no ticket, so this one turns CANCELING as well. The next line must come after
    // the call: it sets CANCELED at once, and the queue can drop the ticket without waiting for
    // the backend.
    CancelAllTickets(None);
    ticket->state = TicketState::CANCELED;
    ticket->OnMatch(sessionName);
}

// The end of a search. What the backend still knows of it could pull an absent player into a match.
void BackendMatchmakingProvider::Fail(const Ticket& ticket, int code)
{
    if (ticket->IsInvalid())
        return;
    // Set before the callback, so that a second Fail returns at the check above and OnError is
    // called once at most. It also lets ProcessTicketQueue drop the ticket. OnError comes last, as
    // it may begin a new search.
    ticket->state = TicketState::CANCELED;
    Withdraw(*ticket);
    ticket->OnError(code);
}

void BackendMatchmakingProvider::Withdraw(const TicketData& ticket)
{
    // Without an id there is no ticket to name in the request. The answer isn't waited for.
    if (!ticket.ticketId.empty())
        BackendConnection::Client().Send(
            Backend::CancelMatchTicketRequest{ticket.ticketId, ticket.queueName});
}

void BackendMatchmakingProvider::CancelAllTickets()
{
    Say("Canceling all tickets");
    CancelAllTickets(None);
}

// Sends one request for each distinct queue name among the known modes, even if no ticket here is
// in that queue: modes with queues A, B and A give two requests. Tickets are found by those names
// too, so one whose queue no mode names is left alone.
void BackendMatchmakingProvider::CancelAllTickets(int exceptTicketGuid)
{
    std::vector<std::string> queueNames;
    for (const auto& mode : MultiplayerManager::Instance()->AllGameModeConfigs)
        if (std::ranges::count(queueNames, mode->GetQueueName()) == 0)
            queueNames.push_back(mode->GetQueueName());

    for (const std::string& queueName : queueNames) {
        std::vector<Ticket> canceled;
        for (const Ticket& ticket : ticketsQueue)
            if (ticket->queueName == queueName && ticket->guid != exceptTicketGuid) {
                // This also reaches tickets that are CANCELED but not yet dropped; they wait in
                // the queue again until the answer.
                ticket->state = TicketState::CANCELING;
                ticket->createRoutine.Stop();
                ticket->pollRoutine.Stop();
                canceled.push_back(ticket);
            }
        // Only those: a new search may have begun until the answer comes.
        const auto answer = [queueName, canceled](const Backend::Result& result) {
            if (result.Succeeded())
                Log::Info("ON cancel all tickets on queue success " + queueName);
            else
                Log::Info("ON cancel all tickets on queue error " + queueName + "   ~   " +
                          NameOfCode(result.code));
            // Done after an error too, or a ticket left in CANCELING would block the queue for
            // good.
            for (const Ticket& ticket : canceled)
                ticket->state = TicketState::CANCELED;
        };
        BackendConnection::Client().Send(Backend::CancelAllMatchTicketsRequest{Player(), queueName},
                                         WhileAlive(*this, answer));
    }
}

// Ends a single search without calling the ticket's own OnMatch or OnError. If the ticket is
// already being cancelled or is cancelled, neither of the callbacks given here is called.
void BackendMatchmakingProvider::CancelTicket(const Ticket& ticket, std::function<void()> OnSuccess,
                                              std::function<void(int)> OnError)
{
    ticket->pollRoutine.Stop();
    ticket->createRoutine.Stop();
    Say("On cancel ticket! " + ticket->ToString());
    if (ticket->IsInvalid())
        return;
    // Either nothing was created yet or the create request is still under way. In the second case
    // OnTicketCreated sees the state and withdraws the ticket once its id is known.
    if (ticket->ticketId.empty()) {
        ticket->state = TicketState::CANCELED;
        return OnSuccess();
    }
    ticket->state = TicketState::CANCELING;
    const auto answer = [ticket, OnSuccess, OnError](const Backend::Result& result) {
        // Final whatever the result, so that the queue moves on; OnError only tells that the
        // backend reported a failure.
        ticket->state = TicketState::CANCELED;
        if (result.Succeeded()) {
            Say("On cancel ticket! Success " + ticket->ToString());
            return OnSuccess();
        }
        Say("On cancel ticket! Error " + NameOfCode(result.code) + " ~ " + ticket->ToString());
        OnError(result.code);
    };
    BackendConnection::Client().Send(Backend::CancelMatchTicketRequest{ticket->ticketId, ticket->queueName},
                                     WhileAlive(*this, answer));
}

} // namespace Tovak
