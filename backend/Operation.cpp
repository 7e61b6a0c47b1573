#include "backend/Operation.h"

#include <algorithm>
#include <array>

namespace Backend {

namespace {

// In the order of the enumeration.
constexpr std::array<std::string_view, 34> names = {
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
    return names.at(std::size_t(operation));
}

std::optional<Operation> ReadOperation(std::string_view name)
{
    const auto found = std::find(names.begin(), names.end(), name);
    if (found == names.end())
        return std::nullopt;
    return Operation(found - names.begin());
}

} // namespace Backend
