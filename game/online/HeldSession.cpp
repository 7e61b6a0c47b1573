/*
 * Keeps a match listed at the backend while it is open. One request either finds other sessions or
 * announces this one, BeginFrame renews the announcement, and End withdraws it. isOpen_ decides
 * whether there is anything to renew or withdraw.
 */
#include "game/online/HeldSession.h"

#include "backend/Client.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/online/BackendConnection.h"

namespace Tovak {

namespace {

constexpr double RenewalSeconds = 5;

} // namespace

void HeldSession::FindOrHold(Backend::AnnounceSessionRequest session,
                             std::function<void(const Backend::Result&, const Backend::OpenSessions&)> answer)
{
    // Has to come first, as End withdraws by the name that the next line overwrites.
    End();
    session_ = std::move(session);
    isOpen_ = true;
    announced_ = Engine::World::Get().GetTime().Real();
    const auto found = [this, name = session_.name, answer = std::move(answer)](
                           const Backend::Result& result, const Backend::OpenSessions& reply) {
        const bool isHeld = result.Succeeded() && reply.sessions.empty();
        // A failed call may still have been carried out, so it is withdrawn too. The name is
        // compared so that a late answer doesn't end a session held since.
        if (!isHeld && session_.name == name)
            End();
        answer(result, reply);
    };
    BackendConnection::Client().Send(Backend::FindOrAnnounceSessionRequest{session_}, found);
}

void HeldSession::SetOpen(bool open, int players)
{
    if (!open)
        return End();
    // Told anew, an old number would let in others before those who are on their way.
    if (std::exchange(isOpen_, true) && session_.players == players)
        return;
    session_.players = players;
    Announce();
}

void HeldSession::End()
{
    // Calling End again sends nothing more.
    if (std::exchange(isOpen_, false))
        BackendConnection::Client().Send(Backend::WithdrawSessionRequest{session_.name});
}

void HeldSession::BeginFrame()
{
    if (isOpen_ && Engine::World::Get().GetTime().Real() - announced_ >= RenewalSeconds)
        Announce();
}

void HeldSession::Announce()
{
    // Set when sending, not when answered, so a failed announcement is tried again after the
    // interval and not in every frame.
    announced_ = Engine::World::Get().GetTime().Real();
    BackendConnection::Client().Send(session_, [](const Backend::Result& result) {
        if (!result.Succeeded())
            Engine::Log::Info("Nobody will find this match: " + result.message);
    });
}

} // namespace Tovak
