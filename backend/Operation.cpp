/*
 * Translates operations to their names and back through a single array, in which the position of a
 * name is the value of its operation. Both directions depend on that order, so a name moved here
 * without its enumerator would lead to the wrong operation.
 */
#include "backend/Operation.h"

#include <algorithm>
#include <array>

namespace Backend {

namespace {

// In the order of the enumeration.
constexpr std::array<std::string_view, 34> operationNames = {
    "SignInWithAuthCode",
    "SignInWithDevice",
    "SignInWithEmail",
    "RegisterUser",
    "GetAccountInfo",
    "LinkAuthCode",
    "LinkDevice",
    "UnlinkDevice",
    "SetDisplayName",
    "RunFunction",
    "GetPlayerData",
    "UpdatePlayerData",
    "GetReadOnlyData",
    "GetTitleData",
    "GetObjects",
    "DeleteObjects",
    "GetLeaderboard",
    "GetLeaderboardAroundPlayer",
    "GetNetworkingToken",
    "CheckNetworkingToken",
    "GetRegions",
    "CreateMatchTicket",
    "GetMatchTicket",
    "CancelMatchTicket",
    "CancelAllMatchTickets",
    "GetMatch",
    "AnnounceSession",
    "WithdrawSession",
    "FindSessions",
    "FindOrAnnounceSession",
    "OfferPlaces",
    "MatchIsOpen",
    "MatchEnded",
    "AddRankPoints",
};

} // namespace

std::string_view NameOf(Operation operation)
{
    // A value outside the enumeration makes at() throw std::out_of_range.
    return operationNames.at(std::size_t(operation));
}

std::optional<Operation> ReadOperation(std::string_view name)
{
    const auto found = std::find(operationNames.begin(), operationNames.end(), name);
    if (found == operationNames.end())
        return std::nullopt;
    // The distance from the start is the value: "RegisterUser" is found at 3. Names must match
    // exactly, including upper and lower case.
    return Operation(found - operationNames.begin());
}

} // namespace Backend
