#include "backend/Service.h"

#include "backend/Refusal.h"
#include "backend/Schema.h"

#include <algorithm>
#include <sodium.h>

namespace Backend {

namespace {

constexpr const char* playerEntityType = "player";

// Of a player's own data: the game keeps six keys, the longest with 3,000 characters.
constexpr std::size_t longestKey = 64;
constexpr std::size_t longestValue = 3000;
constexpr int mostKeys = 8;

DataEntries Pick(Rows rows, const std::vector<std::string>& keys)
{
    DataEntries found;
    while (rows.Next()) {
        std::string key = rows.Text(0);
        if (keys.empty() || std::find(keys.begin(), keys.end(), key) != keys.end())
            found.values.emplace(std::move(key), rows.Text(1));
    }
    return found;
}

} // namespace

Service::Service(const std::filesystem::path& databaseFile, Clock clock,
                 std::shared_ptr<MeetingPlace> meetingPlace)
    : clock(std::move(clock)), database(databaseFile), accounts(database), sessions(database),
      leaderboards(database), meetingPlace(std::move(meetingPlace))
{
    if (sodium_init() < 0)
        throw std::runtime_error("The cryptography library doesn't start");
    PrepareTables(database, this->clock());
}

Result Service::Answer(const Call& call, Reply& reply)
{
    try {
        std::visit(
            [&]<class Asked>(const Asked& request) {
                if constexpr (HasReply<Asked>)
                    reply.emplace<typename Asked::Reply>(Handle(call, request));
                else
                    Handle(call, request);
            },
            call.request);
        return {};
    } catch (const Refusal& refusal) {
        return refusal.result;
    } catch (const DatabaseError& error) {
        // Why else the file can't be written is the operator's business.
        const bool isTold = error.code == DataDamaged || error.code == DiskFull;
        return {isTold ? error.code : ServiceUnavailable, error.what(), {}};
    } catch (const std::exception& error) {
        return {ServiceUnavailable, error.what(), {}};
    }
}

SignedIn Service::Handle(const Call&, const SignInWithAuthCodeRequest& request)
{
    const std::string platformPlayerId = UseAuthCode(request.authCode);
    Transaction change(database);
    const SignedIn signedIn = OpenSession(accounts.FindPlatform(platformPlayerId, request.createAccount));
    change.Commit();
    return signedIn;
}

SignedIn Service::Handle(const Call&, const SignInWithDeviceRequest& request)
{
    Transaction change(database);
    const SignedIn signedIn = OpenSession(accounts.FindDevice(request.deviceId, request.createAccount));
    change.Commit();
    return signedIn;
}

SignedIn Service::Handle(const Call& call, const SignInWithEmailRequest& request)
{
    const std::optional<Accounts::Account> account = accounts.FindEmail(request.email, request.password);
    if (!account && !request.createAccount)
        throw Refusal(AccountNotFound, "No account exists for this address");
    if (!account)
        return Handle(call, RegisterUserRequest{request.email, request.password, {}, {}});
    Transaction change(database);
    const SignedIn signedIn = OpenSession(*account);
    change.Commit();
    return signedIn;
}

SignedIn Service::Handle(const Call&, const RegisterUserRequest& request)
{
    const std::string passwordHash = accounts.CheckAndHashPassword(request.password);
    Transaction change(database);
    const SignedIn signedIn = OpenSession(accounts.Register(request, passwordHash));
    change.Commit();
    return signedIn;
}

// Stored by itself, so that a code is used up even if the call is refused after all.
std::string Service::UseAuthCode(const std::string& authCode)
{
    Transaction change(database);
    std::string platformPlayerId = accounts.UseAuthCode(authCode, clock());
    change.Commit();
    return platformPlayerId;
}

SignedIn Service::OpenSession(const Accounts::Account& account)
{
    return {account.playerId,
            sessions.Open(account.playerId, clock()),
            {account.playerId, playerEntityType},
            account.newlyCreated};
}

AccountInfo Service::Handle(const Call& call, const GetAccountInfoRequest&)
{
    return accounts.Info(PlayerOf(call));
}

void Service::Handle(const Call& call, const LinkAuthCodeRequest& request)
{
    PlayerOf(call);
    const std::string platformPlayerId = UseAuthCode(request.authCode);
    Transaction change(database);
    accounts.LinkPlatform(PlayerOf(call), platformPlayerId);
    change.Commit();
}

void Service::Handle(const Call& call, const LinkDeviceRequest& request)
{
    Transaction change(database);
    accounts.LinkDevice(PlayerOf(call), request);
    change.Commit();
}

void Service::Handle(const Call& call, const UnlinkDeviceRequest& request)
{
    Transaction change(database);
    accounts.UnlinkDevice(PlayerOf(call), request.deviceId);
    change.Commit();
}

DisplayName Service::Handle(const Call& call, const SetDisplayNameRequest& request)
{
    Transaction change(database);
    DisplayName name{accounts.SetDisplayName(PlayerOf(call), request.displayName)};
    change.Commit();
    return name;
}

FunctionResult Service::Handle(const Call& call, const RunFunctionRequest& request)
{
    Transaction change(database);
    const std::string playerId = PlayerOf(call);
    if (request.name != "DELETE_MASTER_PLAYER_ACCOUNT")
        throw Refusal(FunctionNotFound, "No such function");
    accounts.Delete(playerId);
    change.Commit();
    return {NameOf(Success)};
}

DataEntries Service::Handle(const Call& call, const GetPlayerDataRequest& request)
{
    return Pick(database.Select("SELECT key, value FROM player_data WHERE player = ?", PlayerOf(call)),
                request.keys);
}

void Service::Handle(const Call& call, const UpdatePlayerDataRequest& request)
{
    for (const auto& [key, value] : request.values) {
        RequireText("key", key, longestKey);
        if (value.size() > longestValue)
            throw Refusal(key, "is longer than " + std::to_string(longestValue) + " bytes");
    }

    Transaction change(database);
    const std::string playerId = PlayerOf(call);
    sessions.PassUpdate(call.ticket, call.sequence);
    RequireUnchanged(playerId, request.buildsOn);
    for (const std::string& key : request.removedKeys)
        database.Change("DELETE FROM player_data WHERE player = ? AND key = ?", playerId, key);
    for (const auto& [key, value] : request.values)
        database.Change("INSERT INTO player_data VALUES (?, ?, ?) "
                        "ON CONFLICT DO UPDATE SET value = excluded.value",
                        playerId, key, value);
    {
        Rows rows = database.Select("SELECT COUNT(*) FROM player_data WHERE player = ?", playerId);
        rows.Next();
        if (rows.Number(0) > mostKeys)
            throw Refusal("values", "would make more than " + std::to_string(mostKeys) + " keys");
    }
    change.Commit();
}

void Service::RequireUnchanged(const std::string& playerId, const DataCondition& condition)
{
    Rows rows = database.Select("SELECT value FROM player_data WHERE player = ? AND key = ?", playerId,
                                condition.key);
    if (!rows.Next())
        return;
    const std::string stored = rows.Text(0);
    const auto isStored = [&stored](const std::string& start) { return stored.starts_with(start); };
    if (std::none_of(condition.startsWithOneOf.begin(), condition.startsWithOneOf.end(), isStored))
        throw Refusal(DataChanged, "Another game has changed the data since");
}

DataEntries Service::Handle(const Call& call, const GetReadOnlyDataRequest& request)
{
    return Pick(database.Select("SELECT key, value FROM read_only_data WHERE player = ?", PlayerOf(call)),
                request.keys);
}

DataEntries Service::Handle(const Call& call, const GetTitleDataRequest& request)
{
    PlayerOf(call);
    return Pick(database.Select("SELECT key, value FROM title_data"), request.keys);
}

EntityObjects Service::Handle(const Call& call, const GetObjectsRequest& request)
{
    Rows rows =
        database.Select("SELECT name, data FROM objects WHERE player = ?", OwnerOf(call, request.entity));
    EntityObjects found;
    while (rows.Next())
        found.objects.emplace(rows.Text(0), rows.Text(1));
    return found;
}

void Service::Handle(const Call& call, const DeleteObjectsRequest& request)
{
    Transaction change(database);
    const std::string playerId = OwnerOf(call, request.entity);
    for (const std::string& name : request.names)
        database.Change("DELETE FROM objects WHERE player = ? AND name = ?", playerId, name);
    change.Commit();
}

std::string Service::OwnerOf(const Call& call, const EntityKey& entity)
{
    std::string playerId = PlayerOf(call);
    if (entity != EntityKey{playerId, playerEntityType})
        throw Refusal(NotAllowed, "The entity isn't the player's own");
    return playerId;
}

Leaderboard Service::Handle(const Call& call, const GetLeaderboardRequest& request)
{
    PlayerOf(call);
    return leaderboards.Page(request, clock());
}

Leaderboard Service::Handle(const Call& call, const GetLeaderboardAroundPlayerRequest& request)
{
    return leaderboards.AroundPlayer(PlayerOf(call), request, clock());
}

NetworkingToken Service::Handle(const Call& call, const GetNetworkingTokenRequest& request)
{
    RequireText("applicationId", request.applicationId, longestKey);
    Transaction change(database);
    NetworkingToken token{sessions.CreateNetworkingToken(PlayerOf(call), request.applicationId, clock())};
    change.Commit();
    return token;
}

void Service::Handle(const Call& call, const CheckNetworkingTokenRequest& request)
{
    if (!IsMatchServer(call))
        PlayerOf(call); // who holds a session himself
    sessions.CheckNetworkingToken(request, clock());
}

} // namespace Backend
