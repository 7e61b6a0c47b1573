/*
 * Lists the operations and declares the way to their names and back, so that a request can carry
 * an operation as text.
 */
#pragma once

#include <optional>
#include <string_view>

namespace Backend {

// Everything the backend can be asked for.
enum class Operation
{
    // The values count up from 0 and serve as positions in the array of names, so a new entry
    // needs its name at the same place there.
    SignInWithAuthCode,
    SignInWithDevice,
    SignInWithEmail,
    RegisterUser,
    GetAccountInfo,
    LinkAuthCode,
    LinkDevice,
    UnlinkDevice,
    SetDisplayName,
    RunFunction,
    GetPlayerData,
    UpdatePlayerData,
    GetReadOnlyData,
    GetTitleData,
    GetObjects,
    DeleteObjects,
    GetLeaderboard,
    GetLeaderboardAroundPlayer,
    GetNetworkingToken,
    CheckNetworkingToken,
    GetRegions,
    CreateMatchTicket,
    GetMatchTicket,
    CancelMatchTicket,
    CancelAllMatchTickets,
    GetMatch,
    AnnounceSession,
    WithdrawSession,
    FindSessions,
    FindOrAnnounceSession,
    OfferPlaces,
    MatchIsOpen,
    MatchEnded,
    AddRankPoints,
};

std::string_view NameOf(Operation operation);
std::optional<Operation> ReadOperation(std::string_view name);

} // namespace Backend
