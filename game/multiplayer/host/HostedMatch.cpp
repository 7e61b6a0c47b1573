#include "game/multiplayer/host/HostedMatch.h"

#include "backend/Client.h"
#include "engine/content/Content.h"
#include "engine/content/EnumNames.h"
#include "engine/log/Log.h"
#include "engine/scene/PerWorld.h"
#include "game/multiplayer/host/HostedSession.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/online/BackendConnection.h"
#include "game/online/MatchEntrance.h"

#include <stdexcept>

namespace Tovak {

namespace {

constexpr double RenewalSeconds = 5;

std::map<std::string, std::function<void(HostedMatch&)>>& Modes()
{
    static std::map<std::string, std::function<void(HostedMatch&)>> modes;
    return modes;
}

Engine::PerWorld<HostedMatch*> current;

} // namespace

RegisterHostedMode::RegisterHostedMode(std::string name, std::function<void(HostedMatch&)> begin)
{
    Modes().emplace(std::move(name), std::move(begin));
}

HostedMatch* HostedMatch::Current()
{
    return current.Get();
}

void HostedMatch::Begin(Order order)
{
    auto& match = Engine::World::Get().System<HostedMatch>();
    match.order_ = std::move(order);
    current.Set(&match);
    const auto mode = Modes().find(match.Mode());
    if (mode != Modes().end())
        return mode->second(match);
    for (const auto& config : Engine::Content::All<GameModeConfig>())
        if (Engine::NameOf(config->GameModeType) == match.Mode())
            return HostedSession::Begin(config);
    throw std::runtime_error("no match can be played by the name of " + match.Mode());
}

std::string HostedMatch::SessionName() const
{
    return MatchEntrance::SessionAt(order_.address, Port());
}

void HostedMatch::SetOpen()
{
    isOpen_ = true;
    Renew();
}

void HostedMatch::End()
{
    Engine::World::Get().Quit();
}

void HostedMatch::BeginFrame()
{
    const double now = Engine::World::Get().GetTime().Real();
    if (isOpen_ && now - renewed_ >= RenewalSeconds)
        Renew();
    if (now >= order_.longestSeconds) {
        Engine::Log::Warning("The match has lasted too long");
        End();
    }
}

void HostedMatch::Renew()
{
    renewed_ = Engine::World::Get().GetTime().Real();
    const auto heard = [this](const Backend::Result& result) {
        // Later the players are here, and the match is theirs whatever the backend knows.
        if (!isConfirmed_ && result.code == Backend::MatchNotFound) {
            Engine::Log::Info("The players have gone elsewhere");
            End();
        }
        isConfirmed_ |= result.Succeeded();
    };
    BackendConnection::Client().Send(
        Backend::MatchIsOpenRequest{order_.match.matchId, order_.address, Port()}, heard);
}

} // namespace Tovak
