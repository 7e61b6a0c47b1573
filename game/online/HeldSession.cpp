#include "game/online/HeldSession.h"

#include "backend/Client.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/online/BackendConnection.h"

namespace Tovak {

namespace {

constexpr double RenewalSeconds = 5;

} // namespace

void HeldSession::Hold(Backend::AnnounceSessionRequest session)
{
    End();
    session_ = std::move(session);
}

void HeldSession::SetOpen(bool open, int players)
{
    session_.players = players;
    if (open) {
        isOpen_ = true;
        Announce();
    } else
        End();
}

void HeldSession::End()
{
    if (std::exchange(isOpen_, false))
        BackendConnection::Client().WithdrawSession({session_.name}, [](const Backend::Result&) {});
}

void HeldSession::BeginFrame()
{
    if (isOpen_ && Engine::World::Get().GetTime().Real() - announced_ >= RenewalSeconds)
        Announce();
}

void HeldSession::Announce()
{
    announced_ = Engine::World::Get().GetTime().Real();
    BackendConnection::Client().AnnounceSession(session_, [](const Backend::Result& result) {
        if (!result.Succeeded())
            Engine::Log::Info("Nobody will find this match: " + result.message);
    });
}

} // namespace Tovak
