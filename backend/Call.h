#pragma once

#include "backend/MatchRequests.h"
#include "backend/Operation.h"
#include "backend/Result.h"

#include <cstdint>
#include <variant>

namespace Backend {

struct GetAccountInfoRequest
{
};

// In the order of Operation, so that the index tells the operation.
using Request =
    std::variant<SignInWithAuthCodeRequest, SignInWithDeviceRequest, SignInWithEmailRequest,
                 RegisterUserRequest, GetAccountInfoRequest, LinkAuthCodeRequest, LinkDeviceRequest,
                 UnlinkDeviceRequest, SetDisplayNameRequest, RunFunctionRequest, GetPlayerDataRequest,
                 UpdatePlayerDataRequest, GetReadOnlyDataRequest, GetTitleDataRequest, GetObjectsRequest,
                 DeleteObjectsRequest, GetLeaderboardRequest, GetLeaderboardAroundPlayerRequest,
                 GetNetworkingTokenRequest, CheckNetworkingTokenRequest, GetRegionsRequest,
                 CreateMatchTicketRequest, GetMatchTicketRequest, CancelMatchTicketRequest,
                 CancelAllMatchTicketsRequest, GetMatchRequest, AnnounceSessionRequest,
                 WithdrawSessionRequest, FindSessionsRequest, FindOrAnnounceSessionRequest,
                 OfferPlacesRequest, MatchIsOpenRequest, MatchEndedRequest, AddRankPointsRequest>;

using Reply = std::variant<std::monostate, SignedIn, AccountInfo, DisplayName, FunctionResult, DataEntries,
                           EntityObjects, Leaderboard, NetworkingToken, Regions, MatchTicket,
                           MatchTicketState, MatchServer, OpenSessions, MatchesToStart>;

// One request as it travels from a client to the service.
struct Call
{
    std::string ticket;
    std::int64_t sequence = 0; // counts up in each client, so that a late update can't undo a newer one
    Request request;

    Operation GetOperation() const { return Operation(request.index()); }
};

// The way from a client to the service; used by one thread.
class Connection
{
public:
    virtual ~Connection() = default;

    // The reply comes in holding the kind of answer that is expected.
    virtual Result Send(const Call& call, Reply& reply) = 0;
};

} // namespace Backend
