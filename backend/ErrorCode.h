#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Backend {

// The number that every answer carries. Unscoped, since callers hand the numbers on as plain integers
// and add some of their own (4 to 9, which no answer of the backend uses).
enum ErrorCode : int
{
    Success = 0,
    AccountNotFound = 1001, // nobody is known by the identity offered
    NameNotAvailable = 1058,
    NotAuthenticated = 1074,   // no session, or one that has ended
    ServiceUnavailable = 1123, // unreachable, too slow, or unable to store: trying again may help
    ProfaneDisplayName = 1234,
    SubscriptionAlreadyTaken = 1340,
    MatchmakingTicketNotFound = 2018,

    InvalidRequest = 3000, // the details name the field
    InvalidCredentials = 3001,
    IdentityAlreadyLinked = 3002,
    NotAllowed = 3003,
    FunctionNotFound = 3004,
    LeaderboardNotFound = 3005,
    DataChanged = 3006, // another game has written since
    DataDamaged = 3007, // the stored data can't be read: trying again doesn't help
    MatchNotFound = 3008,
    QueueNotFound = 3009,
    DataClosed = 3010,         // its file can't be opened or written: another user's, or no file at all
    DataOfOtherVersion = 3011, // written by a newer backend
    DiskFull = 3012,           // there is no room for the data
};

// "ServiceUnavailable" for 1123; the number itself for one without a name.
std::string NameOf(int code);

// Reads a code's name or its number, ignoring letter case.
std::optional<int> ReadErrorCode(std::string_view text);

} // namespace Backend
