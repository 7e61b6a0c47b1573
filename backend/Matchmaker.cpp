/*
 * Keeps searches, matches and hosts in three maps and moves them on whenever someone calls. Each
 * public method takes the mutex, calls Advance and only then does its own work; the private ones
 * rely on the lock being held and must not take it again. A search gets its ticket in Begin and is
 * put into a match by FormMatches. Offer gives that match an address and a port, and SetOpen marks
 * it open. From then on Look answers "Matched" and GetServer tells the players where to go.
 */
#include "backend/Matchmaker.h"

#include "backend/MatchGroup.h"
#include "backend/Refusal.h"
#include "backend/Secrets.h"

#include <algorithm>

namespace Backend {

namespace {

using std::chrono::seconds;

// The game asks every few seconds. Who was closed meanwhile must not be waited for by others.
constexpr auto longestSilenceOfPlayer = seconds(20);
constexpr auto longestSilenceOfHost = seconds(10);  // offers its places once a second
constexpr auto longestSilenceOfMatch = seconds(20); // says every five seconds that it is open

// How long a server may hold a match without opening it before the match is offered to others.
constexpr auto longestStart = seconds(10);
// Counted from when the match was formed, not from when a server got it. With ten seconds for each
// start, about three servers can fail before the match is given up.
constexpr auto longestWaitForServer = seconds(40); // also after some that failed
// Until then only a host in the match's own region gets it, afterwards any host.
constexpr auto waitForNearestServer = seconds(3);

constexpr auto ticketsAreKnown = seconds(60); // after they were canceled

// What a game says of itself is only computed with.
constexpr int highestRank = 1'000'000;
constexpr int longestLatency = 10'000;

constexpr const char* portName = "match";

} // namespace

// Tickets canceled earlier are erased first and the live ones canceled after that. The other way
// round, a ticket canceled just now would be gone at once, and a game still asking about it would
// get a refusal instead of "Canceled".
std::string Matchmaker::Begin(const Queue& queue, const std::string& playerId,
                              const CreateMatchTicketRequest& request)
{
    const std::lock_guard lock(mutex);
    Advance();
    std::erase_if(searches, [&playerId](const auto& entry) {
        return entry.second.playerId == playerId && entry.second.canceled;
    });
    // Cancel may dissolve a match and change other searches, but it erases none of them, so the
    // loop stays valid.
    for (auto& [ticket, search] : searches)
        if (search.playerId == playerId)
            Cancel(search);
    Search search{playerId, queue, now, now + seconds(request.giveUpAfterSeconds), now};
    // Clamped, not refused: 5'000'000 becomes 1'000'000 and -7 becomes -1.
    search.rank = std::clamp(request.rank, -1, highestRank);
    for (const RegionLatency& latency : request.latencies)
        search.latencies.emplace(latency.region, std::clamp(latency.latency, 0, longestLatency));
    std::string ticket = RandomText(16);
    // Advance has already run for this second, so the new search is grouped at the earliest when
    // the clock has moved on.
    searches.emplace(ticket, std::move(search));
    return ticket;
}

MatchTicketState Matchmaker::Look(const std::string& playerId, const GetMatchTicketRequest& request)
{
    const std::lock_guard lock(mutex);
    Advance();
    Search& search = Find(playerId, request.ticketId, request.queueName);
    // Set after Advance: who was silent for more than twenty seconds finds his search canceled,
    // even though he is asking again now.
    search.heard = now;
    const std::string status = StatusOf(search);
    // The id of the match is held back until its server is open, as GetServer would refuse it
    // before.
    return {status, status == "Matched" ? search.matchId : "", CountWaiting(search.queue),
            search.queue.fewest};
}

void Matchmaker::Cancel(const std::string& playerId, const CancelMatchTicketRequest& request)
{
    const std::lock_guard lock(mutex);
    Advance();
    Cancel(Find(playerId, request.ticketId, request.queueName));
}

void Matchmaker::CancelAll(const std::string& playerId, const std::string& queueName)
{
    const std::lock_guard lock(mutex);
    Advance();
    for (auto& [ticket, search] : searches)
        if (search.playerId == playerId && search.queue.name == queueName)
            Cancel(search);
}

MatchServer Matchmaker::GetServer(const std::string& playerId, const GetMatchRequest& request)
{
    const std::lock_guard lock(mutex);
    Advance();
    const auto found = matches.find(request.matchId);
    // One refusal for all cases, so the caller can't tell an unknown match from one that isn't
    // open yet or that he isn't part of.
    if (found == matches.end() || !found->second.isOpen || found->second.queue.name != request.queueName ||
        std::ranges::count(found->second.playerIds, playerId) == 0)
        throw Refusal(MatchNotFound, "No such match");
    const Match& match = found->second;
    return {match.address, match.address, {{portName, match.port}}};
}

Regions Matchmaker::GetRegions()
{
    const std::lock_guard lock(mutex);
    Advance();
    // Several hosts may serve one region; emplace keeps the first, so each region is listed once,
    // in order of its name.
    std::map<std::string, Region> byName;
    for (const auto& [address, host] : hosts)
        byName.emplace(host.region.name, host.region);
    Regions answer;
    for (const auto& [name, region] : byName)
        answer.regions.push_back(region);
    return answer;
}

MatchesToStart Matchmaker::Offer(const OfferPlacesRequest& request)
{
    const std::lock_guard lock(mutex);
    Advance();
    // Offers from the same address and ping port replace each other, which also renews the time
    // the host was last heard.
    const std::string end = request.address + ':' + std::to_string(request.pingPort);
    hosts[end] = {{request.region, request.address, request.pingPort}, now};

    std::vector<std::pair<Time, std::string>> waiting;
    for (const auto& [id, match] : matches) {
        // A match without a region may go anywhere at once.
        const bool isNear = match.region.empty() || match.region == request.region ||
                            now - match.formed >= waitForNearestServer;
        if (match.address.empty() && isNear)
            waiting.emplace_back(match.formed, id);
    }
    // Pairs compare by time first, so the matches that have waited longest come first; the id only
    // breaks ties.
    std::ranges::sort(waiting);
    const std::vector<int> ports = FreePorts(request);
    // One match for each free port: with three waiting and two ports, the two oldest go and the
    // third waits for another offer.
    waiting.resize(std::min(waiting.size(), ports.size()));
    MatchesToStart answer;
    for (const auto& [formed, id] : waiting) {
        Match& match = matches.at(id);
        match.address = request.address;
        // The answer grows by one each round, so its size is the index of the next unused port: 0,
        // then 1.
        match.port = ports[answer.matches.size()];
        // The time allowed for the start runs from here.
        match.heard = now;
        answer.matches.push_back({id, match.queue.mode, match.port, match.playerIds});
    }
    return answer;
}

// A match that was given away a moment ago hasn't taken its port yet.
std::vector<int> Matchmaker::FreePorts(const OfferPlacesRequest& request) const
{
    std::vector<int> ports = request.freePorts;
    for (const auto& [id, match] : matches)
        if (match.address == request.address)
            std::erase(ports, match.port);
    return ports;
}

void Matchmaker::SetOpen(const MatchIsOpenRequest& request)
{
    const std::lock_guard lock(mutex);
    Advance();
    // Throws when the match was taken back or given to another server meanwhile, so a server that
    // is late can't open it.
    Match& match = Find(request.matchId, request.address, request.port);
    match.isOpen = true;
    match.heard = now;
}

void Matchmaker::End(const MatchEndedRequest& request)
{
    const std::lock_guard lock(mutex);
    Advance();
    Match& match = Find(request.matchId, request.address, request.port);
    // When an open match ends, its searches are canceled. One that ends before it opened only
    // loses its server and waits for another offer; the time it was formed stays, so its forty
    // seconds run on.
    if (match.isOpen)
        Dissolve(request.matchId, false);
    else
        match.address.clear();
}

// Nothing runs in between: whoever asks next moves it all on. Once a second is often enough.
void Matchmaker::Advance()
{
    // Stores the new time and compares it with the old one, so the work below is done once for
    // each new time. The order matters: dissolved matches and silent players have to be dealt with
    // before new matches are formed from whoever is left.
    if (const Time before = std::exchange(now, clock()); now == before)
        return;
    ForgetSilentServers();
    EndOldSearches();
    FormMatches();
}

void Matchmaker::ForgetSilentServers()
{
    std::erase_if(hosts, [this](const auto& host) { return now - host.second.heard > longestSilenceOfHost; });
    std::vector<std::string> lost;
    for (auto& [id, match] : matches) {
        const bool waits = !match.isOpen && !match.address.empty();
        if (waits && now - match.heard > longestStart)
            match.address.clear(); // another server gets it
        // An open match lives as long as its server reports; one not yet open is measured from
        // when it was formed, however many servers have had it.
        if (match.isOpen ? now - match.heard > longestSilenceOfMatch
                         : now - match.formed > longestWaitForServer)
            lost.push_back(id);
    }
    // Collected first, because Dissolve erases from the map the loop above walks through.
    for (const std::string& id : lost)
        Dissolve(id, false);
}

void Matchmaker::EndOldSearches()
{
    for (auto& [ticket, search] : searches) {
        const bool isSilent = now - search.heard > longestSilenceOfPlayer;
        // Only a search without a match gives up by itself. Begun at 100 with 30 seconds, it ends
        // at 130.
        const bool givesUp = search.matchId.empty() && now >= search.givesUp;
        if (isSilent || givesUp)
            Cancel(search);
    }
    // Counted from the last time the player asked, so a canceled ticket stays known as long as he
    // keeps asking.
    std::erase_if(searches, [this](const auto& entry) {
        return entry.second.canceled && now - entry.second.heard > ticketsAreKnown;
    });
}

void Matchmaker::FormMatches()
{
    std::map<std::string, std::vector<Search*>> waiting;
    // MatchGroup hands back only pointers to searches; this leads from them to the tickets. The
    // pointers hold because nothing is added to or erased from the searches meanwhile.
    std::map<const Search*, const std::string*> tickets;
    for (auto& [ticket, search] : searches)
        if (!search.canceled && search.matchId.empty()) {
            waiting[search.queue.name].push_back(&search);
            tickets[&search] = &ticket;
        }
    for (auto& [queueName, queue] : waiting) {
        // Those who have searched longest come first; equal times keep the order of their tickets.
        std::ranges::stable_sort(queue, {}, &Search::begun);
        for (const MatchGroup& group : MatchGroup::Form(queue, now)) {
            // The address is empty and the port 0, which is how Offer recognizes a match that
            // needs a server.
            Match match{group.members.front()->queue, group.region, {}, {}, now, {}, 0, now};
            const std::string id = RandomText(16);
            for (Search* member : group.members) {
                member->matchId = id;
                match.tickets.push_back(*tickets[member]);
                match.playerIds.push_back(member->playerId);
            }
            matches.emplace(id, std::move(match));
        }
    }
}

// Before its server is open, a match that lacks someone begins anew with others.
void Matchmaker::Cancel(Search& search)
{
    if (search.canceled)
        return;
    // Must come before Dissolve, which sends the others back to waiting: this search then stays
    // canceled. A match that is already open goes on without the player.
    search.canceled = true;
    const auto match = matches.find(search.matchId);
    if (match != matches.end() && !match->second.isOpen)
        Dissolve(search.matchId, true);
}

// Takes a match apart. Its searches either wait again, keeping the time they began and so their
// place in the queue, or are canceled with it.
void Matchmaker::Dissolve(const std::string& matchId, bool searchesGoOn)
{
    const auto match = matches.find(matchId);
    if (match == matches.end())
        return;
    for (const std::string& ticket : match->second.tickets) {
        // A ticket may be gone already: the search of a silent player is erased while his open
        // match goes on.
        const auto search = searches.find(ticket);
        if (search == searches.end())
            continue;
        search->second.matchId.clear();
        // Only ever adds the mark, so a search that was canceled before isn't revived.
        search->second.canceled |= !searchesGoOn;
    }
    // Erased by iterator, not by id: Cancel passes the search's own matchId by reference, and the
    // loop above has just cleared that string.
    matches.erase(match);
}

// A ticket of another player or queue is refused just like an unknown one. The reference holds
// until the search is erased, so only while the mutex is locked.
Search& Matchmaker::Find(const std::string& playerId, const std::string& ticketId,
                         const std::string& queueName)
{
    const auto found = searches.find(ticketId);
    if (found == searches.end() || found->second.playerId != playerId ||
        found->second.queue.name != queueName)
        throw Refusal(MatchmakingTicketNotFound, "No such ticket");
    return found->second;
}

Matchmaker::Match& Matchmaker::Find(const std::string& matchId, const std::string& address, int port)
{
    const auto found = matches.find(matchId);
    if (found == matches.end() || found->second.address != address || found->second.port != port)
        throw Refusal(MatchNotFound, "The match isn't this server's");
    return found->second;
}

std::string Matchmaker::StatusOf(const Search& search) const
{
    if (search.canceled)
        return "Canceled";
    const auto match = matches.find(search.matchId);
    if (match != matches.end())
        return match->second.isOpen ? "Matched" : "WaitingForServer";
    // The search itself is among those counted. With fewest at 4, three waiting give
    // "WaitingForPlayers" and four "WaitingForMatch".
    return CountWaiting(search.queue) < search.queue.fewest ? "WaitingForPlayers" : "WaitingForMatch";
}

// Counts by the queue's name, leaving out searches that are canceled or already have a match.
int Matchmaker::CountWaiting(const Queue& queue) const
{
    return static_cast<int>(std::ranges::count_if(searches, [&queue](const auto& entry) {
        const Search& search = entry.second;
        return !search.canceled && search.matchId.empty() && search.queue.name == queue.name;
    }));
}

} // namespace Backend
