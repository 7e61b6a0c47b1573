// What is sent to the backend and what comes back. A request names its reply, unless all that it hears is
// whether it succeeded.
#pragma once

#include <chrono>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Backend {

using Texts = std::map<std::string, std::string>;
using Time = std::chrono::sys_seconds; // UTC

template <class Asked>
concept HasReply = requires
{
    typename Asked::Reply;
};

struct EntityKey
{
    std::string id;
    std::string type;
    bool operator==(const EntityKey&) const = default;
};

// Sign-in. Without createAccount an unknown identity is answered with AccountNotFound.

struct SignInWithAuthCodeRequest
{
    using Reply = struct SignedIn;
    std::string authCode; // of the platform's game services, see PlatformIdentity
    bool createAccount = false;
};

struct SignInWithDeviceRequest
{
    using Reply = struct SignedIn;
    std::string deviceId;
    bool createAccount = false;
};

struct SignInWithEmailRequest
{
    using Reply = struct SignedIn;
    std::string email;
    std::string password;
    bool createAccount = false;
};

struct RegisterUserRequest
{
    using Reply = struct SignedIn;
    std::string email;
    std::string password;
    std::string userName;
    std::string displayName;
};

struct SignedIn
{
    std::string playerId;
    std::string sessionTicket;
    EntityKey entityKey;
    bool newlyCreated = false;
};

// Account.

struct GetAccountInfoRequest
{
    using Reply = struct AccountInfo;
};

struct AccountInfo
{
    std::string displayName;      // empty until one is set
    std::string platformPlayerId; // empty without a linked platform account
    std::string deviceId;         // empty without a linked device
};

struct LinkAuthCodeRequest
{
    std::string authCode;
};

struct LinkDeviceRequest
{
    std::string deviceId;
    bool force = false; // takes the device from any other account, and replaces the one linked here
};

struct UnlinkDeviceRequest
{
    std::string deviceId;
};

struct SetDisplayNameRequest
{
    using Reply = struct DisplayName;
    std::string displayName;
};

struct DisplayName
{
    std::string displayName;
};

struct RunFunctionRequest
{
    using Reply = struct FunctionResult;
    std::string name;
};

// Of "DELETE_MASTER_PLAYER_ACCOUNT", which deletes the player: the name of an error code.
struct FunctionResult
{
    std::string text;
};

// Data by key. No keys ask for all of them; keys that are not stored are missing in the answer.

struct GetPlayerDataRequest
{
    using Reply = struct DataEntries;
    std::vector<std::string> keys;
};

struct GetReadOnlyDataRequest
{
    using Reply = struct DataEntries;
    std::vector<std::string> keys;
};

struct GetTitleDataRequest
{
    using Reply = struct DataEntries;
    std::vector<std::string> keys;
};

struct DataEntries
{
    Texts values;
};

// What an update builds on: it is refused with DataChanged when something else is stored under the key.
struct DataCondition
{
    std::string key;                          // none: no condition
    std::vector<std::string> startsWithOneOf; // also met while nothing is stored under the key
};

// All of it is stored, or nothing. Keys not named keep their values.
struct UpdatePlayerDataRequest
{
    Texts values;
    std::vector<std::string> removedKeys;
    DataCondition buildsOn{};
};

// Objects that the operator hands to a player, such as the tier rewards of a ladder.

struct GetObjectsRequest
{
    using Reply = struct EntityObjects;
    EntityKey entity;
};

struct EntityObjects
{
    Texts objects; // JSON text by object name
};

struct DeleteObjectsRequest
{
    EntityKey entity;
    std::vector<std::string> names;
};

// Leaderboards.

struct GetLeaderboardRequest
{
    using Reply = struct Leaderboard;
    std::string statisticName;
    int startPosition = 0;
    int maxCount = 100;
};

struct GetLeaderboardAroundPlayerRequest
{
    using Reply = struct Leaderboard;
    std::string statisticName;
    int maxCount = 1;
};

struct LeaderboardRow
{
    std::string playerId;
    std::string displayName;
    int value = 0;
    int position = 0; // the first is 0
};

struct Leaderboard
{
    std::vector<LeaderboardRow> rows; // none around a player who isn't on the board
    std::optional<Time> nextReset;
};

// Networking: a player takes a token along to a match, whose server asks the backend about it.

struct GetNetworkingTokenRequest
{
    using Reply = struct NetworkingToken;
    std::string applicationId;
};

struct NetworkingToken
{
    std::string token;
};

struct CheckNetworkingTokenRequest
{
    std::string applicationId;
    std::string playerId;
    std::string token;
};

} // namespace Backend
