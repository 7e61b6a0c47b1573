#pragma once

#include "backend/MatchRequests.h"
#include "backend/Result.h"

#include <cstdint>
#include <string_view>
#include <variant>

namespace Backend {

// Everything the backend can be asked for.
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

// A request's place among them.
enum class Operation : std::size_t
{
};

template <class Asked>
constexpr Operation OperationOf = [] {
    const auto find = []<class... All>(const std::variant<All...>*) {
        std::size_t place = 0;
        static_cast<void>(((std::is_same_v<Asked, All> || (++place, false)) || ...));
        return Operation(place);
    };
    return find(static_cast<const Request*>(nullptr));
}();

// As it is called over HTTP: "GetPlayerData" for a GetPlayerDataRequest.
std::string_view NameOf(Operation operation);
std::optional<Operation> ReadOperation(std::string_view name);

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
