#include "game/online/MatchEntrance.h"

#include "backend/Client.h"
#include "backend/OwnAddress.h"
#include "engine/net/line/EnetLine.h"
#include "engine/scene/World.h"
#include "game/multiplayer/session/ServerUtils.h"
#include "game/online/BackendConnection.h"
#include "game/online/HeldSession.h"
#include "game/online/account/BackendAuthService.h"

#include <charconv>

namespace Tovak {

using Engine::EndReason;
using Engine::EnetLine;
using Engine::StartMode;

namespace {

// Players, and those who are being asked or refused: it takes strangers at 64 addresses to fill them.
constexpr size_t MostConnections = 256;

void AskBackend(const std::string& playerId, const std::string& token, std::function<void(EndReason)> answer)
{
    const auto heard = [answer = std::move(answer)](const Backend::Result& result) {
        if (result.Succeeded())
            answer(EndReason::Ok);
        else
            answer(result.code == Backend::InvalidCredentials ? EndReason::InvalidAuthentication
                                                              : EndReason::Error);
    };
    BackendConnection::Client().Send(
        Backend::CheckNetworkingTokenRequest{BackendAuthService::RealtimeApplicationId, playerId, token},
        heard);
}

// "s_<address>_<port>"; the port is 0 when it is anything else.
std::pair<std::string, uint16_t> PlaceOf(const std::string& session)
{
    const size_t end = session.rfind('_');
    uint16_t port = 0;
    if (!session.starts_with("s_") || end < 2)
        return {};
    const char* last = session.data() + session.size();
    const auto read = std::from_chars(session.data() + end + 1, last, port);
    return read.ptr == last ? std::pair(session.substr(2, end - 2), port)
                            : std::pair(std::string(), uint16_t{0});
}

MatchEntrance::Way To(const std::string& address, int port)
{
    MatchEntrance::Way way{.line = EnetLine::Connect(address, static_cast<uint16_t>(port))};
    way.reason = way.line ? EndReason::Ok : EndReason::SessionNotFound;
    return way;
}

MatchEntrance::Way Holding(std::unique_ptr<EnetLine> line)
{
    return {line ? EndReason::Ok : EndReason::Error, std::move(line), true};
}

} // namespace

MatchEntrance::MatchEntrance() : GuardedEntrance(AskBackend) {}

MatchEntrance::~MatchEntrance()
{
    OnSessionChanged(false, false, 0);
}

std::string MatchEntrance::SessionAt(const std::string& address, int port)
{
    return ServerUtils::GetServerRealtimeName(address, std::to_string(port));
}

void MatchEntrance::Open(const Engine::StartArgs& args, std::function<void(Way)> answer)
{
    if (!args.sessionName.empty())
        return answer(OpenNamed(args));
    if (args.mode != StartMode::Client)
        return FindOrHold(args, std::move(answer));
    const auto found = [this, answer = std::move(answer)](const Backend::Result& result,
                                                          const Backend::OpenSessions& reply) {
        if (!result.Succeeded() || reply.sessions.empty())
            answer({result.Succeeded() ? EndReason::SessionNotFound : EndReason::Error});
        else
            answer(Join(reply.sessions.front()));
    };
    BackendConnection::Client().Send(Backend::FindSessionsRequest{args.properties}, WhileAlive(*this, found));
}

MatchEntrance::Way MatchEntrance::OpenNamed(const Engine::StartArgs& args)
{
    SetSession(args.sessionName);
    const auto [address, port] = PlaceOf(args.sessionName);
    if (!port)
        return {EndReason::SessionNotFound};
    if (args.mode == StartMode::Client)
        return To(args.address.empty() ? address : args.address, port);
    return Holding(EnetLine::Serve(port, MostConnections));
}

MatchEntrance::Way MatchEntrance::Join(const Backend::OpenSession& session)
{
    SetSession(session.name);
    return To(session.address, session.port);
}

// Others are sent here as soon as the backend answers, so the port comes first.
void MatchEntrance::FindOrHold(const Engine::StartArgs& args, std::function<void(Way)> answer)
{
    ownLine_ = EnetLine::Serve(0, MostConnections);
    if (!ownLine_)
        return answer({EndReason::Error});
    const std::string address = Backend::OwnAddress(BackendConnection::ServerAddress());
    SetSession(SessionAt(address, ownLine_->Port()));
    holds_ = true;
    const auto found = [this, answer = std::move(answer)](const Backend::Result& result,
                                                          const Backend::OpenSessions& reply) {
        std::unique_ptr<EnetLine> line = std::move(ownLine_);
        holds_ = result.Succeeded() && reply.sessions.empty();
        if (holds_)
            answer(Holding(std::move(line)));
        else
            answer(result.Succeeded() ? Join(reply.sessions.front()) : Way{EndReason::Error});
    };
    constexpr int Players = 1; // who holds it
    Engine::World::Get().System<HeldSession>().FindOrHold(
        {Session(), args.properties, address, ownLine_->Port(), Players, args.playerCount},
        WhileAlive(*this, found));
}

void MatchEntrance::OnSessionChanged(bool open, bool visible, int players)
{
    if (holds_)
        Engine::World::Get().System<HeldSession>().SetOpen(open && visible, players);
}

} // namespace Tovak
