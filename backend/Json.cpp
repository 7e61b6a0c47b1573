#include "backend/Json.h"

#include "backend/Refusal.h"

#include <limits>
#include <nlohmann/json.hpp>

namespace Backend {

using nlohmann::json;

// Fields that are missing keep their defaults.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(EntityKey, id, type)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(SignInWithAuthCodeRequest, authCode, createAccount)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(SignInWithDeviceRequest, deviceId, createAccount)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(SignInWithEmailRequest, email, password, createAccount)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(RegisterUserRequest, email, password, userName, displayName)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(SignedIn, playerId, sessionTicket, entityKey, newlyCreated)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(AccountInfo, displayName, platformPlayerId, deviceId)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(LinkAuthCodeRequest, authCode)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(LinkDeviceRequest, deviceId, force)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(UnlinkDeviceRequest, deviceId)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(SetDisplayNameRequest, displayName)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(DisplayName, displayName)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(RunFunctionRequest, name)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(FunctionResult, text)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(GetPlayerDataRequest, keys)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(GetReadOnlyDataRequest, keys)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(GetTitleDataRequest, keys)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(DataEntries, values)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(DataCondition, key, startsWithOneOf)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(UpdatePlayerDataRequest, values, removedKeys, buildsOn)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(GetObjectsRequest, entity)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(EntityObjects, objects)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(DeleteObjectsRequest, entity, names)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(GetLeaderboardRequest, statisticName, startPosition, maxCount)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(GetLeaderboardAroundPlayerRequest, statisticName, maxCount)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(LeaderboardRow, playerId, displayName, value, position)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(GetNetworkingTokenRequest, applicationId)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(NetworkingToken, token)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(CheckNetworkingTokenRequest, applicationId, playerId, token)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Region, name, address, port)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Regions, regions)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(RegionLatency, region, latency)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(CreateMatchTicketRequest, queueName, giveUpAfterSeconds,
                                                creator, latencies, rank)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(MatchTicket, ticketId)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(GetMatchTicketRequest, ticketId, queueName)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(MatchTicketState, status, matchId, searching, needed)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(CancelMatchTicketRequest, ticketId, queueName)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(CancelAllMatchTicketsRequest, entity, queueName)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(GetMatchRequest, queueName, matchId)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(ServerPort, name, number)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(MatchServer, ipv4Address, fqdn, ports)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(AnnounceSessionRequest, name, properties, address, port,
                                                players, mostPlayers)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(WithdrawSessionRequest, name)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(FindSessionsRequest, properties)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(FindOrAnnounceSessionRequest, session)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(OpenSession, name, address, port, players, mostPlayers)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(OpenSessions, sessions)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(OfferPlacesRequest, address, freePorts, region, pingPort)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(MatchToStart, matchId, mode, port, playerIds)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(MatchesToStart, matches)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(MatchIsOpenRequest, matchId, address, port)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(MatchEndedRequest, matchId, address, port)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(AddRankPointsRequest, statisticName, playerId, points,
                                                matchId)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Result, code, message, details)

template <class Empty>
concept AsksForNothingMore =
    std::is_same_v<Empty, GetAccountInfoRequest> || std::is_same_v<Empty, GetRegionsRequest>;

void to_json(json& value, const AsksForNothingMore auto&)
{
    value = json::object();
}

void from_json(const json&, AsksForNothingMore auto&) {}

// The next reset as seconds since 1970, or null.
void to_json(json& value, const Leaderboard& board)
{
    value = {{"rows", board.rows}, {"nextReset", nullptr}};
    if (board.nextReset)
        value["nextReset"] = board.nextReset->time_since_epoch().count();
}

void from_json(const json& value, Leaderboard& board)
{
    value.at("rows").get_to(board.rows);
    if (value.at("nextReset").is_number_integer())
        board.nextReset = Time(std::chrono::seconds(value["nextReset"].get<std::int64_t>()));
}

namespace {

// Objects in a list in the request.
constexpr int deepestValue = 3;

// The library would cast 1e300 to an int.
void RequireWholeNumbers(const json& object, int depth = 1)
{
    for (const auto& [name, value] : object.items()) {
        if (value.is_structured() && depth == deepestValue)
            throw Refusal(name, std::string("isn't expected there"));
        if (value.is_structured())
            RequireWholeNumbers(value, depth + 1);
        if (!value.is_number())
            continue;
        const double number = value.get<double>();
        if (!value.is_number_integer() || number < std::numeric_limits<int>::min() ||
            number > std::numeric_limits<int>::max())
            throw Refusal(name, std::string("isn't a whole number of 32 bits"));
    }
}

template <std::size_t index = 0> Request MakeRequest(std::size_t wanted)
{
    if constexpr (index + 1 < std::variant_size_v<Request>)
        if (wanted != index)
            return MakeRequest<index + 1>(wanted);
    return Request(std::in_place_index<index>);
}

std::string Write(const json& value)
{
    return value.dump(-1, ' ', false, json::error_handler_t::replace);
}

} // namespace

std::string EncodeRequest(const Request& request)
{
    return std::visit([](const auto& fields) { return Write(fields); }, request);
}

Request DecodeRequest(Operation operation, const std::string& text)
{
    const json value = json::parse(text, nullptr, false);
    if (!value.is_object())
        throw Refusal(InvalidRequest, "The body isn't a JSON object");
    RequireWholeNumbers(value);
    Request request = MakeRequest(std::size_t(operation));
    try {
        std::visit([&](auto& fields) { value.get_to(fields); }, request);
    } catch (const json::exception& error) {
        throw Refusal(InvalidRequest, error.what());
    }
    return request;
}

std::string EncodeAnswer(const Result& result, const Reply& reply)
{
    json value = result;
    if (result.Succeeded())
        std::visit(
            [&](const auto& fields) {
                if constexpr (!std::is_same_v<decltype(fields), const std::monostate&>)
                    value["reply"] = fields;
            },
            reply);
    return Write(value);
}

bool DecodeAnswer(const std::string& text, Result& result, Reply& reply)
{
    const json value = json::parse(text, nullptr, false);
    if (!value.is_object() || !value.contains("code"))
        return false;
    try {
        value.get_to(result);
        if (result.Succeeded())
            std::visit(
                [&](auto& fields) {
                    if constexpr (!std::is_same_v<decltype(fields), std::monostate&>)
                        value.at("reply").get_to(fields);
                },
                reply);
    } catch (const json::exception&) {
        return false;
    }
    return true;
}

} // namespace Backend
