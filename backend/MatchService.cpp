// The service's calls about matches.
#include "backend/Refusal.h"
#include "backend/Secrets.h"
#include "backend/Service.h"

#include <arpa/inet.h>

namespace Backend {

namespace {

// Counted in bytes, since the checks compare size(). It bounds region names and the names and
// values of properties too.
constexpr std::size_t longestName = 64;
constexpr std::size_t mostRegions = 64;
constexpr std::size_t mostProperties = 16;
// In seconds. Exactly an hour is still accepted, as both ends of the range are allowed.
constexpr int longestSearch = 3600;

// Both bounds belong to the range: with 1 to 65535, the ports 1 and 65535 pass while 0 and 65536
// are refused.
void RequireRange(const char* field, int value, int lowest, int highest)
{
    if (value < lowest || value > highest)
        throw Refusal(field, "isn't between " + std::to_string(lowest) + " and " + std::to_string(highest));
}

void RequirePort(const char* field, int port)
{
    RequireRange(field, port, 1, 65535);
}

// inet_pton returns 1 only for the dotted form of IPv4, so host names and IPv6 addresses are
// refused. What it reads is dropped; only the verdict counts.
void RequireAddress(const std::string& address)
{
    in_addr read;
    if (inet_pton(AF_INET, address.c_str(), &read) != 1)
        throw Refusal("address", std::string("isn't an IPv4 address"));
}

void RequireSession(const AnnounceSessionRequest& request)
{
    RequireText("name", request.name, longestName);
    RequireAddress(request.address);
    RequirePort("port", request.port);
    if (request.properties.size() > mostProperties)
        throw Refusal("properties", std::string("are too many"));
    // A value of exactly 64 bytes passes, and so does an empty one. When a value is too long, the
    // refusal carries the property's own name, which tells the caller which of the up to 16 is
    // meant.
    for (const auto& [name, value] : request.properties) {
        RequireText("properties", name, longestName);
        if (value.size() > longestName)
            throw Refusal(name, "is longer than " + std::to_string(longestName) + " bytes");
    }
}

} // namespace

// For players.

Regions Service::Handle(const Call& call, const GetRegionsRequest&)
{
    // The id is dropped, as the answer is the same for every player.
    PlayerOf(call);
    return meetingPlace->matchmaker.GetRegions();
}

// All checks, FindQueue among them, are done before Begin runs. Begin cancels the player's other
// searches, so a refused request must not get that far: his earlier search then goes on
// undisturbed.
MatchTicket Service::Handle(const Call& call, const CreateMatchTicketRequest& request)
{
    const std::string playerId = OwnerOf(call, request.creator);
    RequireRange("giveUpAfterSeconds", request.giveUpAfterSeconds, 1, longestSearch);
    if (request.latencies.size() > mostRegions)
        throw Refusal("latencies", std::string("are too many"));
    for (const RegionLatency& latency : request.latencies)
        RequireText("region", latency.region, longestName);
    RequireNoBan(playerId);
    return {meetingPlace->matchmaker.Begin(FindQueue(request.queueName), playerId, request)};
}

MatchTicketState Service::Handle(const Call& call, const GetMatchTicketRequest& request)
{
    return meetingPlace->matchmaker.Look(PlayerOf(call), request);
}

void Service::Handle(const Call& call, const CancelMatchTicketRequest& request)
{
    meetingPlace->matchmaker.Cancel(PlayerOf(call), request);
}

void Service::Handle(const Call& call, const CancelAllMatchTicketsRequest& request)
{
    const std::string playerId = OwnerOf(call, request.entity);
    // Looking the queue up first turns an unknown name into a refusal. With the bare name the
    // matchmaker would just find nothing to cancel.
    meetingPlace->matchmaker.CancelAll(playerId, FindQueue(request.queueName).name);
}

MatchServer Service::Handle(const Call& call, const GetMatchRequest& request)
{
    return meetingPlace->matchmaker.GetServer(PlayerOf(call), request);
}

// Read from the table at each call, so a queue that the operator changes counts from the next
// ticket on, without a restart.
Queue Service::FindQueue(const std::string& name)
{
    Rows rows = database.Select("SELECT name, mode, fewest, most FROM queues WHERE name = ?", name);
    if (!rows.Next())
        throw Refusal(QueueNotFound, "No such queue");
    return {rows.Text(0), rows.Text(1), int(rows.Number(2)), int(rows.Number(3))};
}

// The game asks before it searches; whoever changed his game doesn't.
void Service::RequireNoBan(const std::string& playerId)
{
    // printf pads the parts, since strftime reads only the full form: month 3 and day 7 become
    // "03-07". The result is the end of the ban in seconds since 1970. json_valid keeps broken
    // text away from json_extract, which would make the query fail; such a row counts as none.
    Rows rows =
        database.Select("SELECT strftime('%s', printf('%04d-%02d-%02d %02d:%02d:%02d', "
                        "json_extract(value, '$.expDate.year'), json_extract(value, '$.expDate.month'), "
                        "json_extract(value, '$.expDate.day'), json_extract(value, '$.expDate.hour'), "
                        "json_extract(value, '$.expDate.minute'), json_extract(value, '$.expDate.second'))) "
                        "FROM read_only_data WHERE player = ? AND key = 'ban_data' AND json_valid(value)",
                        playerId);
    // Without a row there is no ban. One that ends in this very second is over already.
    if (rows.Next() && rows.Number(0) > clock().time_since_epoch().count())
        throw Refusal(NotAllowed, "The player is banned from online matches");
}

// Sessions that players hold.

void Service::Handle(const Call& call, const AnnounceSessionRequest& request)
{
    const std::string playerId = PlayerOf(call);
    // Checked before the directory sees it, so that a refused session changes nothing there.
    RequireSession(request);
    meetingPlace->sessions.Announce(playerId, request);
}

void Service::Handle(const Call& call, const WithdrawSessionRequest& request)
{
    meetingPlace->sessions.Withdraw(PlayerOf(call), request);
}

OpenSessions Service::Handle(const Call& call, const FindSessionsRequest& request)
{
    PlayerOf(call);
    return meetingPlace->sessions.Find(request);
}

OpenSessions Service::Handle(const Call& call, const FindOrAnnounceSessionRequest& request)
{
    const std::string playerId = PlayerOf(call);
    // The session may end up announced, so it has to pass the same checks as in a plain
    // announcement.
    RequireSession(request.session);
    return meetingPlace->sessions.FindOrAnnounce(playerId, request.session);
}

// For match servers.

bool Service::IsMatchServer(const Call& call)
{
    // The table holds only hashes, written by Operator::CreateServerKey, so the ticket is hashed
    // before it is compared. As the table is asked each time, a removed key stops working at once.
    return database.Select("SELECT 1 FROM server_keys WHERE hash = ?", HashOf(call.ticket)).Next();
}

// Each call for match servers begins with this, before anything in the request is looked at or
// changed.
void Service::RequireMatchServer(const Call& call)
{
    if (!IsMatchServer(call))
        throw Refusal(NotAllowed, "Only match servers with a key may do this");
}

MatchesToStart Service::Handle(const Call& call, const OfferPlacesRequest& request)
{
    RequireMatchServer(call);
    RequireAddress(request.address);
    RequireText("region", request.region, longestName);
    RequirePort("pingPort", request.pingPort);
    // One bad port refuses the whole offer. An empty list passes: the host still counts for its
    // region but gets no match.
    for (const int port : request.freePorts)
        RequirePort("freePorts", port);
    return meetingPlace->matchmaker.Offer(request);
}

void Service::Handle(const Call& call, const MatchIsOpenRequest& request)
{
    // This only settles that a match server is asking. Whether the match was given to this address
    // and port is compared in Matchmaker::Find.
    RequireMatchServer(call);
    meetingPlace->matchmaker.SetOpen(request);
}

void Service::Handle(const Call& call, const MatchEndedRequest& request)
{
    RequireMatchServer(call);
    meetingPlace->matchmaker.End(request);
}

void Service::Handle(const Call& call, const AddRankPointsRequest& request)
{
    RequireMatchServer(call);
    // Checked first, so that no points are added for an id without an account.
    if (!accounts.Exists(request.playerId))
        throw Refusal(AccountNotFound, "No such player");
    leaderboards.Add(request, clock());
}

} // namespace Backend
