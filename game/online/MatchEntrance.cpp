#include "game/online/MatchEntrance.h"

#include "backend/Client.h"
#include "engine/net/line/EnetLine.h"
#include "engine/scene/World.h"
#include "game/online/BackendConnection.h"
#include "game/online/HeldSession.h"
#include "game/online/account/BackendAuthService.h"

#include <charconv>

namespace Tovak {

using Engine::EndReason;
using Engine::EnetLine;
using Engine::StartMode;

namespace {

// Players, and as many who are being asked or refused.
constexpr size_t MostConnections = 64;

void AskBackend(const std::string& playerId, const std::string& token, std::function<void(bool)> answer)
{
    BackendConnection::Client().CheckNetworkingToken(
        {BackendAuthService::RealtimeApplicationId, playerId, token},
        [answer = std::move(answer)](const Backend::Result& result) { answer(result.Succeeded()); });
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

} // namespace

MatchEntrance::MatchEntrance() : GuardedEntrance(AskBackend) {}

MatchEntrance::~MatchEntrance()
{
    OnSessionChanged(false, false, 0);
}

void MatchEntrance::Open(const Engine::StartArgs& args, std::function<void(Way)> answer)
{
    if (!args.sessionName.empty()) {
        SetSession(args.sessionName);
        const auto [address, port] = PlaceOf(args.sessionName);
        if (!port)
            return answer({EndReason::SessionNotFound});
        if (args.mode == StartMode::Client)
            return answer(To(args.address.empty() ? address : args.address, port));
        Way way{.line = EnetLine::Serve(port, MostConnections), .isServer = true};
        way.reason = way.line ? EndReason::Ok : EndReason::Error;
        return answer(std::move(way));
    }
    const auto found = [this, args, answer](const Backend::Result& result,
                                            const Backend::OpenSessions& reply) {
        if (!result.Succeeded())
            return answer({EndReason::Error});
        if (!reply.sessions.empty()) {
            const Backend::OpenSession& session = reply.sessions.front();
            SetSession(session.name);
            return answer(To(session.address, session.port));
        }
        answer(args.mode == StartMode::Client ? Way{EndReason::SessionNotFound} : Hold(args));
    };
    BackendConnection::Client().FindSessions({args.properties}, WhileAlive(*this, found));
}

MatchEntrance::Way MatchEntrance::Hold(const Engine::StartArgs& args)
{
    std::unique_ptr<EnetLine> line = EnetLine::Serve(0, MostConnections);
    if (!line)
        return {EndReason::Error};
    const std::string address = EnetLine::OwnAddress();
    SetSession("s_" + address + "_" + std::to_string(line->Port()));
    Engine::World::Get().System<HeldSession>().Hold(
        {Session(), args.properties, address, line->Port(), 0, args.playerCount});
    holds_ = true;
    return {.line = std::move(line), .isServer = true};
}

void MatchEntrance::OnSessionChanged(bool open, bool visible, int players)
{
    if (holds_)
        Engine::World::Get().System<HeldSession>().SetOpen(open && visible, players);
}

} // namespace Tovak
